using Tarnwick.Saving;
using UI.General;

/// <summary>The wave mode's menu. Whoever opens it halts the battle, too.</summary>
public sealed class InGameMenu : BattleMenu, IChecked
{
    static InGameMenu? instance;

    /// <summary>Ends the first battle's lesson; hidden until the lesson is over.</summary>
    public Button? tutorialQuitButton;

    /// <summary>The page that it opens with.</summary>
    public FadeInOutCanvasGroup rootOptionsFadeGroup = null!;

    /// <summary>Real seconds that a fade takes.</summary>
    public float fadeTransitionDuration = 0.2f;

    /// <summary>None in a mission.</summary>
    public static InGameMenu? Instance => instance;

    public static bool IsMenuActive => instance.OrNone()?.Get<CanvasGroup>().OrNone() is { Interactable: true };

    public void Check(Mistakes mistakes)
    {
        if (Get<CanvasGroup>().OrNone() is not { Interactable: false })
            mistakes.Add("needs a CanvasGroup with 'interactable: false' beside it, or the menu counts as open");
    }

    protected override void OnCreate() => TheOne.FirstWins(ref instance, this);

    public void Show()
    {
        OfferSave();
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

    protected override void Open()
    {
        if (!IsMenuActive)
            Show();
    }

    protected override void Close() => Hide();

    /// <summary>A lesson is over: the only way on is out.</summary>
    public void EnableTutorialQuitButton()
    {
        if (!tutorialQuitButton.Alive())
            return;
        foreach (var button in tutorialQuitButton.Object.Parent!.AllBelow<Button>(inactive: true))
            button.Object.SetActive(button == tutorialQuitButton);
    }

    public void QuitOnTutorial() => BattleTutorial.Instance.OrNone()?.CompleteTutorial();

    public void ShowGroup(FadeInOutCanvasGroup group)
    {
        group.SetInteractable(true);
        group.FadeIn(fadeTransitionDuration, 0, true);
    }

    public void HideGroup(FadeInOutCanvasGroup group)
    {
        group.SetInteractable(false);
        group.FadeOut(fadeTransitionDuration, 0, true);
    }
}

/// <summary>Saves the battle, and says how that went.</summary>
public sealed class SaveGameButton : Component
{
    /// <summary>Says whether the battle was saved.</summary>
    public Label? outcome;

    public void SaveGame() => Save().Forget();

    async Task Save()
    {
        // An order that was taken back is gone with the frame.
        await Wait.Frame;
        var file = await SaveManager.SaveGame();
        outcome.Show(LocaliseUtil.GetTerm(string.IsNullOrEmpty(file) ? "ui/battle/not_saved" : "ui/battle/saved"));
    }
}
