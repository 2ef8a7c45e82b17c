/// <summary>Covers the screen and uncovers it, in real time. Covered, the screen takes no clicks.</summary>
public sealed class FadePanel : Component
{
    /// <summary>Below this a cover lets clicks through: a button that can be seen looks ready, and a click on it must count.</summary>
    public const float Hides = 0.9f;

    /// <summary>Told when the screen is covered.</summary>
    public readonly EventList onPanelFadedIn = new();

    Picture panel = null!;
    float targetAlpha;

    public bool IsFading { get; private set; }

    /// <summary>Nothing behind it takes a click.</summary>
    public bool HidesScreen => panel.CatchesPointer;

    /// <summary>Some of the screen's light is still taken.</summary>
    public bool Covers => panel.Tint.A > 0;

    protected override void OnCreate() => panel = Below<Picture>(inactive: true)!;

    public void FadeIn(float duration) => Run(FadeInPanel(duration));
    public void FadeOut(float duration) => Run(FadeOutPanel(duration));

    public IEnumerator FadeInPanel(float duration) => Fade(1, duration, onPanelFadedIn);
    public IEnumerator FadeOutPanel(float duration) => Fade(0, duration, null);

    /// <summary>Fades that overlap all go toward the last one's goal.</summary>
    IEnumerator Fade(float alpha, float duration, EventList? done)
    {
        (targetAlpha, IsFading) = (alpha, true);
        var start = panel.Tint.A;
        if (start != alpha)
        {
            for (var time = 0f; time < duration;)
            {
                time += Time.RealStep;
                panel.Tint.A = start + MathF.Min(time / duration, 1) * (targetAlpha - start);
                panel.CatchesPointer &= panel.Tint.A > Hides;
                yield return null;
            }
            (panel.Tint.A, panel.CatchesPointer) = (targetAlpha, targetAlpha >= 1);
        }
        done?.Raise();
        IsFading = false;
    }
}
