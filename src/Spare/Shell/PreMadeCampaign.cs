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
