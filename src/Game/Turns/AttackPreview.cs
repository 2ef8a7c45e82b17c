/// <summary>Shows what an attack on its unit would do, while the pointer rests on it.</summary>
public sealed class AttackPreview : Component, IInteractable
{
    public void OnHoverEnter() => throw new NotImplementedException();
    public void OnHoverExit() => throw new NotImplementedException();
    public void OnClick() { }
}
