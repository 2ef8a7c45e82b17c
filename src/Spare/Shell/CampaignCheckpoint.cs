/// <summary>Saves the campaign, once, when the player comes back from winning a mission.</summary>
public sealed class CampaignCheckpoint : TarnwickBehaviour
{
    public const int AnyMission = -1;

    /// <summary>The save's name, a term or a text; "%MissionNumber%" is filled in.</summary>
    public string checkpointName = "";

    /// <summary>The number of the mission that was won; -1 for whichever was played last.</summary>
    public int missionIndex;

    /// <summary>Real seconds until the campaign is saved.</summary>
    public float checkpointDelay = 1;

    public Mission? Mission => missionIndex == AnyMission ? LastPlayed : CampaignProgress.Instance.OrNone()?.GetMissionWithIndex(missionIndex);
    public bool HasCheckpointed => Mission.OrNone() is { hasDoneCompleteCheckpoint: true };

    static Mission? LastPlayed => CampaignProgress.Instance.OrNone()?.LastPlayedMission;

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        CampaignMenuManager.WhenCampaignIsKnown(() =>
        {
            if (!HasCheckpointed && Mission.OrNone() is { completed: true } && Mission == LastPlayed)
                Run(CheckpointAfterDelay());
        });
    }

    public void Checkpoint()
    {
        if (HasCheckpointed || Mission.OrNone() is not { } mission)
            return;
        mission.hasDoneCompleteCheckpoint = true;
        CheckpointAction.PerformSave(LocaliseUtil.TextOrTerm(checkpointName).Replace("%MissionNumber%", mission.missionSaveID));
    }

    IEnumerator CheckpointAfterDelay()
    {
        yield return Wait.RealSeconds(checkpointDelay);
        Checkpoint();
    }
}
