using Tarnwick.Saving;

/// <summary>Shows a scene's prompts one at a time, each until it is dismissed, and lets the player page back through them.</summary>
public sealed class Tutorial : GameBehaviour
{
    /// <summary>Seconds after the scene's beginning in which none is shown.</summary>
    const float settling = 0.5f;

    static Tutorial? instance;

    /// <summary>Takes the clicks beside a prompt while its text is typed.</summary>
    public SceneObject? raycastBlocker;

    /// <summary>Panels are shown below it.</summary>
    public SceneObject? parent;

    /// <summary>The key for the lessons is heard.</summary>
    public bool allowOpenPrevious = true;

    /// <summary>Played when a prompt comes and none waits.</summary>
    public AudioLibrary? onTutorialShow;

    [GameSave] readonly List<TutorialAction> tutorialQueue = [];

    /// <summary>All that ever came, the oldest first.</summary>
    [GameSave] public readonly List<TutorialAction> allTutorials = [];

    /// <summary>Prompts are shown; until this is set, they only queue up.</summary>
    [GameSave] public bool allowPrompts;

    [GameSave] TutorialAction? current;

    double createdAt;
    int shownInFrame = -1;
    bool isClosing;

    /// <summary>None where nothing is taught.</summary>
    public static Tutorial? Instance => instance.OrNone();

    public static bool IsTutorialDisplaying => instance.Alive() && instance.Current.Alive();

    /// <summary>The prompt that is seen.</summary>
    public TutorialAction? Current
    {
        get => current.Alive() && current.prompt.OrNone() is not { Object.Active: false } ? current : null;
        set => current = value;
    }

    /// <summary>The panel of the prompt that was shown last.</summary>
    public SceneObject? lastTut { get; set; }

    static bool IsInBattle => LevelDataManager.Instance.Alive();

    static bool IsBattleElsewhere => PauseMenuButton.IsMenuOpen
        || PassiveAbilityGrid.Instance.OrNone() is { IsGridActive: true } || GameStateManager.IsOver;

    /// <summary>Behind a panel the humans would go on unseen, and the player would miss where they go.</summary>
    static bool DoHumansAct => IsInBattle && TurnManager.Instance.Alive() && !TurnManager.IsPlayersTurn;

    bool MayShow => allowPrompts && !isClosing && !Current.Alive() && Time.Now - createdAt >= settling
        && !LoadLevelManager.loadingFromMenu && !CutsceneManager.CutscenePlaying;

    protected override void OnCreate()
    {
        base.OnCreate();
        (instance, createdAt) = (this, Time.Now);
        parent.OrNone()?.SetActive(false);
    }

    protected override void OnEnable() => Input.WhenDeviceChanged.Add(OnDeviceChanged);
    protected override void OnDisable() => Input.WhenDeviceChanged.Remove(OnDeviceChanged);

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        // What was made for the list in an earlier run is in no save.
        allTutorials.RemoveAll(static action => !action.Alive());
        if (current.OrNone() is { } saved && saved.prompt.Alive() && !saved.prompt.Object.Active)
        {
            allowPrompts = true;
            ShowPrompt(saved);
        }
        if (PlayerState.Instance.IsInitialized)
            PlayerState.Instance.userTutorialsData.userTutorials.tutorials.ForEach(Remember);
    }

    protected override void OnStep()
    {
        if (IsInBattle && IsBattleElsewhere)
            return;
        if (IsInBattle && allowOpenPrevious && PlayerBindings.Instance.OrNone() is { playerActions.viewTutorials.Pressed: true })
            AddPrompt(allTutorials.LastOrDefault(), fromList: true);
        TryActivateNewPrompt();
    }

    public void BeginPrompts() => allowPrompts = true;
    public void EndPrompts() => allowPrompts = !allowPrompts;
    public void OnSkip() => allowPrompts = !allowPrompts;
    public void DismissPopup() => OnDismiss(withAllPromptsEvents: true);
    public void OnNext() => Page(1);
    public void OnPrevious() => Page(-1);

    /// <param name="fromList">The player asks for it: otherwise a prompt is shown only once.</param>
    public void AddPrompt(TutorialAction? action, bool fromList)
    {
        if (!action.Alive())
            return;
        // A script's next prompt replaces its last one, but not before that was seen.
        if (action.prompt.Alive() && shownInFrame != Time.Frame)
            DismissPopup();
        if (!tutorialQueue.Contains(action) && (fromList || !allTutorials.Contains(action)))
        {
            if (tutorialQueue.Count == 0)
                onTutorialShow.OrNone()?.PlayClip(Vector3.Zero);
            tutorialQueue.Add(action);
        }
        AddPromptToScrollView(action);
        TryActivateNewPrompt(askedFor: fromList ? action : null);
        UpdateButtons();
    }

    public void AddPromptToScrollView(TutorialAction action)
    {
        if (allTutorials.Contains(action))
            return;
        allTutorials.Add(action);
        GlobalEventsManager.Instance.onTutorialAdd.Raise();
    }

    void Remember(string name)
    {
        var action = new SceneObject(name).Add<TutorialAction>();
        (action.Object.Tag, action.promptTemplatePath) = ("NoSave", $"Tutorials/{name}");
        AddPromptToScrollView(action);
    }

    void TryActivateNewPrompt(TutorialAction? askedFor = null)
    {
        if (MayShow && (askedFor.Alive() || tutorialQueue.Count > 0 && !DoHumansAct))
            ShowPrompt(askedFor.OrNone() ?? tutorialQueue[0]);
    }

    void Page(int step)
    {
        if (Current.OrNone() is { } shown && allTutorials.GetSafe(allTutorials.IndexOf(shown) + step).OrNone() is { } other)
            ShowPrompt(other);
    }

    void ShowPrompt(TutorialAction action)
    {
        tutorialQueue.Remove(action);
        OnDismiss(withAllPromptsEvents: false);
        if (action.OrNone()?.prompt.OrNone() is not { } panel)
            return;
        var isNew = panel.Object.Parent != parent;
        (current, lastTut, shownInFrame) = (action, panel.Object, Time.Frame);
        parent.OrNone()?.SetActive(true);
        panel.ResetRectTransform(parent);
        action.ShowPanel();
        if (isNew)
        {
            panel.Below<TypeWriterEffect>().OrNone()?.BlockWhileTyping(raycastBlocker);
            Bind(panel.Below<PromptButtons>(inactive: true));
        }
        UpdateButtons();
        panel.Below<PromptButtons>().OrNone()?.DismissButton.OrNone()?.Select();
        TarnwickCursor.DisplayControllerCursor(false);
    }

    void Bind(PromptButtons? buttons)
    {
        if (!buttons.Alive())
            return;
        buttons.onNext.Add(OnNext);
        buttons.onPrevious.Add(OnPrevious);
        buttons.onSkip.Add(OnSkip);
        buttons.onDismiss.Add(FinishTextOrDismiss);
    }

    void FinishTextOrDismiss()
    {
        if (lastTut.OrNone()?.Below<TypeWriterEffect>().OrNone() is { textComplete: false } typewriter)
            typewriter.DisableEffect();
        else
            DismissPopup();
    }

    void UpdateButtons()
    {
        if (Current.OrNone()?.prompt.OrNone() is not { } panel
            || panel.Below<PromptButtons>(inactive: true).OrNone() is not { } buttons)
            return;
        var index = allTutorials.IndexOf(current!);
        buttons.UpdateButtons(index > 0, index >= 0 && index < allTutorials.Count - 1);
        panel.Below<SlideshowButtonNavigation>().OrNone()?.SetNavigations();
    }

    /// <summary>The panel goes before anybody is told: a listener may add the next prompt.</summary>
    void OnDismiss(bool withAllPromptsEvents)
    {
        if (Current.OrNone() is not { } closed)
            return;
        closed.prompt.OrNone()?.Object.SetActive(false);
        parent.OrNone()?.SetActive(false);
        HUD.Instance.OrNone()?.abilityBar.OrNone()?.ControllerUseAbilityBar(false);
        if (IsInBattle)
            TarnwickCursor.DisplayControllerCursor(true);
        (current, isClosing) = (null, true);
        closed.onPanelClosed.Raise();
        if (withAllPromptsEvents)
            foreach (var action in allTutorials.Living().Prepend(closed).TakeWhile(_ => tutorialQueue.Count == 0))
                action.TryAllPromptsEvent();
        isClosing = false;
    }

    void OnDeviceChanged(Device device)
    {
        if (Current.Alive())
            TarnwickCursor.isVisible = device != Device.Controller;
    }
}
