public enum ObjectiveStatus { Hidden, Revealed, Completed, Failed }

public enum ObjectiveType { Main, Optional }

/// <summary>
/// One goal of a mission; below another it is that one's sub-objective. It begins hidden: reveal a parent before its
/// children, and any goal before it is completed or failed.
/// </summary>
public sealed partial class Objective : GameBehaviour
{
    [GameSave] ObjectiveStatus currentStatus;

    /// <summary>The term of its text.</summary>
    [GameSave, Term] public string objectiveUIText = "";

    [GameSave] public bool showInUI;

    /// <summary>It was revealed and has not failed.</summary>
    [GameSave] public bool objectiveActive;
    [GameSave] public bool objectiveBeenCompleted;

    /// <summary>Its row has come to rest in the list.</summary>
    [GameSave] public bool displayedOnce;
    [GameSave] public bool calledOnDisplayedEvent;
    [GameSave] public bool calledOnRevealEvent;

    /// <summary>Optional ones earn a reward, and fail when the goal above them is reached first.</summary>
    public ObjectiveType objectivePriority;

    /// <summary>The name of a lifetime figure that <see cref="SaveAPIKey"/> sets.</summary>
    public string statAPIKey = "";

    /// <summary>It was revealed, completed, failed, hidden.</summary>
    public readonly EventList onReveal = new(), onComplete = new(), onFail = new(), onHide = new();

    /// <summary>The player has been shown it, for the first time.</summary>
    public readonly EventList onDisplayed = new();

    /// <summary>Its texts may have changed.</summary>
    public readonly EventList onUIUpdate = new();

    bool revealed;

    /// <summary>The level's objectives that have come to life.</summary>
    public static List<Objective> objectives { get; } = [];

    public ObjectiveStatus CurrentStatus => currentStatus;
    public Objective? ParentObjective => Object.Parent.OrNone()?.Above<Objective>(inactive: true);
    public bool IsSubObjective => ParentObjective.Alive();

    /// <summary>It has no place in the panel, not yet or no longer.</summary>
    public bool IsHidden => currentStatus switch
    {
        ObjectiveStatus.Completed => fadeUIWhenCompleted,
        ObjectiveStatus.Failed => fadeUIWhenFailed,
        _ => currentStatus == ObjectiveStatus.Hidden,
    };

    protected override void OnCreate()
    {
        base.OnCreate();
        onReveal.Add(() => revealed = calledOnRevealEvent = true);
        onDisplayed.Add(() => calledOnDisplayedEvent = true);
    }

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        objectives.Add(this);
    }

    protected override void OnEnable() => LocaliseUtil.AddOnLocaliseEvent(onUIUpdate.Raise);
    protected override void OnDisable() => LocaliseUtil.RemoveOnLocaliseEvent(onUIUpdate.Raise);
    protected override void OnDestroy() => objectives.Remove(this);

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (currentStatus != ObjectiveStatus.Hidden && !IsSubObjective && !revealed)
            LoadObjective();
    }

    public void Reveal()
    {
        if (currentStatus != ObjectiveStatus.Hidden || objectiveBeenCompleted)
            return;
        ObjectiveText.Instance.OrNone()?.CreateNewObjective(this, playAnimation: true);
        currentStatus = ObjectiveStatus.Revealed;
        onReveal.Raise();
        showInUI = objectiveActive = true;
        OnUpdate();
    }

    public void Complete()
    {
        if (!objectiveActive)
            return;
        currentStatus = ObjectiveStatus.Completed;
        onComplete.Raise();
        objectiveBeenCompleted = true;
        foreach (var below in AllBelow<Objective>())
            if (below.objectivePriority == ObjectiveType.Optional)
                below.Fail();
        OnUpdate();
    }

    public void Fail()
    {
        if (currentStatus != ObjectiveStatus.Revealed)
            return;
        currentStatus = ObjectiveStatus.Failed;
        // Its row soon goes, and the player was looking at whatever has cost him the goal.
        if (objectivePriority == ObjectiveType.Optional && IsSubObjective
            && !Object.GetAncestry().Exists(static above => above.Get<Objective>().OrNone() is { objectiveBeenCompleted: true }))
            InfoNotificationManager.Tell("ui/objectives/general/lost", LocaliseUtil.GetTerm(objectiveUIText.Split('\n')[0]));
        onFail.Raise();
        objectiveActive = false;
        OnUpdate();
    }

    public void Hide()
    {
        if (currentStatus == ObjectiveStatus.Hidden)
            return;
        currentStatus = ObjectiveStatus.Hidden;
        onHide.Raise();
        showInUI = false;
    }

    public void OnUpdate()
    {
        if (currentStatus != ObjectiveStatus.Hidden)
            onUIUpdate.Raise();
    }

    /// <summary>
    /// Sets the lifetime figure, but only once it is completed, which it isn't yet for the listeners of <see cref="onComplete"/>.
    /// </summary>
    public void SaveAPIKey()
    {
        if (statAPIKey != "" && objectiveBeenCompleted)
            Achievements.Instance.OrNone()?.UpdateStat(statAPIKey, 1);
    }
}
