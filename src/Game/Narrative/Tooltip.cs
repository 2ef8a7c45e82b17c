/// <summary>Tells what a thing is when the pointer rests on it.</summary>
public sealed class Tooltip : Component, IInteractable
{
    public void OnHoverEnter() { }
    public void OnHoverExit() { }
    public void OnClick() { }
}
