/// <summary>Fades pictures on a screen.</summary>
public sealed class FadeInOutImages : TwoColourFade
{
    /// <summary>The pictures that fade; all get the same tint.</summary>
    public List<Picture> images = [];

    /// <summary>The pictures fade in as soon as they are there.</summary>
    public bool fadeInAtStart;

    protected override void OnCreate()
    {
        if (fadeInAtStart)
            FadeIn();
    }

    /// <summary>Hides all pictures at once, and keeps their colours.</summary>
    public void SetToAlpha()
    {
        foreach (var image in images.Living())
            image.Tint.A = 0;
    }

    protected override void Show(Colour colour)
    {
        foreach (var image in images)
            image.OrNone()?.Tint = colour;
    }
}

/// <summary>Fades the mesh beside it in, as soon as it is there.</summary>
public sealed class FadeInHologram : TwoColourFade
{
    protected override void OnCreate() => FadeIn();
    protected override void Show(Colour colour) => Get<Renderer>().OrNone()?.OwnMaterial.Colour = colour;
}
