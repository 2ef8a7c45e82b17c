using Brisko.Widget;
using ZORV_HORDE.Data.ShopDataModels;
using static HubRun;
using static Menus;

public sealed class ChallengeScreenTests : IDisposable
{
    readonly HubRun hub = new(xp: 1000);

    static UserChallenges All => Player.userChallengesData.challenges;

    public void Dispose() => hub.Dispose();

    [Theory]
    [InlineData("Daily", 150, 0.2f, "TIME REMAINING: 11:59:")]
    [InlineData("Weekly", 450, 0.25f, "TIME REMAINING: 04:11:59:")]
    public void A_claim_pays_the_first_step_and_is_kept(string tab, int mutagen, float share, string time)
    {
        Complete((tab == "Daily" ? All.userDailyEvents : All.userWeeklyEvents)[1]);
        Open(tab);
        hub.Choose("Claim");
        Assert.Equal((mutagen, WidgetName.CHALLENGES), (Mutagen, TopScreen));
        hub.Escape();
        Assert.True(Handler.HUDView!.playerName!.Active);

        hub.Restart();
        Open(tab);
        Assert.Equal(share, Scenes.First<TimedChallengesView>()!.progressBar.Fill);
        Assert.Equal(0, Scenes.All<GoalItem>().FindLastIndex(goal => goal.Achieved!.Active));
        Assert.DoesNotContain(Scenes.All<QuestTile>(), tile => tile.claimButton.Interactable);
        Assert.Single((tab == "Daily" ? All.userDailyRewards : All.userWeeklyRewards), step => step.acheived);
        Assert.True(Shows(time));
    }

    [Fact]
    public void A_failed_grant_says_why_and_loses_nothing()
    {
        Complete(All.userDailyEvents[0]);
        Open("Daily");
        hub.Line.RefuseOnce("GrantItemToUser");
        hub.Choose("Claim");
        Assert.True(Shows("No connection."));
        hub.Escape();
        hub.Choose("Claim");
        Assert.Equal(150, Mutagen);
    }

    [Fact]
    public void A_claim_that_midnight_overtakes_is_paid_and_brings_the_new_day_untouched()
    {
        var yesterday = All.userDailyEvents.ConvertAll(task => task.id);
        Complete(All.userDailyEvents[0]);
        Open("Daily");
        hub.Run.Choose("Claim", seconds: 0);
        hub.Pass(TimeSpan.FromHours(13));
        ChallengeEventManager.LogChallengeEvent("Login", "1");
        hub.Settle();
        Assert.Equal((150, WidgetName.CHALLENGES), (Mutagen, TopScreen));
        Assert.True(Shows("TIME REMAINING: 22:59:"));

        hub.Restart();
        Assert.DoesNotContain(All.userDailyEvents, task => task.rewardClaimed || yesterday.Contains(task.id));
        Assert.DoesNotContain(All.userDailyRewards, step => step.acheived);
    }

    [Fact]
    public void Whoever_comes_back_after_midnight_finds_the_new_days_tasks_and_still_hears_what_was_completed_before()
    {
        ChallengeEventManager.LogChallengeEvent("WaveNumber", "5");
        hub.Settle();
        hub.Restart();
        var yesterday = All.userDailyEvents.ConvertAll(task => task.id);
        hub.Pass(TimeSpan.FromDays(1));
        hub.Run.Open(LoadLevel.MenuScene);
        hub.Settle();
        Assert.DoesNotContain(All.userDailyEvents, task => yesterday.Contains(task.id));
        Assert.Null(TopScreen);
        Open("Campaign");
        Assert.True(Shows("You have completed \"Face wave number 5\""));
    }

    [Fact]
    public void A_completion_is_announced_however_often_the_game_is_started_before_its_tab_is_opened()
    {
        ChallengeEventManager.LogChallengeEvent("WaveNumber", "5");
        hub.Settle();
        hub.Restart();
        hub.Restart();
        Open("Campaign");
        Assert.True(Shows("You have completed \"Face wave number 5\""));
    }

    [Fact]
    public void No_challenges_give_an_empty_bar_and_spare_tiles_are_hidden()
    {
        All.userDailyEvents.Clear();
        All.userCampaignEvents.RemoveAt(4);
        All.userCampaignEvents[0].tier = 9;
        Open("Daily");
        Assert.Equal(0, Scenes.First<DailyChallengesView>()!.progressBar.Fill);
        hub.Choose("Tabs/Campaign");
        Assert.Equal(4, Scenes.All<CampaignTile>().Count);
        Assert.Same(ItemPictures.Icon(Catalog.Find("BossChestLegendary")!), Scenes.First<CampaignTile>()!.reward1.Sprite);
    }

    [Fact]
    public void Completed_campaign_challenges_are_paid_at_once_and_announced_once_page_by_page()
    {
        ChallengeEventManager.LogChallengeEvent("WaveNumber", "5");
        ChallengeEventManager.LogChallengeEvent("KillEnemy", "50");
        hub.Settle();
        Assert.Equal(150, Mutagen);

        Open("Campaign");
        Assert.True(Shows("(1/2)") && Shows("You have completed \"Face wave number 5\"") && Shows("Already paid") && Shows("Close all"));
        hub.Choose("Ways/Collect");
        Assert.True(Shows("(2/2)") && Shows("You have completed \"Kill humans: 50\""));
        hub.Choose("Ways/Collect");
        hub.Choose("Tabs/Daily");
        hub.Choose("Tabs/Campaign");
        Assert.Equal(WidgetName.CHALLENGES, TopScreen);

        hub.Restart();
        Open("Campaign");
        Assert.Equal(WidgetName.CHALLENGES, TopScreen);
    }

    [Theory]
    [InlineData(0, "WaveNumber")]
    [InlineData(3, "GatherBiomass")]
    public void A_campaign_challenge_pays_and_announces_what_its_tile_promised(int place, string deed)
    {
        for (var completion = 0; completion < 4; completion++)
        {
            Open("Campaign");
            var promise = Scenes.All<CampaignTile>()[place].reward.Text;
            var before = Owned();
            hub.Escape();
            ChallengeEventManager.LogChallengeEvent(deed, $"{All.userCampaignEvents[place].condition}");
            hub.Settle();
            Assert.EndsWith("\n" + Assert.Single(Owned().Except(before)).Name, promise);
            Open("Campaign");
            Assert.Equal(promise, Scenes.First<ChallengeRewardView>()!.reward.Text);
            hub.Choose("Ways/Collect");
            hub.Escape();
        }

        static List<(string Name, int? Count)> Owned() =>
            Player.userInventory.data.inventory!.Inventory.ConvertAll(item => (item.DisplayName, item.RemainingUses));
    }

    [Fact]
    public void The_popup_of_reward_steps_grants_each_as_often_as_it_says()
    {
        Popups.Open<ChallengeRewardView>(WidgetName.CHALLENGESREWARDS, popup => popup.UpdateView(
            [new Reward { reward = ["MutagenBoosterCommon"], quantity = 3, points = "10", description = "A feast" }]));
        hub.Settle();
        Player.UserWallet.UpdateVirtualCurrency();
        Assert.True(Shows("You have earned 10 points") && Shows("Your reward is A feast") && !Shows("Close all"));
        hub.Choose("Ways/Collect");
        Assert.Equal((350, null), (Mutagen, TopScreen));
    }

    [Theory]
    [InlineData("Ways/Leaderboard")]
    [InlineData("Challenges/Open", "Tabs/Leaderboard")]
    public void The_leaderboard_reads_once_for_each_opening_and_tries_again_after_a_failure(params string[] way)
    {
        hub.Line.RefuseOnce("GetLeaderboard");
        Array.ForEach(way, hub.Choose);
        Assert.True(Shows("Unable to retrieve data from server"));
        hub.Escape();
        Assert.Null(TopScreen);

        Player.UpdatePlayerWavesStats(7);
        Array.ForEach(way, hub.Choose);
        var board = Scenes.First<LeaderboardView>()!;
        Assert.Equal(("1", Player.USER_NAME, "7"), (board.playerRank.Text, board.playerName.Text, board.playerWaves.Text));
        Assert.Equal((2, 1), (hub.Line.Asked.Count(request => request == "GetLeaderboard"), Widgets.TotalCount));
    }

    static void Complete(Challenge task) => task.progress = task.condition;

    void Open(string tab)
    {
        hub.Choose("Challenges/Open");
        hub.Choose("Tabs/" + tab);
    }
}
