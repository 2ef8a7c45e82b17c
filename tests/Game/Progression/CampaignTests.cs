using Tarnwick.Saving;

public sealed class CampaignTests : IDisposable
{
    readonly TestRun run = new();
    readonly CampaignProgress campaign = new SceneObject("Campaign").Add<CampaignProgress>();
    readonly Mission first = Make("First"), second = Make("Second"), last = Make("Last");

    public CampaignTests()
    {
        (first.unlockedMissions, second.unlockedMissions) = ([second], [last]);
        campaign.missions = [second, last, first];
    }

    public void Dispose() => run.Dispose();

    static Mission Make(string name)
    {
        var mission = new SceneObject(name).Add<Mission>();
        mission.sceneName = "Level_" + name;
        return mission;
    }

    [Fact]
    public void The_chain_is_followed_whatever_the_order_of_the_list_and_a_skipped_mission_counts_as_done()
    {
        Assert.Equal((first, last, first), (campaign.FirstMission, campaign.FinalMission, campaign.CurrentMission));
        first.skipped = true;
        Assert.Equal(second, campaign.CurrentMission);
        last.completed = true;
        Assert.Null(campaign.CurrentMission);

        campaign.ResetData();

        Assert.Equal(first, campaign.CurrentMission);
    }

    [Fact]
    public void A_chain_that_bites_its_tail_is_told_of_and_holds_nobody()
    {
        last.unlockedMissions = [first];

        Assert.NotNull(campaign.LastPlayedMission);

        Assert.Equal(["Mission completion loop, you dingus"], run.TakeErrors());
    }

    [Fact]
    public void No_mission_is_loaded_in_a_menu_even_when_one_is_about_to_be()
    {
        LoadLevelManager.sceneToLoad = second.sceneName;

        Assert.Null(campaign.LoadedMission);
    }

    [Theory]
    [InlineData(20, 0, 0, 0, 100)]
    [InlineData(14, 7, 2, 3, 340)]
    [InlineData(45, 0, 0, 12, -200)]
    public void A_run_earns_by_its_turns_kills_optional_goals_and_losses(int turns, int kills, int goals, int losses, int earned)
    {
        (first.maxKillUnits, first.optionalObjectiveValue) = (5, 50);
        var stats = new MissionStatsData
        {
            turnsTaken = turns, unitsKilled = kills, optionalObjectivesComplete = goals, unitsLost = losses,
        };

        stats.SetMutagenScore(first);
        stats.ResetStats();

        Assert.Equal(earned, stats.totalMutagen);
    }

    [Fact]
    public void The_clock_still_runs_after_a_week_of_play()
    {
        var timer = new SceneObject("Timer").Add<PlayTimer>();
        timer.playTime = timer.Object.Add<PlayTime>();
        timer.playTime.secondsPlayed = 7 * 24 * 3600;

        run.Seconds(61);

        Assert.Equal((7, 1), (timer.playTime.DaysPlayed, timer.playTime.HourMinutesPlayed));
    }
}
