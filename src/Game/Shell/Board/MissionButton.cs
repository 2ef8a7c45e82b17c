using Tarnwick.Saving;

/// <summary>A mission on the board. It opens the panel that fits how far the player is with it.</summary>
public sealed class MissionButton : Component
{
    /// <summary>The mission that the button is for.</summary>
    public Mission? mission;

    /// <summary>Show the mission's name, and a word on its state.</summary>
    public Label? nameText, stateText;

    public readonly EventList onButtonClick = new();

    MissionButtons? missionButtons;
    MissionPanel? panel;

    public MissionButtonVisuals? ButtonVisuals => Get<MissionButtonVisuals>();

    /// <summary>The mission is the one to play next.</summary>
    public bool IsCurrent => mission.OrNone() is { completed: false } && mission == CampaignProgress.Instance.OrNone()?.CurrentMission;

    public void UpdateButton(MissionButtons list)
    {
        if (!mission.Alive())
            return;
        missionButtons = list;
        panel = mission.completed ? list.displayMissionStats : IsCurrent ? list.displayMissionDetails : list.displayMissionLocked;
        nameText.Show(mission.MissionName);
        stateText.Show(LocaliseUtil.GetTerm("campaign/state/" + (mission.completed ? "won"
            : SaveManager.FindLeft(mission) != "" ? "left" : mission.skipped ? "skipped" : IsCurrent ? "next" : "locked")));
    }

    public void OnButtonClick()
    {
        onButtonClick.Raise();
        if (!panel.Alive() || !missionButtons.Alive())
            return;
        panel.Fill(mission);
        missionButtons.Panels.ForEach(other => other.Object.SetActive(other == panel));
        // The board's own screen goes under the panel, and so keeps the place to which the keys come back.
        missionButtons.HideOtherUI();
        missionButtons.OnMissionWindowOpen();
    }
}

/// <summary>Sends the swarm into the mission that is next.</summary>
public sealed class DeployToMission : Component
{
    /// <summary>The name of the transition that covers the change.</summary>
    public string transitionType = Transitions.defaultTransition;

    public void Deploy()
    {
        if (Transitions.AllowNewTransition)
            CampaignProgress.Instance.OrNone()?.CurrentMission.OrNone()?.Load(transitionType);
    }
}
