namespace Engine;

/// <summary>A picture on a canvas.</summary>
public sealed class Picture : Component
{
    public Sprite? Sprite;
    public Colour Tint = Colour.White;

    /// <summary>The share of it that is shown: a bar that fills.</summary>
    public float Fill = 1;
}
