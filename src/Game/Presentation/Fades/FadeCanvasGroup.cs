/// <summary>Fades a group of elements, also while the battle is halted.</summary>
public sealed class FadeCanvasGroup : Component
{
    /// <summary>The group that fades.</summary>
    public CanvasGroup canvasGroup = null!;

    /// <summary>Real seconds before a fade begins.</summary>
    public float fadeDelay;

    /// <summary>Real seconds from unseen to seen; with 0 nothing fades.</summary>
    public float fadeDuration = 1;

    public readonly EventList onFadeIn = new(), onFadeOut = new();

    Routine? fade;

    public void FadeIn() => Begin(1, onFadeIn);
    public void FadeOut() => Begin(0, onFadeOut);

    /// <summary>Shows the group at once, and lets it fade again.</summary>
    public void Flash()
    {
        Object.SetActive(true);
        canvasGroup.Alpha = 1;
        FadeOut();
    }

    void Begin(float fadeLimit, EventList done)
    {
        if (fadeDuration <= 0)
            return;
        fade?.Stop();
        fade = Run(Fade(fadeLimit, done));
    }

    IEnumerator Fade(float fadeLimit, EventList done)
    {
        if (fadeDelay > 0)
            yield return Wait.RealSeconds(fadeDelay);
        while (canvasGroup.Alpha != fadeLimit)
        {
            canvasGroup.Alpha = Maths.MoveToward(canvasGroup.Alpha, fadeLimit, Time.RealStep / fadeDuration);
            yield return null;
        }
        done.Raise();
    }
}
