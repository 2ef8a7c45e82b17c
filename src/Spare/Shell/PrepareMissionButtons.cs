/// <summary>A plain list of all missions, locked or not, to try them out.</summary>
public sealed class PrepareMissionButtons : Component
{
    /// <summary>The template of a row.</summary>
    public DebugMissionButton missionButtonPrefab = null!;

    protected override void OnCreate()
    {
        foreach (var mission in CampaignProgress.Instance.OrNone()?.MenuMissions ?? [])
        {
            var row = missionButtonPrefab.Object.Copy(Object).Get<DebugMissionButton>()!;
            (row.Object.Name, row.mission) = (mission.missionName, mission);
            row.text.Show(mission.missionName);
        }
    }
}
