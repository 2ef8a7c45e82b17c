/// <summary>A colour laid over an outline; the highest priority shows.</summary>
public sealed record OverrideColour(Colour color, int priority);

/// <summary>The line around a thing that can be tapped.</summary>
public sealed class HighlighterController : Component
{
    /// <summary>Also in the half dark.</summary>
    public bool allowHighlightInShroud;

    public List<OverrideColour> overrideColours { get; } = [];

    /// <summary>Unless there is one of the same priority.</summary>
    public void AddOverrideColour(OverrideColour colour)
    {
        if (!overrideColours.Exists(other => other.priority == colour.priority))
            overrideColours.Add(colour);
    }

    public void RemoveOverrideColour(OverrideColour colour) => overrideColours.RemoveAll(other => other == colour);

    public void GlowOn() { }
    public void GlowOff() { }
    public void FadeGlowOff() { }

    /// <summary>The figure has changed, and the line with it.</summary>
    public void ResetMaterials() { }

    public void OnHoverEnter() { }
    public void OnHoverExit() { }
}
