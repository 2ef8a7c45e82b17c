namespace Engine;

/// <summary>Cuts off what lies below it in the tree at the edges of its rectangle.</summary>
public sealed class Mask : Component
{
    protected internal override void OnAttach() => Object.BecomeRectangle();
}
