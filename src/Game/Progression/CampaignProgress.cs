/// <summary>The campaign's missions in their order.</summary>
public sealed class CampaignProgress : Component
{
    public List<Mission> missions = [];

    /// <summary>None where there is no campaign.</summary>
    public static CampaignProgress? Instance { get; private set; }

    /// <summary>The one whose level is open; none in the wave mode.</summary>
    public Mission? LoadedMission =>
        missions.Living().Find(mission => mission.sceneName != "" && Scenes.Find(mission.sceneName) is not null);

    protected override void OnCreate() => Instance = this;
}
