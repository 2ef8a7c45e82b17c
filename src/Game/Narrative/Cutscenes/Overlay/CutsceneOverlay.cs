namespace GameCutscene.UI;

/// <summary>What is written over a cutscene: how to skip it, and that it is halted.</summary>
public sealed class CutsceneOverlay : Component
{
    static CutsceneOverlay? instance;

    /// <summary>None outside a battle.</summary>
    public static CutsceneOverlay? Instance => instance;

    protected override void OnCreate() => TheOne.FirstWinsOthersRest(ref instance, this);

    public void UpdateSkipText(bool show) => Below<SkipCutsceneText>(inactive: true).OrNone()?.Object.SetActive(show);

    /// <summary>The battle's menu halts the time too, and says so itself.</summary>
    public void UpdatePauseOverlay(bool show) =>
        Below<CutscenePauseOverlay>(inactive: true).OrNone()?.Object.SetActive(show && CutsceneManager.CutscenePlaying);
}

/// <summary>Is seen while a cutscene is halted.</summary>
public sealed class CutscenePauseOverlay : Component
{
    protected override void OnCreate() => Object.SetActive(false);
}

/// <summary>Skips the cutscene at a key, or when a controller's button, the mouse or a finger has been held.</summary>
public sealed class SkipCutsceneText : Component
{
    public static bool IsSkippingAllowed => CutsceneManager.CutscenePlaying && !CutsceneManager.IsCutsceneSkipping
        && TimeManager.Instance.OrNone() is not { paused: true };

    static HoldInputUI? holdUI => Singleton.GetSingletonOfType<HoldInputUI>();

    protected override void OnCreate() => Object.SetActive(false);

    protected override void OnDisable() => holdUI.OrNone()?.Release(this);

    protected override void OnStep()
    {
        var key = PlayerBindings.Instance.playerActions.skipCutscene;
        // A controller's other button stands in for the mouse's. Whoever has ended his turn by holding the mouse's may hold it still.
        var isPointed = Input.LastDevice != Device.Controller && Input.PointerHeld
            && (Input.PointerPressed || holdUI.OrNone()?.ControlledBy == this);
        var isHeld = (key.Held || isPointed) && IsSkippingAllowed;
        if (holdUI.OrNone()?.Confirms(this, isHeld, key.Pressed, "ZORV/ui/cutscene/skipping_text") != true)
            return;
        Cutscene.current!.SkipStart();
        Input.SpendPress();
    }
}
