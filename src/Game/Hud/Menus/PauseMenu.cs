using Tarnwick.Saving;

/// <summary>A mission's menu. Whoever opens it halts the battle, too.</summary>
public sealed class PauseMenu : Component
{
    const string lossWarning = "campaign/leave_mission/unsaved";

    /// <summary>All that is seen of the menu.</summary>
    public SceneObject ui = null!;

    /// <summary>Its buttons, as far as it has them.</summary>
    public Button? audioButton, restartButton, quitButton, tutorialQuitButton, backButton, saveButton;

    /// <summary>Asked before the mission, or the program, is left in the middle of a battle.</summary>
    public SceneObject leaveQuestion = null!, closeQuestion = null!;

    /// <summary>What the menu's own way out asks.</summary>
    public Localize leaveWords = null!;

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
        if (saveButton.Alive())
            saveButton.Interactable = SaveManager.IsSavingAllowed;
        CursorManager.Instance.OrNone()?.SetBackToDefaultCursor();
    }

    public void Disable()
    {
        if (pauseMenuIndention <= 0)
            ui.SetActive(false);
    }

    /// <summary>In a battle that is decided nothing can be lost any more: a victory has been saved.</summary>
    public void Leave()
    {
        if (GameStateManager.IsOver)
            Get<LoadSceneByName>()!.LoadScene();
        else
            AskToLeave(SaveManager.IsSavingAllowed ? "campaign/leave_mission/question" : lossWarning);
    }

    /// <summary>In other words it is another question, which the player is to read first, too.</summary>
    void AskToLeave(string words)
    {
        leaveQuestion.SetActive(false);
        leaveWords.Term = words;
        leaveQuestion.SetActive(true);
    }

    /// <summary>The player has agreed to what the question says.</summary>
    public void LeaveMission() => LeaveAsAgreed().Forget();

    async Task LeaveAsAgreed()
    {
        if (leaveWords.Term == lossWarning || await SaveManager.SaveGame() is not null)
            Get<LoadSceneByName>()!.LoadScene();
        else
            AskToLeave(lossWarning);
    }

    /// <summary>The window's own button asks when something is lost by it. Who has been asked can also close it for an answer.</summary>
    protected override bool MayClose()
    {
        if (GameStateManager.IsOver || InitialisationManager.initialising || Transitions.IsTransitioning
            || closeQuestion.Active && Interface.IsSeen)
            return true;
        CloseOnceKept().Forget();
        return false;
    }

    async Task CloseOnceKept()
    {
        if (await SaveManager.SaveGame() is not null)
        {
            Loop.Quit();
            return;
        }
        Enable();
        closeQuestion.SetActive(true);
    }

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
