using UI.General;

/// <summary>Hides a level while it is put together, and lifts when its battle starts.</summary>
public sealed class LoadingCover : Component
{
    /// <summary>Seconds that it takes to lift.</summary>
    public float fadeSeconds = 0.5f;

    protected override void OnCreate() => InitialisationManager.Instance.onGameStartEvery += Lift;

    void Lift() => Get<FadeInOutCanvasGroup>()!.FadeOut(fadeSeconds, unscaled: true);
}
