/// <summary>A fork in a scene's script that asks how the campaign stands with one mission.</summary>
public abstract class MissionCheck : Component
{
    /// <summary>The mission that is asked about.</summary>
    public Mission? missionToEvaluate;

    /// <summary>Runs for yes.</summary>
    public readonly EventList onPassed = new();

    /// <summary>Runs for no.</summary>
    public readonly EventList onFailed = new();

    /// <summary>It asks as soon as it is created, not only when a list calls it.</summary>
    public bool checkOnAwake;

    public void DoCheck()
    {
        if (!missionToEvaluate.Alive() || Passes(missionToEvaluate, CampaignProgress.Instance.OrNone()) is not { } passes)
            return;
        if (passes)
            OnPassed();
        else
            OnFailed();
    }

    public void OnPassed() => onPassed.Raise();
    public void OnFailed() => onFailed.Raise();

    /// <summary>The answer; none when there is none.</summary>
    protected abstract bool? Passes(Mission asked, CampaignProgress? campaign);

    protected override void OnCreate()
    {
        if (checkOnAwake)
            DoCheck();
    }
}

/// <summary>Asks one thing, and only in a mission's battle.</summary>
public sealed class MissionDependantTrigger : MissionCheck
{
    public enum EvaluationEnum { CurrentIsThis, CurrentNotThis, MissionIsComplete }

    /// <summary>What it asks; current is the mission that is being played.</summary>
    public EvaluationEnum checkParameter;

    protected override bool? Passes(Mission asked, CampaignProgress? campaign) =>
        campaign.OrNone()?.LoadedMission.OrNone() is not { } loaded ? null : checkParameter switch
        {
            EvaluationEnum.CurrentIsThis => loaded.missionIndex == asked.missionIndex,
            EvaluationEnum.CurrentNotThis => loaded.missionIndex != asked.missionIndex,
            _ => asked.completed,
        };
}

/// <summary>Asks several things, also in the menus: current is the next mission to play, or else the last one played.</summary>
public sealed class MissionDependantTriggerV2 : MissionCheck
{
    [Flags]
    public enum EvaluationEnum
    {
        CurrentIsThis = 1, CurrentNotThis = 2, MissionIsComplete = 4, MissionNotComplete = 8, MissionStarted = 16,
        FirstTimeLoaded = 32,
    }

    /// <summary>All of these must hold.</summary>
    public EvaluationEnum requirements;

    /// <summary>None of these may hold.</summary>
    public EvaluationEnum failConditions;

    protected override bool? Passes(Mission asked, CampaignProgress? campaign)
    {
        if (!campaign.Alive() || (campaign.CurrentMission.OrNone() ?? campaign.LastPlayedMission).OrNone() is not { } current)
            return false;
        var facts = (current.missionIndex == asked.missionIndex ? EvaluationEnum.CurrentIsThis : EvaluationEnum.CurrentNotThis)
            | (asked.completed ? EvaluationEnum.MissionIsComplete : EvaluationEnum.MissionNotComplete)
            | (asked.played ? EvaluationEnum.MissionStarted : 0)
            | (asked.TimesMissionLoaded == 1 ? EvaluationEnum.FirstTimeLoaded : 0);
        // A mission that was never loaded is new enough to pass, and not yet a reason to fail.
        var granted = facts | (asked.TimesMissionLoaded < 1 ? EvaluationEnum.FirstTimeLoaded : 0);
        return (facts & failConditions) == 0 && granted.HasFlag(requirements);
    }
}
