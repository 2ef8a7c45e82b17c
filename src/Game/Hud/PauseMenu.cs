/// <summary>The menu that halts the battle.</summary>
public sealed class PauseMenu : Component
{
    public SceneObject? ui;

    static PauseMenu? instance;

    public static bool IsPauseMenuActive => instance.OrNone()?.ui.OrNone() is { ActiveSelf: true };

    protected override void OnCreate()
    {
        instance = this;
        ui.OrNone()?.SetActive(false);
    }

    protected override void OnStep()
    {
        if (!PlayerBindings.Instance.playerActions["Pause"].Pressed)
            return;
        if (IsPauseMenuActive)
            Disable();
        // Where the button is gone, after the battle or in a cutscene, the key is too.
        else if (PauseMenuButton.pmb.OrNone() is { Object.Active: true } && !InitialisationManager.initialising)
            Enable();
    }

    public void Enable()
    {
        ui.OrNone()?.SetActive(true);
        CursorManager.Instance.OrNone()?.SetBackToDefaultCursor();
        TimeManager.Instance.Pause();
    }

    public void Disable()
    {
        ui.OrNone()?.SetActive(false);
        TimeManager.Instance.UnPause();
    }
}
