/// <summary>The one way in which pictures, texts and models change their colour.</summary>
static class ColourFade
{
    /// <summary>
    /// Goes from one colour to another in game time. It ends a frame short of the last colour, and shows nothing without a
    /// duration.
    /// </summary>
    public static IEnumerator Between(Colour from, Colour to, float duration, Action<Colour> show)
    {
        for (var progress = 0f; progress < duration; progress += Time.Step)
        {
            show(Colour.Lerp(from, to, progress / duration));
            yield return null;
        }
    }

    public static IEnumerator Out(Colour first, float duration, Action<Colour> show) =>
        Between(first, first with { A = 0 }, duration, show);
}

/// <summary>A component that fades something from one colour to another, and back.</summary>
public abstract class TwoColourFade : Component
{
    /// <summary>The colours of what is faded out, and of what is faded in.</summary>
    public Colour startColour = Colour.White with { A = 0 }, endColor = Colour.White;

    /// <summary>Seconds that a fade takes.</summary>
    public float duration = 1;

    public void FadeIn() => Run(ColourFade.Between(startColour, endColor, duration, Show));
    public void FadeOut() => Run(ColourFade.Between(endColor, startColour, duration, Show));

    protected abstract void Show(Colour colour);
}
