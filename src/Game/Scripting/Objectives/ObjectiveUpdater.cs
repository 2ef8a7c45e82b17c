/// <summary>A change to an objective's text that comes with time. Of its three switches the first that is set counts.</summary>
public sealed class ObjectiveAlteration : Component
{
    public enum TimeVariable { Seconds, Minutes }

    /// <summary>What the alteration says: a term, or a text.</summary>
    [Term] public string textToAdd = "";

    /// <summary>The alteration is added below the text, as a hint.</summary>
    public bool addTextToOrginal = true;

    /// <summary>The alteration takes the place of the objective's term, from the next addition or reset on.</summary>
    public bool overwriteOriginalText;

    /// <summary>The alteration is shown in the hint line of the objective's group, unless the panel names another.</summary>
    public bool objectiveHint;

    /// <summary>What the time is measured in.</summary>
    public TimeVariable MinsOrSeconds;

    /// <summary>For how long the objective must have been open.</summary>
    public int alterationTime = 60;

    /// <summary>The alteration has come. Set beforehand, it calls off this one and all after it.</summary>
    public bool Triggered { get; set; }

    public int Seconds => alterationTime * (MinsOrSeconds == TimeVariable.Minutes ? 60 : 1);
}

/// <summary>Alters an objective's text while the objective beside it stays open: help for a player who is stuck.</summary>
public sealed class ObjectiveUpdater : Component
{
    /// <summary>The objective whose text is altered.</summary>
    public Objective? objectiveToUpdate;

    /// <summary>The alterations, in the order of their times.</summary>
    public List<ObjectiveAlteration> objectiveAlterations = [];

    Objective? watched;
    string originalText = "";
    float currentTimeValue;
    int index;

    protected override void OnFirstStep()
    {
        watched = Get<Objective>();
        // A save has it with what was added.
        originalText = objectiveToUpdate.OrNone()?.objectiveUIText.Split('\n')[0] ?? "";
    }

    protected override void OnStep()
    {
        if (!objectiveToUpdate.Alive() || watched.OrNone() is not { CurrentStatus: ObjectiveStatus.Revealed })
            return;
        currentTimeValue += Time.Step;
        if (objectiveAlterations.GetSafe(index).OrNone() is not { Triggered: false } due || currentTimeValue <= due.Seconds)
            return;
        due.Triggered = true;
        index++;
        objectiveToUpdate.OnUpdate();
        Apply(due, objectiveToUpdate);
    }

    public void ResetToOriginalText()
    {
        if (objectiveToUpdate.Alive())
            objectiveToUpdate.ObjectiveUIText = originalText;
    }

    static ObjectiveObjectManager? NamedGroup =>
        ObjectiveText.Instance.OrNone()?.objectiveToUpdate.OrNone()?.Above<ObjectiveObjectManager>();

    void Apply(ObjectiveAlteration change, Objective objective)
    {
        if (change.addTextToOrginal)
        {
            objective.ObjectiveUIText = $"{originalText}\n "
                + LocaliseUtil.Format("ui/objectives/general/hint", LocaliseUtil.TextOrTerm(change.textToAdd));
            objective.OnUpdate();
        }
        else if (change.overwriteOriginalText)
            originalText = change.textToAdd;
        else if (change.objectiveHint)
            (NamedGroup.OrNone() ?? objective.manager).OrNone()?.ShowHint($"- {LocaliseUtil.TextOrTerm(change.textToAdd)}");
    }
}
