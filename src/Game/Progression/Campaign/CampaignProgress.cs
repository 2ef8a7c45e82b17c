using Tarnwick.Saving;

/// <summary>The campaign's missions: a chain in which each unlocks the next.</summary>
public sealed class CampaignProgress : Component
{
    static CampaignProgress? instance;

    /// <summary>Templates, so that their progress outlasts the scenes. In any order.</summary>
    public List<Mission> missions = [];

    /// <summary>How long the campaign has been played.</summary>
    public PlayTime? playTime;

    /// <summary>None where there is no campaign.</summary>
    public static CampaignProgress? Instance => instance = instance.OrNone() ?? Scenes.First<CampaignProgress>();

    /// <summary>The mission whose battle is open or being opened; none in the wave mode and in the menus.</summary>
    public Mission? LoadedMission =>
        Scenes.Find("Master") is null ? null : GetMissionWithScene(Scenes.Find("Level_")?.Name ?? LoadLevelManager.sceneToLoad);

    public Mission? FirstMission => Chain(missions.GetSafe(0), GetPreviousMission).LastOrDefault();
    public Mission? FinalMission => Chain(missions.GetSafe(0), GetNextMission).LastOrDefault();

    /// <summary>The mission to play next; none when the campaign is finished.</summary>
    public Mission? CurrentMission => LastCompletedMission.OrNone() is { } last ? GetNextMission(last) : FirstMission;

    public Mission? LastCompletedMission => GetNewestMission(mission => mission.completed || mission.skipped);
    public Mission? LastPlayedMission => GetNewestMission(mission => mission.played);

    public int Victories => missions.Living().Sum(mission => mission.victories);

    /// <summary>The first mission whose figures are stored, and not yet seen.</summary>
    public Mission? AwaitingEvaluation => Find(mission => mission.missionEvaluationFlag);

    /// <summary>The missions that the menus list, in their order.</summary>
    public List<Mission> MenuMissions =>
        [.. missions.Living().Where(mission => mission.showInMenu && mission.sceneName != "").OrderBy(mission => mission.missionOrder)];

    protected override void OnCreate() => instance = this;

    public Mission? GetNextMission(Mission mission) => mission.unlockedMissions.GetSafe(0);
    public Mission? GetPreviousMission(Mission mission) => Find(other => other.unlockedMissions.Contains(mission));
    public Mission? GetMissionWithScene(string sceneName) => Find(mission => mission.sceneName == sceneName);
    public Mission? GetMissionWithIndex(int index) => Find(mission => mission.missionIndex == index);

    public Mission? GetNewestMission(Predicate<Mission> test) => Search(FinalMission, GetPreviousMission, test);
    public Mission? GetOldestMission(Predicate<Mission> test) => Search(FirstMission, GetNextMission, test);

    /// <summary>Forgets all progress, for a new game.</summary>
    public void ResetData()
    {
        missions.Living().ForEach(mission => mission.ResetData());
        playTime.OrNone()?.secondsPlayed = 0;
    }

    public void RestartLastCompleted()
    {
        if (LastCompletedMission.OrNone() is { } mission)
            mission.Load(Transitions.defaultTransition);
        else
            Log.Error("Last completed mission is null. Cannot load mission.");
    }

    Mission? Find(Predicate<Mission> test) => missions.Find(mission => mission.Alive() && test(mission));

    /// <summary>No more steps than there are missions, so that a circle in the data holds nobody for ever.</summary>
    IEnumerable<Mission> Chain(Mission? mission, Func<Mission, Mission?> step)
    {
        for (var steps = 0; mission.Alive() && steps <= missions.Count; steps++, mission = step(mission))
            yield return mission;
    }

    Mission? Search(Mission? start, Func<Mission, Mission?> step, Predicate<Mission> test)
    {
        foreach (var (steps, mission) in Chain(start, step).Index())
        {
            if (test(mission))
                return mission;
            if (steps > 0 && mission == start)
            {
                Log.Error("Mission completion loop, you dingus");
                return mission;
            }
        }
        return null;
    }
}
