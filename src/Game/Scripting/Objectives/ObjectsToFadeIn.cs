/// <summary>Fades pictures and texts together. They begin unseen.</summary>
public sealed class ObjectsToFadeIn : Component
{
    const float fadeTime = 1;

    /// <summary>The pictures.</summary>
    public List<Picture> images = [];

    /// <summary>The texts.</summary>
    public List<Label> texts = [];

    /// <summary>They fade in as soon as they are first shown.</summary>
    public bool autoFadeIn = true;

    /// <summary>
    /// Gathered anew at each use, so later changes to the lists count; an element listed twice
    /// comes once.
    /// </summary>
    List<Graphic> Elements => [.. images.Living().Concat<Graphic>(texts.Living()).Distinct()];

    protected override void OnCreate() => Elements.ForEach(element => ColourOf(element) = ColourOf(element) with { A = 0 });

    protected override void OnFirstStep()
    {
        if (autoFadeIn)
            FadeIn();
    }

    public void FadeIn() => FadeToAlpha(1, fadeTime);
    public void FadeOut() => FadeToAlpha(0, fadeTime);

    public void FadeToAlpha(float alpha, float time)
    {
        // Each element starts from its present opacity, so a fade that cuts into another goes on
        // without a jump.
        var starts = Elements.ConvertAll(element => (element, ColourOf(element).A));
        Tween.StopAll(this);
        Tween.Number(this, 0, 1, time, share =>
        {
            // Halfway from opacity 0.4 to 1 this gives 0.7; red, green and blue stay.
            foreach (var (element, start) in starts)
                ColourOf(element) = ColourOf(element) with { A = float.Lerp(start, alpha, share) };
        }).Eased(Ease.Linear);
    }

    /// <summary>
    /// Returns a reference, so that callers can assign to the colour. Whatever is no picture must
    /// be a label, or the cast throws.
    /// </summary>
    static ref Colour ColourOf(Graphic element) =>
        ref element is Picture picture ? ref picture.Tint : ref ((Label)element).Colour;
}
