/// <summary>Rests the effect on its object for the first second, so that it finds a figure that is made meanwhile.</summary>
public sealed class RefreshHighlighter : Component
{
    protected override void OnFirstStep()
    {
        if (Get<HighlightEffect>().OrNone() is { } effect)
            Run(Restart(effect));
    }

    static IEnumerator Restart(HighlightEffect effect)
    {
        effect.enabled = false;
        yield return Wait.RealSeconds(1);
        effect.enabled = true;
    }
}
