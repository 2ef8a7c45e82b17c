/// <summary>Tints all pictures of a button together.</summary>
public sealed class SetButtonImagesColours : Component
{
    /// <summary>The pictures.</summary>
    public List<Picture> images = [];

    /// <summary>The tint of the pictures at rest, and when pointed at.</summary>
    public Colour defaultColor, highlightColor;

    protected override void OnFirstStep() => RevertImagesColor();

    public void HighlightImagesColor() => SetColor(highlightColor);
    public void RevertImagesColor() => SetColor(defaultColor);
    public void SetColor(Colour colour) => images.Living().ForEach(image => image.Tint = colour);
}
