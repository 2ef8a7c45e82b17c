namespace Engine;

/// <summary>Something to see on a canvas. It brings its object a rectangle to fill.</summary>
public abstract class Graphic : Component
{
    /// <summary>Stops the pointer, for itself and for what reacts above it.</summary>
    public bool CatchesPointer = true;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>What its control adds to say that it is hovered, pressed or locked.</summary>
    internal Colour StateTint { get; set; } = Colour.White;

    protected internal override void OnAttach() => Object.BecomeRectangle();

    /// <summary>The width it takes when it may choose; none if it has no opinion.</summary>
    internal virtual float? WantedWidth => null;
    internal virtual float? WantedHeight(float width) => null;
}
