/// <summary>Marks the humans that would hear a sound, as long as its preview is shown.</summary>
public sealed class HighlightUnitsPreview : Component
{
    public SceneObject? producer { get; set; }
    public float range { get; set; }
    public Colour highlightColour { get; set; } = Colour.White;
}
