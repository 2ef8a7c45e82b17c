namespace Game;

/// <summary>Lets content say what happens when an object is selected or told to do something.</summary>
public sealed class Selectable : Component, ISelectable
{
    /// <summary>The object is told to do something with the one that was tapped.</summary>
    public readonly EventList<SceneObject> onCommand = new();
    public readonly EventList onSelect = new();
    public readonly EventList onDeselect = new();

    public void OnGACommand(SceneObject _interactable) { }
    public void OnCommand(SceneObject _target) => onCommand.Raise(_target);
    public void OnSelect() => onSelect.Raise();
    public void OnDeselect() => onDeselect.Raise();
}
