/// <summary>One group of the panel: a main objective's row, and below it those of its sub-objectives.</summary>
public sealed class ObjectiveObjectManager : Component
{
    /// <summary>The main objective's row.</summary>
    public ObjectiveUI mainUI = null!;

    /// <summary>The object of the text in the main objective's row.</summary>
    public SceneObject mainObjectiveTextObject = null!;

    /// <summary>The template of a sub-objective's row.</summary>
    public ObjectiveUI? subObjectiveTemplate;

    /// <summary>The text of the entry; the first clip of the player beside it is the entry.</summary>
    public Label spawnText = null!;

    /// <summary>The main row's hint line.</summary>
    public SceneObject? hintObject;

    /// <summary>Holds the sub-objectives' rows.</summary>
    public SceneObject subObjectiveParent = null!;

    /// <summary>Stands over a main objective that is optional.</summary>
    public SceneObject? optionalObjHeader;

    /// <summary>What happens to any objective of the group, with that objective.</summary>
    public readonly EventList<Objective> onReveal = new(), onDisplayed = new(), onComplete = new(), onFail = new(),
        onUIUpdate = new(), onHide = new();

    readonly Listening listening = new();

    /// <summary>The group's main objective; none before the group is set up.</summary>
    public Objective? MainObjective => mainUI.connectedObjective;
    public ClipPlayer? SpawnAnimation { get; private set; }

    protected override void OnCreate() => listening.GameStart(DestroySavedOOM);
    protected override void OnDestroy() => listening.End();

    public void Init(Objective main)
    {
        mainUI.Init(this, main);
        foreach (var objective in main.AllBelow<Objective>(inactive: true))
        {
            Follow(objective, objective.onReveal, onReveal.Raise);
            Follow(objective, objective.onComplete, onComplete.Raise);
            Follow(objective, objective.onFail, onFail.Raise);
            Follow(objective, objective.onHide, OnHide);
            Follow(objective, objective.onDisplayed, OnDisplayed);
            listening.Add(objective.onUIUpdate, () => OnUIUpdate(objective));
        }
        OnUIUpdate(main);
        SpawnAnimation = spawnText.Get<ClipPlayer>();
        spawnText.Text = main.FinalUIText;
    }

    public void AddSubObjective(Objective objective)
    {
        subObjectiveParent.SetActive(true);
        if (!subObjectiveTemplate.Alive())
            return;
        // One that was hidden and is revealed anew has had a row before.
        objective.ui.OrNone()?.Object.Destroy();
        var row = subObjectiveTemplate.Object.Copy(subObjectiveParent);
        row.SetActive(true);
        row.Get<ObjectiveUI>()!.Init(this, objective);
        row.SiblingIndex = subObjectiveParent.Children.Count(other => StandsBefore(other, objective));
        objective.TellDisplayed();
    }

    /// <summary>Rows have the order of the level's tree, whichever objective is revealed first.</summary>
    static bool StandsBefore(SceneObject row, Objective objective) =>
        TransformExtensions.TransformSortOrder(row.Get<ObjectiveUI>()!.connectedObjective.OrNone()?.Object, objective.Object) < 0;

    public void ShowHint(string text)
    {
        if (!hintObject.Alive() || !mainUI.hintUI.Alive())
            return;
        hintObject.SetActive(true);
        mainUI.hintUI.HintText = text;
    }

    public void RemoveHint() => hintObject.OrNone()?.SetActive(false);

    /// <summary>A group that a load has brought back belongs to nobody: the objectives build their own.</summary>
    public void DestroySavedOOM()
    {
        if (!MainObjective.Alive())
            Object.Destroy();
    }

    void Follow(Objective objective, EventList news, Action<Objective> handle) => listening.Add(news, () =>
    {
        OnUIUpdate(objective);
        handle(objective);
    });

    void OnUIUpdate(Objective objective)
    {
        onUIUpdate.Raise(objective);
        UpdateOptionalObjectivesHeader(objective);
    }

    void UpdateOptionalObjectivesHeader(Objective objective)
    {
        if (objective.OrNone() is { displayedOnce: true, objectivePriority: ObjectiveType.Optional, IsSubObjective: false })
            optionalObjHeader.OrNone()?.SetActive(mainObjectiveTextObject.ActiveSelf);
    }

    void OnDisplayed(Objective objective)
    {
        onDisplayed.Raise(objective);
        objective.ui.OrNone()?.Object.SetActive(objective.FinalUIText != "");
        UpdateOptionalObjectivesHeader(objective);
        if (objective == MainObjective)
            Object.SetActive(true);
    }

    void OnHide(Objective objective)
    {
        onHide.Raise(objective);
        if (objective == MainObjective)
            Object.SetActive(false);
        objective.ui.OrNone()?.Object.SetActive(false);
    }
}
