/// <summary>
/// Shows how far a closed door would be heard, while the pointer rests on it beside the selected unit.
/// </summary>
public sealed class DoorSoundPreview : Component, IInteractable
{
    public void OnHoverEnter() => throw new NotImplementedException();
    public void OnHoverExit() => throw new NotImplementedException();
    public void OnClick() { }
}
