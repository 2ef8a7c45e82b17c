using Tarnwick.Saving;

/// <summary>Hides the campaign's "Continue" while it has no save.</summary>
public sealed class DisplayContinueButton : Component
{
    /// <summary>What is hidden.</summary>
    public SceneObject? continueButton;

    public readonly EventList onButtonDisable = new();

    protected override void OnEnable()
    {
        var hasSave = SaveManager.MostRecentCampaignSlot != "";
        if (!hasSave)
            onButtonDisable.Raise();
        continueButton.OrNone()?.SetActive(hasSave);
    }
}

/// <summary>Locks the waves' "Continue" while the player has no wave save.</summary>
public sealed class GreyOutContinueButton : Component
{
    /// <summary>What is locked.</summary>
    public Button? continueButton;

    public readonly EventList onButtonDisable = new();

    protected override void OnEnable()
    {
        var player = PlayerState.Instance;
        var hasSave = player.IsInitialized
            ? !string.IsNullOrEmpty(player.UserSavedLevel.SaveFileName) : SaveManager.GetSlotNames().Count > 0;
        if (!hasSave && !player.IsInitialized)
            onButtonDisable.Raise();
        continueButton.OrNone()?.Interactable = hasSave;
    }
}

/// <summary>Puts the campaign at a chosen point.</summary>
public sealed class PreMadeCampaign : Component
{
    /// <summary>The missions that count as won; all others don't.</summary>
    public List<Mission> completedMissions = [];

    public readonly EventList onNewGame = new(), onLoadPreset = new();

    public void SetData()
    {
        var missions = CampaignProgress.Instance.OrNone()?.missions.Living() ?? [];
        foreach (var mission in missions)
            if (mission.completed = completedMissions.Contains(mission))
                mission.recentMissionStats.SetMutagenScore(mission);
        (missions.Exists(mission => mission.completed) ? onLoadPreset : onNewGame).Raise();
    }
}
