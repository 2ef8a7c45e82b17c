using Tarnwick.Saving;

/// <summary>What the board says about one mission.</summary>
public abstract class MissionPanel : Component
{
    /// <summary>Show the two halves of the mission's name.</summary>
    public Label? missionTitleText, missionTitleOverflowText;

    /// <summary>Shows the mission's picture.</summary>
    public Picture? missionImage;

    /// <summary>Closes the panel.</summary>
    public Button? backButton;

    public readonly EventList onPanelDisplayed = new(), onPanelClosed = new();

    protected Mission? currentMission { get; private set; }

    /// <summary>Where a battle of the mission is saved that the player has left; empty when none waits.</summary>
    protected string Left { get; private set; } = "";

    public void Fill(Mission? mission)
    {
        if (!mission.Alive())
            return;
        currentMission = mission;
        missionImage.OrNone()?.Sprite = mission.missionPreviewImage;
        UpdateText();
    }

    public void UpdateText()
    {
        if (!currentMission.Alive())
            return;
        Left = SaveManager.FindLeft(currentMission);
        currentMission.ShowTitle(missionTitleText, missionTitleOverflowText);
        Write(currentMission);
    }

    /// <summary>Leads back into the battle that waits.</summary>
    public void GoOn() => LoadLevel.Enter("", Left);

    protected abstract void Write(Mission mission);

    protected override void OnEnable()
    {
        LocaliseUtil.AddOnLocaliseEvent(UpdateText);
        onPanelDisplayed.Raise();
    }

    protected override void OnDisable()
    {
        LocaliseUtil.RemoveOnLocaliseEvent(UpdateText);
        onPanelClosed.Raise();
    }
}

/// <summary>The briefing for the mission that is next, and the way into it: back to the battle that waits there, if one does.</summary>
public sealed class DisplayMissionDetails : MissionPanel
{
    /// <summary>Shows the briefing.</summary>
    public Label? missionStatsBlurb;

    /// <summary>Says how many turns the mission's pay expects, and what each one more costs.</summary>
    public Label? parText;

    /// <summary>Leads into the mission, by the <see cref="LoadSceneByName"/> beside it.</summary>
    public Button? deployButton;

    /// <summary>Begins the mission anew; shown while a battle waits there.</summary>
    public Button? anewButton;

    public void LoadMission()
    {
        if (Left == "")
            Begin();
        else
            GoOn();
    }

    public void Begin()
    {
        if (!Transitions.AllowNewTransition || !currentMission.Alive())
            return;
        if (currentMission.deploysAtOnce)
            currentMission.Load(Transitions.defaultTransition);
        else if (deployButton.OrNone()?.Get<LoadSceneByName>().OrNone() is { } way)
        {
            way.SetExitType("MissionDetails");
            way.SetSceneName("MutagenMenu");
            way.LoadScene();
        }
    }

    protected override void Write(Mission mission)
    {
        missionStatsBlurb.Show(Left == "" ? mission.CurrentBlurb
            : LocaliseUtil.Format("campaign/left", SaveManager.GetSlotInfo(Left).saveName));
        parText.Show(Left == "" && mission.parTurns > 0
            ? LocaliseUtil.Format("campaign/par", mission.parTurns, MissionStatsData.PerTurn, MissionStatsData.PerTurn * MissionStatsData.Most) : "");
        anewButton.OrNone()?.Object.SetActive(Left != "");
        deployButton.OrNone()?.Below<Localize>(inactive: true).OrNone()?.Term =
            Left != "" ? "campaign/go_on" : mission.deploysAtOnce ? "campaign/deploy" : "campaign/prepare";
        deployButton.OrNone()?.OnClick.Remove(LoadMission);
        if (mission == CampaignProgress.Instance.OrNone()?.CurrentMission)
            deployButton.OrNone()?.OnClick.Add(LoadMission);
    }
}

/// <summary>Says why a mission can't be played.</summary>
public sealed class DisplayMissionLocked : MissionPanel
{
    /// <summary>Shows the reason.</summary>
    public Label? reason;

    protected override void Write(Mission mission) =>
        reason.Show(LocaliseUtil.GetTerm(mission.skipped ? "campaign/skipped" : "campaign/locked"));
}

/// <summary>The figures of a mission that is won.</summary>
public sealed class DisplayMissionStats : MissionPanel
{
    /// <summary>Show the figures.</summary>
    public Label? baseScore, unitsKilled, deathPenalty, turnsPar, turnsTaken, parBonus, killBonus, subObjectiveBonus, missionScore;

    /// <summary>What is shown of a mission that pays, and takes the words about one that doesn't.</summary>
    public SceneObject? table;
    public Label? words;

    /// <summary>Leads back into the mission; shown while it was begun anew and left.</summary>
    public Button? goOnButton;

    /// <summary>The colours of a figure that is as expected, better, and worse.</summary>
    public Colour defaultStatFont = Colour.White, positiveStatFont = Colour.White, negativeStatFont = Colour.White;

    protected override void Write(Mission mission)
    {
        table.OrNone()?.SetActive(mission.applyMissionScore);
        words.Show(mission.applyMissionScore ? "" : LocaliseUtil.GetTerm(mission.completeBlurb));
        goOnButton.OrNone()?.Object.SetActive(Left != "");
        var stats = mission.ResultStats;
        baseScore.Show(mission.baseScore);
        unitsKilled.Show(stats.KillsOfMost(mission));
        killBonus.Show(stats.UnitsKilledMutagen(mission));
        turnsPar.Show(mission.parTurns);
        subObjectiveBonus.Show(stats.OptionalObjectivesMutagen(mission));
        missionScore.Show(stats.totalMutagen);
        Draw(deathPenalty, stats.UnitsLostMutagen, stats.UnitsLostMutagen);
        Draw(turnsTaken, stats.turnsTaken, stats.TurnsMutagen(mission));
        Draw(parBonus, stats.TurnsMutagen(mission), stats.TurnsMutagen(mission));
    }

    void Draw(Label? label, int figure, int worth)
    {
        label.Show(figure);
        label.OrNone()?.Colour = worth < 0 ? negativeStatFont : worth > 0 ? positiveStatFont : defaultStatFont;
    }
}
