namespace UI.General;

/// <summary>Fades a group of elements in and out.</summary>
public sealed class FadeInOutCanvasGroup : Component
{
    /// <summary>Its object rests while nothing of it can be seen.</summary>
    public bool disableWhenInvisible = true;

    Routine? fade, delayedStart;

    /// <summary>Setting it ends a fade.</summary>
    public float canvasGroupAlpha
    {
        get => Group.Alpha;
        set
        {
            fade?.Stop();
            Group.Alpha = value;
        }
    }

    CanvasGroup Group => Get<CanvasGroup>()!;

    public void SetInteractable(bool interactable) => Group.Interactable = Group.BlocksPointer = interactable;

    /// <param name="delay">Seconds to wait first.</param>
    /// <param name="unscaled">In real time, also while the battle is paused.</param>
    public void FadeIn(float duration, float delay = 0, bool unscaled = false) => Fade(0, 1, duration, delay, unscaled);
    public void FadeOut(float duration, float delay = 0, bool unscaled = false) => Fade(1, 0, duration, delay, unscaled);

    /// <summary>Shows the group at once, and hides it again after so many real seconds.</summary>
    public void Flash(float seconds)
    {
        canvasGroupAlpha = 1;
        FadeOut(seconds / 4, seconds * 3 / 4, unscaled: true);
    }

    public void Fade(float start, float end, float duration, float delay = 0, bool unscaled = false)
    {
        Object.SetActive(true);
        delayedStart?.Stop();
        if (delay <= 0)
            fade?.Stop();
        if (IsActiveAndEnabled)
            delayedStart = Run(StartLater());
        else
            Group.Alpha = end;

        IEnumerator StartLater()
        {
            if (delay > 0)
                yield return unscaled ? Wait.RealSeconds(delay) : Wait.Seconds(delay);
            fade?.Stop();
            fade = Run(Fading(start, end, duration, unscaled));
        }
    }

    /// <summary>A half-faded group goes on from where it is.</summary>
    IEnumerator Fading(float start, float end, float duration, bool unscaled)
    {
        var group = Group;
        var time = start == end ? duration : duration * (group.Alpha - start) / (end - start);
        for (; time < duration; time += unscaled ? Time.RealStep : Time.Step)
        {
            group.Alpha = start + Math.Clamp(time / duration, 0, 1) * (end - start);
            yield return null;
        }
        group.Alpha = end;
        if (disableWhenInvisible && end == 0)
            Object.SetActive(false);
    }
}
