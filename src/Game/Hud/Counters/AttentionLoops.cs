/// <summary>Draws the eye to the first picture at or below it, by fading it out and in.</summary>
public sealed class FadeLoop : Component
{
    /// <summary>It does so whenever it is shown, unasked.</summary>
    public bool runsByItself;

    Picture? image;

    public void Execute()
    {
        Stop();
        (image = Below<Picture>()).OrNone()?.FadeTo(0, 0.7f).BackAndForth();
    }

    public void Stop()
    {
        if (!image.Alive())
            return;
        Tween.StopAll(image);
        image.Tint.A = 1;
    }

    protected override void OnEnable()
    {
        if (runsByItself)
            Execute();
    }

    protected override void OnDisable() => Stop();
}

/// <summary>Draws the eye to its object, by letting it swell and shrink.</summary>
public sealed class PopLoop : Component
{
    Vector3? originalScale;

    public void Execute()
    {
        Stop();
        originalScale = Transform.LocalScale;
        Transform.ScaleTo(new(2), 0.5f).BackAndForth();
    }

    public void Stop()
    {
        if (originalScale is not { } scale)
            return;
        Tween.StopAll(Transform);
        (Transform.LocalScale, originalScale) = (scale, null);
    }

    protected override void OnDisable() => Stop();
}
