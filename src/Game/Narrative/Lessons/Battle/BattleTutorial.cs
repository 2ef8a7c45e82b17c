using ZORV_HORDE.Environment;

/// <summary>
/// Leads a new player through the first battle, by narrowing what can be touched to what the present step is about. It also
/// starts the lessons that come once each, later on.
/// </summary>
public sealed partial class BattleTutorial : Component
{
    static BattleTutorial? instance;
    readonly Listening listening = new();

    /// <summary>The term of what the panel says.</summary>
    string said = "";

    /// <summary>The panel that says what to do.</summary>
    public SceneObject? promptObject;

    /// <summary>Takes all clicks while the panel is shown; it lies below the panel, since nothing else hides it.</summary>
    public SceneObject? raycastBlocker;

    /// <summary>The panel's sign that a click leads on.</summary>
    public SceneObject? nextPromptUI;

    /// <summary>Types the panel's text.</summary>
    public TypeWriterEffect? promptTypeWriterEffect;

    /// <summary>The hand that points at a control.</summary>
    public TutorialUIPrompter? uiPrompter;

    /// <summary>Its object is switched on for a player who hasn't finished the first battle.</summary>
    public Trigger? firstBattleTutorialTrigger;

    /// <summary>Set off by the first dodge, the first critical hit and the first boss that falls.</summary>
    public Trigger? dodgeTutorialTrigger, critTutorialTrigger, levelUnlockTutorialTrigger;

    /// <summary>None when there is nothing to learn.</summary>
    public static BattleTutorial? Instance => instance.OrNone();

    /// <summary>The player is to read something first: all he presses leads on from there.</summary>
    public static bool IsToBeRead => Instance.OrNone()?.raycastBlocker.OrNone() is { Active: true };

    protected override void OnCreate()
    {
        TheOne.FirstWins(ref instance, this);
        // The last blow can bring a remark, which nobody could click away below the battle's result.
        listening.Add(GlobalEventsManager.Instance.onGameOver, HidePrompt);
        listening.Add(Input.WhenDeviceChanged, _ => Reword());
        listening.Add(Input.WhenSignsChanged, Reword);

        void Reword() => promptTypeWriterEffect.OrNone()?.Reword(LocaliseUtil.LabelText(said));
    }

    protected override void OnDestroy() => listening.End();

    protected override void OnFirstStep() => Run(BeginFirstBattle());

    IEnumerator BeginFirstBattle()
    {
        // Where the program begins with the level, it isn't known yet who plays.
        while (InitialisationManager.initialising && !PlayerState.Instance.IsInitialized)
            yield return null;
        if (PlayerState.Instance.isTutorialComplete)
            yield break;
        // However often it is begun anew, it stays one battle to the account: its captain pays once.
        GameStateManager.Instance.OrNone()?.battleId = "first";
        firstBattleTutorialTrigger.OrNone()?.Object.SetActive(true);
        uiPrompter.OrNone()?.Object.SetActive(true);
        CacheAllSelectablesInScene();
    }

    /// <param name="text">A term, or the words themselves.</param>
    public void ShowPrompt(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            HidePrompt();
            return;
        }
        raycastBlocker.OrNone()?.SetActive(true);
        promptTypeWriterEffect.OrNone()?.InitializeEffectWithText(LocaliseUtil.LabelText(said = text));
        promptObject.OrNone()?.SetActive(true);
        nextPromptUI.OrNone()?.SetActive(false);
    }

    public void HidePrompt() => promptObject.OrNone()?.SetActive(false);
    public void DismissPrompt() => HidePrompt();

    public void CompleteTutorial()
    {
        TutorialFlags.Store(TutorialFlags.FirstBattle);
        PlayerState.Instance.UpdateLevelSaveData("");
    }

    public void ExplainDodge()
    {
        if (PlayerState.Instance.firstTimeDodgeDone)
            return;
        TutorialFlags.Store(TutorialFlags.Dodge);
        RunDodgeTutorial();
    }

    public void ExplainCrit()
    {
        if (PlayerState.Instance.firstTimeCritDone)
            return;
        TutorialFlags.Store(TutorialFlags.Crit);
        RunCritTutorial();
    }

    public void RunDodgeTutorial() => RunInGameTutorial(dodgeTutorialTrigger);
    public void RunCritTutorial() => RunInGameTutorial(critTutorialTrigger);

    public void RunLevelUnlockTutorial()
    {
        TutorialFlags.Store(TutorialFlags.LevelUnlock);
        RunInGameTutorial(levelUnlockTutorialTrigger);
    }

    public void RunInGameTutorial(Trigger? trigger)
    {
        if (trigger.Alive())
            Run(ShowNext(trigger));
    }

    /// <summary>One exchange of blows can bring two remarks: the second waits until the first is read.</summary>
    static IEnumerator ShowNext(Trigger remark)
    {
        while (IsToBeRead)
            yield return null;
        if (GameStateManager.IsOver)
            yield break;
        remark.Object.SetActive(true);
        remark.SetOffTrigger();
    }

    /// <summary>Shows the border that lies nearest to the first alien.</summary>
    public void PanToNearestLevelUnlockTile(FocusPoint focusPoint)
    {
        if (LifeformManager.Instance.AlienCharacterEntities is not [var alien, ..]
            || (EnvironmentManager.Instance.OrNone()?.GetSpawnPoints() ?? []).Lowest(point =>
                Vector3.DistanceSquared(point.Transform.Position, alien.Transform.Position)).OrNone() is not { } nearest)
            return;
        focusPoint.focusTargetTransform = nearest.Transform;
        focusPoint.DoAction();
    }
}
