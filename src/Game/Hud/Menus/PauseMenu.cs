/// <summary>A mission's menu. Whoever opens it halts the battle, too.</summary>
public sealed class PauseMenu : BattleMenu
{
    /// <summary>All that is seen of the menu.</summary>
    public SceneObject ui = null!;

    /// <summary>Its buttons, as far as it has them.</summary>
    public Button? audioButton, restartButton, quitButton, tutorialQuitButton, backButton;

    /// <summary>Above 0 it can't be closed.</summary>
    public int pauseMenuIndention;

    /// <summary>None in the wave mode.</summary>
    public static PauseMenu? Instance { get; private set; }

    public static bool IsPauseMenuActive => Instance.OrNone() is { ui.ActiveSelf: true };

    protected override void OnCreate()
    {
        Instance = this;
        Disable();
    }

    public void Enable()
    {
        ui.SetActive(true);
        OfferSave();
        CursorManager.Instance.OrNone()?.SetBackToDefaultCursor();
    }

    public void Disable()
    {
        if (pauseMenuIndention <= 0)
            ui.SetActive(false);
    }

    public void Leave() => LeaveBy(Get<LoadSceneByName>()!.LoadScene, "campaign/leave_mission/question").Forget();

    protected override void Open() => Enable();
    protected override void Close() => Disable();

    /// <summary>A lesson is over: the only way on is out.</summary>
    public void EnableTutorialQuitButton()
    {
        tutorialQuitButton.OrNone()?.Object.SetActive(true);
        quitButton.OrNone()?.Object.SetActive(false);
        foreach (var button in new[] { audioButton, restartButton, quitButton, backButton }.Living())
            button.Interactable = false;
    }

    public void QuitOnTutorial() => Scenes.First<Tutorial>().OrNone()?.Object.SetActive(false);
}
