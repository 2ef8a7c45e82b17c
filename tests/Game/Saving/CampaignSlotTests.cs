using System.Text.RegularExpressions;
using Tarnwick;
using Tarnwick.Saving;
using static Campaign;
using static Menus;
using static Script;

/// <summary>What the campaign saves by itself, what that may replace, and where its player goes on.</summary>
public sealed class CampaignSlotTests
{
    static List<string> OwnSaves =>
        [.. SaveManager.GetSlotNamesByAge().Where(SaveManager.IsCampaignSlot).Select(slot => SaveManager.GetSlotInfo(slot).saveName)];

    [Fact]
    public void A_mission_that_was_left_waits_on_the_board_and_among_the_saves_when_it_is_begun_anew()
    {
        using var run = Raid.Begin(OutpostScene);
        SkipTo(OutpostScene);
        run.EndTurn();
        run.EndTurn();
        Leave(run);
        Assert.True(Shows("Under way"));
        run.Choose(OutpostScene);
        Assert.True(Shows("The Outpost, turn 3"));
        run.Choose("Details/Anew");
        run.Reach("MutagenMenu");
        run.Choose("Panel/Deploy");
        run.ReachBattle();
        run.EndTurn();
        Assert.Equal(["The Outpost, turn 2", "The Outpost, turn 3"], OwnSaves);

        Leave(run);
        run.Choose(OutpostScene);
        run.Choose("Details/Deploy");
        run.ReachBattle();
        run.EndTurn();
        Assert.Equal(["The Outpost, turn 3", "The Outpost, turn 3"], OwnSaves);
    }

    [Fact]
    public void A_mission_is_no_longer_under_way_once_its_save_is_deleted()
    {
        using var run = Raid.Begin(OutpostScene);
        SkipTo(OutpostScene);
        run.EndTurn();
        Leave(run);
        Assert.True(Shows("Under way"));
        run.Choose("Ways/Load");
        run.Choose($"Rows/{SaveManager.GetSlotNames()[0]}");
        run.Choose("Panel/Delete");
        run.Choose("DeleteQuestion/Panel/Answers/Yes");
        Assert.False(Shows("Under way"));
    }

    [Fact]
    public void Whoever_begins_a_mission_anew_from_within_it_has_agreed_to_lose_the_old_one()
    {
        using var run = Raid.Begin(OutpostScene);
        run.EndTurn();
        run.EndTurn();
        var first = TurnManager.Instance;
        Pause(run, "Restart");
        run.Choose("Restarting/Panel/Answers/Yes");
        run.Until(() => !first.Alive());
        run.ReachBattle();
        run.EndTurn();
        Assert.Equal(["The Outpost, turn 2"], OwnSaves);
    }

    [Theory]
    [InlineData(GameState.Victory)]
    [InlineData(GameState.Loss)]
    public void A_mission_that_is_over_leaves_no_save_of_its_last_turn_and_Continue_leads_to_the_board(GameState outcome)
    {
        var run = Raid.Begin(OutpostScene);
        SkipTo(OutpostScene);
        run.EndTurn();
        Assert.Equal(["The Outpost, turn 2"], OwnSaves);
        GameStateManager.Instance.End(outcome);
        run.Frames(2);
        Assert.Equal(["The valley"], OwnSaves);
        var folder = UserFolder.Path;
        run.Kill();

        using var again = new TestRun("MainMenu", userFolder: folder);
        Continue(again);
        Assert.Equal((true, outcome == GameState.Victory), (IsIn("CampaignMenu"), Of(OutpostScene).completed));
    }

    [Fact]
    public void A_victory_that_the_disk_has_refused_is_saved_with_its_result_once_there_is_room()
    {
        using var run = Raid.Begin(OutpostScene);
        SkipTo(OutpostScene);
        run.EndTurn();
        using (new FullDisk())
            Make<GameOverAction>().DoAction();
        run.TakeErrors();
        run.Seconds(4);
        run.Choose("Ways/Leave");
        run.Reach("CampaignMenu");
        run.Seconds(2);
        Assert.True(Shows("Mission won"));
        Assert.Equal(["The valley"], OwnSaves);
    }

    [Theory]
    [InlineData("Skip")]
    [InlineData("Yes")]
    public void Continue_never_leads_from_a_new_campaign_back_to_the_one_before_and_its_clock_begins_at_nothing(string answer)
    {
        var run = Raid.Begin(OutpostScene);
        Templates.Get("campaign/PlayTime")!.Get<PlayTime>()!.secondsPlayed = 5 * 3600;
        run.EndTurn();
        run.Open("MainMenu");
        run.Seconds(1);
        run.Choose("Ways/New");
        run.Choose($"NewGame/Panel/Answers/{answer}", seconds: 0);
        var folder = UserFolder.Path;
        run.Kill();

        using var again = new TestRun("MainMenu", userFolder: folder);
        Continue(again);
        Assert.Equal((true, false), (IsIn("CampaignMenu"), Shows("Under way")));
        again.Choose("Ways/Leave");
        again.Reach("MainMenu");
        Assert.Equal("  0h  0m", SaveManager.GetSlotInfo(SaveManager.MostRecentCampaignSlot).gameTime);
    }

    /// <summary>Between the end of a scene that is skipped and what it leads to, nobody acts.</summary>
    [Theory]
    [InlineData("Level_0_Training")]
    [InlineData("Level_Cableway")]
    public void A_mission_whose_opening_is_skipped_is_saved_only_once_it_has_its_goals(string level)
    {
        using var run = new TestRun();
        run.Open(level, watches: true);
        run.Until(() => Cutscene.current.OrNone()?.Below<ClipPlayer>().OrNone() is { IsPlaying: true }, seconds: 20);
        Cutscene.current!.SkipStart();
        run.Until(() => SaveManager.IsSavingAllowed, seconds: 20);
        Assert.Contains(Objective.objectives, goal => goal.CurrentStatus == ObjectiveStatus.Revealed);
    }

    [Fact]
    public void A_victory_keeps_its_figures_and_no_checkpoint_takes_it_back_when_the_mission_is_played_again()
    {
        using var run = Raid.Begin(OutpostScene);
        SkipTo(OutpostScene);
        CheckpointAction.PerformSave("Hall");
        Assert.NotEmpty(SaveManager.MostRecentCheckpointSlot);
        (Raid.Mission.recentMissionStats.unitsKilled, TurnManager.Instance.turnsPassed) = (2, 4);
        var first = TurnManager.Instance;
        Make<GameOverAction>().DoAction();
        run.Seconds(4);
        run.Choose("Panel/Restart");
        run.Until(() => !first.Alive());
        run.ReachBattle();
        Assert.Equal(("", 0), (SaveManager.MostRecentCheckpointSlot, Raid.Mission.recentMissionStats.unitsKilled));

        Leave(run);
        var result = Scenes.First<DisplayMissionEvaluation>()!;
        Assert.Equal(("5", "2/3", $"{Of(OutpostScene).recentMissionStats.totalMutagen}"),
            (result.turnsTaken!.Text, result.unitsKilled!.Text, result.finalMutagen!.Text));
    }

    [Fact]
    public void The_last_checkpoint_is_the_newest_that_has_led_to_where_the_mission_stands()
    {
        const string archive = "Level_Archive";
        using var run = Raid.Begin(archive);
        run.Save("entrance");
        var stacks = Pass("Stacks");
        run.Save("stacks");
        var gate = Pass("Leave");
        const string copy = "-copy";
        File.Copy(SaveManager.GetSlotPath(stacks), SaveManager.GetSlotPath(copy));
        Assert.Equal(["", "", stacks, stacks, stacks, gate], ((string[])["", "entrance", "stacks", stacks, copy, gate]).Select(LastAfter));

        LastAfter("entrance");
        run.Save("elsewhere");
        LastAfter("stacks");
        var gateAgain = Pass("Leave");
        run.Save("gate");
        SaveManager.DeleteSlot(gateAgain);
        Assert.Equal(["", stacks], ((string[])["elsewhere", "gate"]).Select(LastAfter));

        string Pass(string goal)
        {
            var passed = Saves.Checkpoints;
            Named<CheckpointAction>(goal).DoAction();
            run.Until(() => Saves.Checkpoints.Count > passed.Count);
            return Assert.Single(Saves.Checkpoints.Except(passed));
        }

        string LastAfter(string slot)
        {
            run.Open(archive, slot);
            return SaveManager.MostRecentCheckpointSlot;
        }
    }

    [Fact]
    public void However_often_a_mission_is_lost_from_its_checkpoint_one_save_opens_the_board()
    {
        using var run = Raid.Begin(OutpostScene);
        Progress.ResetData();
        SkipTo(OutpostScene);
        CheckpointAction.PerformSave("Hall");
        for (var defeats = 0; defeats < 3; defeats++)
        {
            run.EndTurn();
            GameStateManager.Instance.End(GameState.Loss);
            run.UntilBack(() => OwnSaves is ["The valley"]);
            run.Open(OutpostScene, SaveManager.MostRecentCheckpointSlot);
        }
    }

    [Fact]
    public void The_save_of_a_board_that_is_another_one_stays()
    {
        using var run = Board(Progress.ResetData);
        var (outpost, mutation) = (Of(OutpostScene), Templates.Find("campaign/Tree/Blur")!.Get<Game.Mutagen.MutagenUpgradeSlot>()!);
        outpost.Win();
        mutation.active = true;
        HashSet<string> boards = [SaveAnew()];
        Assert.Contains(SaveAnew(), boards);
        foreach (var change in (Action[])[() => mutation.active = false, () => outpost.recentMissionStats.totalMutagen--,
            () => outpost.victories++, Begin, () => Progress.FirstMission!.skipped = false])
        {
            change();
            Assert.True(boards.Add(SaveAnew()));
        }

        static void Begin()
        {
            Progress.ResetData();
            Progress.FirstMission!.skipped = true;
        }
    }

    [Theory]
    [InlineData(3, 30, true)]
    [InlineData(30, 3, false)]
    [InlineData(3, 3, false)]
    public void Of_two_victories_the_better_one_counts_and_the_result_says_when_it_was_the_first(int turns, int turnsAgain, bool isToldOfFirst)
    {
        using var run = Raid.Begin(OutpostScene);
        SkipTo(OutpostScene);
        var first = TurnManager.Instance;
        Win(turns);
        run.Choose("Panel/Restart");
        run.Until(() => !first.Alive());
        run.ReachBattle();
        Win(turnsAgain);
        run.Choose("Ways/Leave");
        run.Reach("CampaignMenu");
        run.Seconds(1);

        var (mission, genes) = (Of(OutpostScene), Singleton.GetSingletonOfType<Game.Mutagen.MutagenManager>()!);
        Assert.Equal(new MissionStatsData { turnsTaken = 3 }.TotalMutagenReward(mission), genes.AvailableMutagen);
        Assert.Equal($"{turnsAgain}", Scenes.First<DisplayMissionEvaluation>()!.turnsTaken!.Text);
        Assert.Equal(isToldOfFirst, Shows($"its {genes.AvailableMutagen} genes count"));
        run.Choose("Evaluation/Panel/Continue");
        run.Choose(OutpostScene);
        Assert.Equal("3", Scenes.First<DisplayMissionStats>()!.turnsTaken!.Text);

        void Win(int turns)
        {
            TurnManager.Instance.turnsPassed = turns - 1;
            Make<GameOverAction>().DoAction();
            run.Seconds(4);
        }
    }

    [Fact]
    public void A_mission_that_is_won_begun_anew_and_left_waits_on_the_board_until_a_later_one_is_won()
    {
        using var run = Raid.Begin(OutpostScene);
        SkipTo(OutpostScene);
        var mission = Of(OutpostScene);
        (mission.completed, mission.victories) = (true, 1);
        run.EndTurn();
        Leave(run);
        Assert.False(Shows("Under way"));
        run.Choose(OutpostScene);
        run.Choose("Stats/GoOn");
        run.ReachBattle();
        Assert.Equal(1, TurnManager.Instance.turnsPassed);

        CampaignProgress.Instance!.GetNextMission(mission)!.completed = true;
        run.EndTurn();
        Leave(run);
        run.Choose(OutpostScene);
        Assert.False(Shows("Go on"));
    }

    /// <summary>An upgrade works at once, and keeps nobody busy.</summary>
    [Fact]
    public void What_was_only_bought_in_a_battle_that_goes_on_is_kept_when_it_is_left()
    {
        using var run = Raid.Begin(OutpostScene);
        SkipTo(OutpostScene);
        BiomassManager.Instance.globalBiomass.Value = 100;
        run.EndTurn();
        Leave(run);
        GoOn();
        Scenes.Object("Disruptor")!.Get<UIInfo>()!.Select();
        run.Seconds(1);
        HUD.Instance!.AllBelow<BiomassUpgradeButton>().First(offer => offer.Button.IsUsable).OnSubmit();
        var left = BiomassManager.Instance.globalBiomass.Value;
        Assert.InRange(left, 0, 99);

        Leave(run);
        GoOn();
        Assert.Equal(left, BiomassManager.Instance.globalBiomass.Value);

        void GoOn()
        {
            run.Choose(OutpostScene);
            run.Choose("Details/Deploy");
            run.ReachBattle();
        }
    }

    [Fact]
    public void In_an_older_save_no_mission_is_under_way_that_is_locked_there()
    {
        using var run = Raid.Begin("Level_Cableway");
        SkipTo(OutpostScene);
        Of(OutpostScene).Win();
        run.EndTurn();
        Leave(run);
        Assert.True(Shows("Under way"));

        Of(OutpostScene).completed = false;
        run.Open("CampaignMenu");
        run.Seconds(1);
        Assert.False(Shows("Under way"));
    }

    [Fact]
    public void Campaigns_that_were_only_begun_dont_fill_the_list()
    {
        using var run = Board();
        for (var i = 0; i < 9; i++)
        {
            Progress.ResetData();
            SaveAnew();
        }
        Assert.Equal(SaveManager.autosaveLimit, OwnSaves.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_deletes_the_only_save_of_the_valley_in_which_he_stands_is_told(bool hasOther)
    {
        using var run = Board(Progress.ResetData);
        Of(OutpostScene).Win();
        run.Save();
        if (hasOther)
            run.Save("other");
        run.Choose("Ways/Load");
        run.Choose($"Rows/{Saves.Slot}");
        run.Choose("Panel/Delete");
        Assert.Equal(!hasOther, Shows("No other holds how far you have come"));
    }

    /// <summary>Each load of the player's own save, and each checkpoint after a defeat, begins another one.</summary>
    [Fact]
    public void Of_the_games_own_saves_the_old_ones_go_that_a_newer_one_holds()
    {
        using var run = Raid.Begin(OutpostScene);
        var (mission, mutation) = (Of(OutpostScene), Templates.Find("campaign/Tree/Blur")!.Get<Game.Mutagen.MutagenUpgradeSlot>()!);
        SaveManager.GetSlotNames().ForEach(SaveManager.DeleteSlot);
        Progress.ResetData();
        TurnManager.Instance.turnsPassed = 7;
        var farthest = SaveAnew();
        TurnManager.Instance.turnsPassed = 2;
        mutation.active = true;
        var learnt = SaveAnew();
        mutation.active = false;
        for (var i = 0; i < 9; i++)
            SaveAnew();
        Assert.Equal(2 + SaveManager.autosaveLimit, OwnSaves.Count);
        Assert.True(SaveManager.DoesSlotExist(farthest) && SaveManager.DoesSlotExist(learnt));

        mission.Win();
        SaveAnew();
        Assert.Equal((false, true), (SaveManager.DoesSlotExist(farthest), SaveManager.DoesSlotExist(learnt)));
        Progress.ResetData();
        for (var i = 0; i < 9; i++)
            SaveAnew();
        Assert.Equal(2 + SaveManager.autosaveLimit, OwnSaves.Count);
    }

    [Fact]
    public void The_games_own_save_of_a_better_result_stays_until_a_newer_one_has_it()
    {
        using var run = Board(Progress.ResetData);
        var (outpost, barracks) = (Of(OutpostScene), Of("Level_1_Mission01"));
        outpost.Win();
        barracks.Win();
        var older = SaveAnew();
        var (path, gains) = (SaveManager.GetSlotPath(older), SaveManager.GetSlotInfo(older).gains);
        File.WriteAllText(path, File.ReadAllText(path).Replace(gains, Regex.Replace(gains, ":[^ ]*", "")));
        var better = SaveAnew();
        barracks.victories = 2;
        for (var i = 0; i < SaveManager.autosaveLimit; i++)
        {
            outpost.recentMissionStats.totalMutagen--;
            SaveAnew();
        }
        Assert.Equal((true, true), AreThere());

        outpost.recentMissionStats.totalMutagen += SaveManager.autosaveLimit;
        SaveAnew();
        Assert.Equal((true, false), AreThere());

        (bool, bool) AreThere() => (SaveManager.DoesSlotExist(older), SaveManager.DoesSlotExist(better));
    }

    [Fact]
    public void Who_wins_a_mission_again_and_again_and_ever_worse_finds_no_more_of_the_games_own_saves()
    {
        using var run = Raid.Begin(OutpostScene);
        SkipTo(OutpostScene);
        for (var victories = 1; victories <= 2 * SaveManager.autosaveLimit; victories++)
        {
            var battle = TurnManager.Instance;
            battle.turnsPassed = victories;
            Make<GameOverAction>().DoAction();
            run.Seconds(4);
            SaveManager.ownSlot = "";
            run.Choose("Panel/Restart");
            run.Until(() => !battle.Alive());
            run.ReachBattle();
        }
        Assert.InRange(OwnSaves.Count, 1, SaveManager.autosaveLimit);
    }

    [Fact]
    public void Whatever_was_won_the_longest_name_fits_into_the_head_of_a_save()
    {
        using var run = Raid.Begin(OutpostScene);
        Progress.ResetData();
        foreach (var mission in Progress.missions)
        {
            mission.Win();
            mission.victories = 12;
        }
        Singleton.GetSingletonOfType<Game.Mutagen.MutagenManager>()!.slots.ForEach(slot => slot!.active = true);
        TurnManager.Instance.turnsPassed = 99;
        var name = new string('W', Templates.Get("screens/saving/Naming")!.Below<InputField>(inactive: true)!.Limit);
        run.Save(name);
        Assert.Equal(name, SaveManager.GetSlotInfo(name).saveName);
    }

    static string SaveAnew()
    {
        SaveManager.ownSlot = "";
        return SaveManager.SaveCampaign().Result!;
    }

    static void Pause(TestRun run, string way)
    {
        run.UntilOrdersAreTaken();
        run.Seconds(2);
        run.Press(Key.Escape);
        run.Seconds(1);
        run.Choose($"Panel/{way}");
    }

    static void Leave(TestRun run)
    {
        Pause(run, "Leave");
        run.Choose("Leaving/Panel/Answers/Yes");
        run.Reach("CampaignMenu");
        run.Seconds(1);
    }

    static void Continue(TestRun run)
    {
        run.Seconds(1);
        run.Choose("Ways/Continue");
        run.UntilBack(() => !IsIn("MainMenu") && !IsIn("Loading") && !Transitions.IsTransitioning);
        run.Seconds(1);
    }
}
