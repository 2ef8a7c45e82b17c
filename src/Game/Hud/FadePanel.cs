/// <summary>Covers the screen and uncovers it.</summary>
public sealed class FadePanel : Component
{
    public readonly EventList onPanelFadedIn = new();

    public IEnumerator FadeInPanel(float duration)
    {
        yield return Fade(1, duration);
        onPanelFadedIn.Raise();
    }

    public IEnumerator FadeOutPanel(float duration) => Fade(0, duration);

    IEnumerator Fade(float alpha, float duration)
    {
        // Without a canvas group this ends at once, and FadeInPanel still raises its event.
        if (Below<CanvasGroup>(inactive: true).OrNone() is not { } group)
            yield break;
        while (duration > 0 && group.Alpha != alpha)
        {
            // A full fade takes the whole duration: with 0.5 s and a frame of 0.1 s, alpha moves
            // by 0.2.
            group.Alpha = Maths.MoveToward(group.Alpha, alpha, Time.RealStep / duration);
            yield return null;
        }
        group.Alpha = alpha;
    }
}
