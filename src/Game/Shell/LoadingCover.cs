using UI.General;

/// <summary>Hides a level while it is put together, and lifts when its battle starts.</summary>
public sealed class LoadingCover : Component
{
    /// <summary>Seconds that it takes to lift.</summary>
    public float fadeSeconds = 0.5f;

    protected override void OnCreate() => InitialisationManager.Instance.onGameStartEvery += Lift;

    protected override void OnFirstStep()
    {
        if (Camera.Main.OrNone() is { } eye)
            Run(Blindfold(eye));
    }

    /// <summary>The player's data comes a piece in each frame, and frames are quick while no level is drawn.</summary>
    static IEnumerator Blindfold(Camera eye)
    {
        var mask = eye.Mask;
        eye.Mask = 0;
        while (InitialisationManager.progress == 0)
            yield return null;
        eye.Mask = mask;
    }

    void Lift() => Get<FadeInOutCanvasGroup>()!.FadeOut(fadeSeconds, unscaled: true);
}
