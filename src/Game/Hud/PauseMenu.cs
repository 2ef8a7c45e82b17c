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
