namespace Game;

/// <summary>Lets content say what happens when the pointer comes to an object, leaves it or taps it.</summary>
public sealed class Interactable : Component, IInteractable
{
    public readonly EventList onClick = new();
    public readonly EventList onHoverEnter = new();
    public readonly EventList onHoverExit = new();

    public void OnHoverEnter() => onHoverEnter.Raise();
    public void OnHoverExit() => onHoverExit.Raise();
    public void OnClick() => onClick.Raise();
}
