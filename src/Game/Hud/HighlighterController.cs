/// <summary>The line around a thing that can be tapped.</summary>
public sealed class HighlighterController : Component
{
    /// <summary>Also in the half dark.</summary>
    public bool allowHighlightInShroud;

    public void GlowOn() { }
    public void GlowOff() { }

    /// <summary>The figure has changed, and the line with it.</summary>
    public void ResetMaterials() { }
}
