namespace Engine;

/// <summary>A text on a canvas.</summary>
public sealed class Label : Component
{
    public string Text = "";
    public Colour Colour = Colour.White;
}
