namespace Tarnwick;

/// <summary>Can be selected, and told to do something with what the player taps next.</summary>
public interface ISelectable
{
    /// <summary>Gives the selected thing a command while a group attack is planned.</summary>
    void OnGACommand(SceneObject _interactable);
    void OnCommand(SceneObject _target);
    void OnSelect();
    void OnDeselect();
}
