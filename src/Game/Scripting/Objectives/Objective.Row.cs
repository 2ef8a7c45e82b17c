// What the panel shows of an objective.
public sealed partial class Objective
{
    /// <summary>
    /// Stands beside the text, with its fields filled in. With a "/" it is a counter, and begins with its number.
    /// </summary>
    public string statusInfo = "";

    /// <summary>The term of a line below a main objective.</summary>
    [Term] public string hint = "";

    /// <summary>Its row goes when it is completed.</summary>
    public bool fadeUIWhenCompleted = true;

    /// <summary>Its row goes when it has failed.</summary>
    public bool fadeUIWhenFailed = true;

    /// <summary>Its row has a box to tick or cross.</summary>
    public bool showCheckbox = true;

    /// <summary>The term of what stands before an optional sub-objective.</summary>
    [Term] public string optionalObjectivePrex = "ui/objectives/general/optional";

    /// <summary>Its place in the panel, where the highest stands first.</summary>
    public int objectiveUIIndex;

    /// <summary>Its group in the panel, once that is built.</summary>
    public ObjectiveObjectManager? manager { get; set; }

    /// <summary>Its row in the panel, once that is built.</summary>
    public ObjectiveUI? ui { get; set; }

    public string ObjectiveUIText
    {
        get => objectiveUIText;
        [param: Term]
        set
        {
            objectiveUIText = value;
            ui.OrNone()?.UpdateHint();
        }
    }

    /// <summary>
    /// The words in its row; empty when its term has no text. What an alteration has added stands after a line break, and is no
    /// term.
    /// </summary>
    public string FinalUIText
    {
        get
        {
            var term = objectiveUIText.Split('\n')[0];
            var text = LocaliseUtil.GetTerm(term);
            return text == "" ? "" : Prefix + (text + objectiveUIText[term.Length..]).ParseFields(Object);
        }
    }

    public string FinalStatusInfoText => statusInfo.ParseFields(Object);
    public string FinalHintText => LocaliseUtil.GetTerm(hint).ParseFields(Object);

    string Prefix => objectivePriority != ObjectiveType.Optional || !IsSubObjective ? ""
        : LocaliseUtil.GetTerm(optionalObjectivePrex) is { Length: > 0 } prefix ? prefix
        : "(OpTiOnAl)";

    /// <summary>Builds its row again as a save had it, and its sub-objectives' too.</summary>
    public void LoadObjective()
    {
        if (!calledOnRevealEvent)
            onReveal.Raise();
        ObjectiveText.Instance.OrNone()?.CreateNewObjective(this, playAnimation: false);
        TellDisplayed();
        if (!IsSubObjective)
            foreach (var child in Object.Children)
                if (child.Get<Objective>().OrNone() is { currentStatus: not ObjectiveStatus.Hidden } below && !below.ui.Alive())
                    below.LoadObjective();
        if (IsHidden && ui.Alive())
        {
            ui.Object.SetActive(false);
            if (!IsSubObjective)
                manager.OrNone()?.Object.SetActive(false);
        }
        OnUpdate();
    }

    /// <summary>The panel calls this when the entry animation has ended.</summary>
    public void FinishDisplaying()
    {
        if (!displayedOnce && currentStatus == ObjectiveStatus.Revealed)
            Run(Settle());
    }

    /// <summary>Tells that the player has been shown it. That happens once for all time: a save remembers it.</summary>
    public void TellDisplayed()
    {
        if (!calledOnDisplayedEvent)
            onDisplayed.Raise();
    }

    IEnumerator Settle()
    {
        while (ObjectivesManager.Instance.OrNone() is { updatingObjectives: true })
            yield return null;
        displayedOnce = true;
        TellDisplayed();
    }
}
