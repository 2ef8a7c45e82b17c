using Tarnwick.Saving;
using UI.General;

/// <summary>The wave mode's menu. Whoever opens it halts the battle, too.</summary>
public sealed class InGameMenu : Component, IChecked
{
    static InGameMenu? instance;

    /// <summary>Locked while the battle can't be saved.</summary>
    public Button saveButton = null!;

    /// <summary>Ends the first battle's lesson; hidden until the lesson is over.</summary>
    public Button? tutorialQuitButton;

    /// <summary>The page that it opens with.</summary>
    public FadeInOutCanvasGroup rootOptionsFadeGroup = null!;

    /// <summary>Asks who leaves a battle that can't be saved, and says what that costs him.</summary>
    public SceneObject leaveQuestion = null!;

    /// <summary>The question's words.</summary>
    public Localize leaveWords = null!;

    /// <summary>Real seconds that a fade takes.</summary>
    public float fadeTransitionDuration = 0.2f;

    /// <summary>Where the player is going: back to the hub, or out of the program.</summary>
    Action wayOut = LoadLevel.Leave;

    /// <summary>None in a mission.</summary>
    public static InGameMenu? Instance => instance;

    static bool CanSave => SaveManager.IsSavingAllowed && !Lesson.IsUnderWay;

    public static bool IsMenuActive => instance.OrNone()?.Get<CanvasGroup>().OrNone() is { Interactable: true };

    public void Check(Mistakes mistakes)
    {
        if (Get<CanvasGroup>().OrNone() is not { Interactable: false })
            mistakes.Add("needs a CanvasGroup with 'interactable: false' beside it, or the menu counts as open");
    }

    protected override void OnCreate() => TheOne.FirstWins(ref instance, this);

    public void Show()
    {
        saveButton.Interactable = CanSave;
        CursorManager.Instance.OrNone()?.SetBackToDefaultCursor();
        ShowGroup(Get<FadeInOutCanvasGroup>()!);
        ShowGroup(rootOptionsFadeGroup);
    }

    public void Hide()
    {
        HideGroup(Get<FadeInOutCanvasGroup>()!);
        Interface.Select(null);
    }

    public void Leave() => LeaveBy(LoadLevel.Leave).Forget();

    /// <summary>The player has agreed to lose what isn't saved.</summary>
    public void LeaveUnsaved() => wayOut();

    /// <summary>A lesson is over: the only way on is out.</summary>
    public void EnableTutorialQuitButton()
    {
        if (!tutorialQuitButton.Alive())
            return;
        foreach (var button in tutorialQuitButton.Object.Parent!.AllBelow<Button>(inactive: true))
            button.Object.SetActive(button == tutorialQuitButton);
    }

    public void QuitOnTutorial() => BattleTutorial.Instance.OrNone()?.CompleteTutorial();

    public void ShowGroup(FadeInOutCanvasGroup _group)
    {
        _group.SetInteractable(true);
        _group.FadeIn(fadeTransitionDuration, 0, true);
    }

    public void HideGroup(FadeInOutCanvasGroup _group)
    {
        _group.SetInteractable(false);
        _group.FadeOut(fadeTransitionDuration, 0, true);
    }

    /// <summary>The window's own button leaves the battle as the menu's does. Who has been asked can also close it for an answer.</summary>
    protected override bool MayClose()
    {
        if (InitialisationManager.initialising || Transitions.IsTransitioning
            || leaveQuestion.Active && Interface.IsSeen)
            return true;
        LeaveBy(Loop.Quit).Forget();
        return false;
    }

    async Task LeaveBy(Action way)
    {
        wayOut = way;
        if (GameStateManager.IsOver || CanSave && await SaveManager.SaveGame() is not null)
        {
            wayOut();
            return;
        }
        leaveWords.Term = Lesson.IsUnderWay ? "ui/battle/leave/lesson" : "ui/battle/leave/unsaved";
        if (!IsMenuActive)
            Show();
        leaveQuestion.SetActive(true);
    }
}

/// <summary>Saves the battle, and says how that went.</summary>
public sealed class SaveGameButton : Component
{
    /// <summary>Says whether the battle was saved.</summary>
    public Label? outcome;

    protected override void OnEnable() => outcome.Show("");

    public void SaveGame() => Save().Forget();

    async Task Save()
    {
        var file = await SaveManager.SaveGame();
        outcome.Show(LocaliseUtil.GetTerm(string.IsNullOrEmpty(file) ? "ui/battle/not_saved" : "ui/battle/saved"));
    }
}
