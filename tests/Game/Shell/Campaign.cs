/// <summary>A player in the campaign, wherever the outpost stands in its chain.</summary>
static class Campaign
{
    public const string OutpostScene = "Level_Outpost";

    /// <summary>The template, which is there in every scene.</summary>
    public static CampaignProgress Progress => Templates.Get("campaign/Campaign")!.Get<CampaignProgress>()!;

    public static Mission Of(string scene) => Progress.GetMissionWithScene(scene)!;

    public static void SkipTo(string scene) => Progress.GetPreviousMission(Of(scene)).OrNone()?.skipped = true;

    /// <summary>The board, with the outpost next unless the test prepares something else.</summary>
    public static TestRun Board(Action? prepare = null, string scene = "CampaignMenu")
    {
        var run = new TestRun();
        SkipTo(OutpostScene);
        prepare?.Invoke();
        Scenes.WhenLoaded.Add(_ => CampaignProgress.Instance.OrNone()?.missions = Progress.missions);
        run.Open(scene);
        run.Frames(3);
        return run;
    }

    /// <summary>Replaces the missions with a chain of that many, all played on the outpost.</summary>
    public static List<Mission> Chain(params int[] indices)
    {
        Progress.missions.Clear();
        foreach (var (order, index) in indices.Index())
        {
            var mission = Templates.Get("campaign/missions/Outpost")!.Copy().Get<Mission>()!;
            mission.Object.Survive();
            (mission.missionIndex, mission.missionOrder, mission.unlockedMissions) = (index, order, []);
            Progress.missions.LastOrDefault().OrNone()?.unlockedMissions.Add(mission);
            Progress.missions.Add(mission);
        }
        return Progress.missions;
    }

    public static void Win(this Mission mission, int turns = 7, int kills = 0, int losses = 0, int optional = 0)
    {
        var stats = mission.recentMissionStats;
        (stats.turnsTaken, stats.unitsKilled, stats.unitsLost, stats.optionalObjectivesComplete) = (turns, kills, losses, optional);
        stats.SetMutagenScore(mission);
        mission.played = mission.completed = true;
    }
}
