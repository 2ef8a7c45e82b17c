namespace Engine;

/// <summary>Makes an element as large as its contents.</summary>
public sealed class Fit : Component
{
    public bool Width;
    public bool Height = true;

    protected internal override void OnAttach() => Object.BecomeRectangle();

    internal void Arrange(RectTransform rect)
    {
        var size = rect.Size;
        if (Width)
            size.X = Layout.ContentWidth(rect) ?? size.X;
        if (Height)
            size.Y = Layout.ContentHeight(rect, size.X) ?? size.Y;
        rect.Size = size;
    }
}
