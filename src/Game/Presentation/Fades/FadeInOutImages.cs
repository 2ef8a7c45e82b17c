/// <summary>Fades pictures on a screen.</summary>
public sealed class FadeInOutImages : TwoColourFade
{
    /// <summary>All get the same tint.</summary>
    public List<Picture> images = [];

    /// <summary>They fade in as soon as it is there.</summary>
    public bool fadeInAtStart;

    protected override void OnCreate()
    {
        if (fadeInAtStart)
            FadeIn();
    }

    /// <summary>All are unseen at once, and keep their colours.</summary>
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
