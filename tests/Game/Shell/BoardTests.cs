using Tarnwick;
using Tarnwick.Saving;
using static Campaign;
using static Menus;

public class BoardTests
{
    static List<MissionButton> Markers => Scenes.First<MissionButtons>()!.missionButtons;
    static List<string> OpenPanels => [.. Scenes.All<MissionPanel>().Select(panel => panel.Name)];

    [Fact]
    public void Each_marker_opens_the_panel_of_its_state_and_a_second_click_or_one_beside_closes_it()
    {
        using var run = Board(() => Chain(1, 2, 3)[0].Win(turns: 9, kills: 7, losses: 2));
        // As after a slot has been read.
        Scenes.First<MissionButtons>()!.InitButtons();
        Assert.Equal([false, true, false], Markers.Select(marker => marker.ButtonVisuals!.pulse));
        foreach (var (marker, panel) in Markers.Zip(["Stats", "Details", "Locked"]))
        {
            run.Click(marker);
            Assert.Equal([panel], OpenPanels);
        }
        run.Seconds(0.5f);
        run.Click(Markers[2]);
        Assert.Empty(OpenPanels);

        run.Click(Markers[0]);
        var stats = Scenes.First<DisplayMissionStats>()!;
        Assert.Equal(["3/3", "-20", "-20", "80"], new[] { stats.unitsKilled, stats.deathPenalty, stats.parBonus, stats.missionScore }.Select(label => label!.Text));
        Assert.Equal(stats.negativeStatFont, stats.turnsTaken!.Colour);
        run.Click(new Vector2(10, 10));
        Assert.Empty(OpenPanels);
        Assert.True(Shows("Genes for mutations"));
    }

    [Fact]
    public void Keys_begin_at_the_mission_that_is_next_and_a_frame_shows_it()
    {
        using var run = Board(() => Chain(1, 2, 3)[0].Win());
        run.Press(Key.Down);
        run.Seconds(0.5f);
        Assert.Equal(Markers[1].Object, Interface.Selected);
        var frame = Scenes.First<ChosenFrame>()!.Get<Picture>()!;
        Assert.True(frame.enabled);
        Assert.InRange(Vector2.Distance(Hand.PlaceOf(Markers[1]), Hand.PlaceOf(frame)), 0, 5);

        run.Press(Key.Enter);
        run.Seconds(0.5f);
        run.Press(Key.Enter);
        run.Until(() => Transitions.IsTransitioning);
        run.Frames(2);
        Assert.False(frame.enabled, "It lies over the dark.");
    }

    /// <summary>The table stands in the world, under all that opens over it. A controller can't write, but takes the name that is proposed.</summary>
    [Fact]
    public void By_controller_the_board_is_saved_and_its_save_deleted()
    {
        using var run = Board();
        var grip = Grip.Of(Device.Controller, run);
        run.Press(Key.PadDown);
        Choose("Ways/Save");
        Choose("Rows/New");
        Choose("Naming/Panel/Answers/Yes");
        Choose($"Rows/{Assert.Single(SaveManager.GetSlotNames())}");
        Choose("SaveScreen/Panel/Delete");
        Choose("DeleteQuestion/Panel/Answers/Yes");
        Assert.Empty(SaveManager.GetSlotNames());

        void Choose(string path)
        {
            grip.Choose(Named(path));
            run.Seconds(0.6f);
        }
    }

    [Fact]
    public void The_won_training_has_words_in_place_of_figures()
    {
        using var run = Board(() => Of("Level_0_Training").Win());
        run.Click(Markers[0]);
        Assert.True(Shows("This was a lesson"));
        Assert.False(Shows("Turns taken"));
    }

    [Fact]
    public void The_next_missions_marker_shrinks_back_when_the_pointer_has_left_it()
    {
        using var run = Board(() => Chain(1));
        var looks = Markers[0].ButtonVisuals!;
        var body = looks.meshRend!.Transform;
        var atRest = body.LocalScale.X;

        looks.OnPointerEnter();
        run.Seconds(1);
        Assert.True(body.LocalScale.X > 1.15f * atRest);
        looks.OnPointerExit();
        run.Until(() => body.LocalScale.X < 1.1f * atRest, seconds: 3);
    }

    [Theory]
    [InlineData(true, "Deploy", "Loading")]
    [InlineData(false, "Mutate and deploy", "MutagenMenu")]
    public void A_mission_may_deploy_without_the_tree_and_the_button_says_so(bool deploysAtOnce, string words, string scene)
    {
        using var run = Board(() => Chain(1)[0].deploysAtOnce = deploysAtOnce);
        run.Click(Markers[0]);
        Assert.True(Shows(words));
        run.Choose("Details/Deploy", seconds: 0);
        run.Until(() => !IsIn("CampaignMenu"));
        Assert.True(IsIn(scene));
    }

    [Theory]
    [InlineData(15, 12, "-140", "-100", "-120")]
    [InlineData(8, 0, "0", "0", "120")]
    public void A_win_is_evaluated_once(int turns, int losses, string pace, string penalty, string total)
    {
        using var run = Board(() =>
        {
            Of(OutpostScene).Win(turns, losses: losses, optional: 3);
            Of(OutpostScene).missionEvaluationFlag = true;
        });
        var panel = Scenes.First<DisplayMissionEvaluation>()!;
        Assert.Equal([pace, penalty, "3", "60", total], new[] { panel.turnsTakenMutagen, panel.unitsLostMutagen,
            panel.optionalObjectivesCompleted, panel.optionalObjectivesCompletedMutagen, panel.finalMutagen }.Select(label => label!.Text));
        Assert.Equal(losses == 0 ? panel.onParColour : panel.negativeColour, panel.turnsTaken!.Colour);
        run.Seconds(2);

        run.Open("CampaignMenu");
        run.Seconds(2);
        Assert.False(Scenes.First<DisplayMissionEvaluation>().Alive());
    }

    [Theory]
    [InlineData("Yes", "Level_0_Training")]
    [InlineData("Skip", "Level_1_Mission01")]
    public void Who_leaves_the_training_is_asked_first_and_can_play_it_again_unless_he_skips_it(string answer, string next)
    {
        using var run = new TestRun("Level_0_Training");
        run.ReachBattle();
        run.Press(Key.Escape);
        run.Seconds(1);
        run.Choose("Panel/Leave");
        run.Press(Key.Escape);
        run.Seconds(1);
        Assert.True(IsIn("Level_0_Training") && PauseMenu.IsPauseMenuActive && !Shows("Leave the mission?"));

        run.Choose("Panel/Leave");
        Assert.True(Shows("It is saved as it stands"));
        run.Choose($"Leaving/Panel/Answers/{answer}");
        run.Reach("CampaignMenu");
        run.Seconds(1);
        run.Choose(next);
        run.Choose("Details/Deploy");
        run.UntilBack(() => IsIn(next));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_leaves_the_board_finds_all_as_it_was_and_no_result_twice(bool byWindow)
    {
        var slot = () => Templates.Find("campaign/Tree/Blur")!.Get<Game.Mutagen.MutagenUpgradeSlot>()!;
        var run = Board(() =>
        {
            Of(OutpostScene).Win();
            Of(OutpostScene).missionEvaluationFlag = slot().active = true;
        });
        run.Choose("Evaluation/Panel/Continue");
        if (byWindow)
            Assert.True(run.CloseWindow());
        else
        {
            run.Choose("Ways/Leave");
            run.Reach("MainMenu");
        }
        var folder = UserFolder.Path;
        run.Dispose();

        using var again = new TestRun("MainMenu", userFolder: folder);
        again.Seconds(1);
        again.Choose("Ways/Continue");
        again.Reach("CampaignMenu");
        again.Seconds(1);
        Assert.True(Of(OutpostScene).completed && slot().active);
        Assert.False(Shows("Mission won"));
    }

    [Fact]
    public void A_victory_leads_to_the_next_mission_past_its_result_the_briefing_and_what_can_be_bought()
    {
        using var run = new TestRun(OutpostScene);
        run.ReachBattle();
        var next = Progress.GetNextMission(Of(OutpostScene))!;
        (Of(OutpostScene).recentMissionStats.unitsKilled, TurnManager.Instance.turnsPassed) = (6, 4);
        Script.Make<GameOverAction>().DoAction();
        run.Seconds(4);

        run.Choose("Ways/Next");
        run.Reach("CampaignMenu");
        run.Seconds(1);
        var result = Scenes.First<DisplayMissionEvaluation>()!;
        Assert.Equal(("5", "3/3"), (result.turnsTaken!.Text, result.unitsKilled!.Text));
        // With the keys, the first press is for the result.
        run.Press(Key.Down);
        run.Frames(3);
        run.Press(Key.Enter);
        run.Seconds(0.6f);
        Assert.Equal(["Details"], OpenPanels);
        Assert.True(Shows(next.CurrentBlurb) && Shows($"Par: {next.parTurns} turns"));
        Assert.True(Shows($"up to {new MissionStatsData().TurnsMutagen(next)}."), "Who wins at once earns something else.");
        run.Choose("Details/Deploy");
        run.Reach("MutagenMenu");
        run.Choose("Panel/Deploy");
        run.UntilBack(() => IsIn(next.sceneName));
    }

    [Fact]
    public void Each_mission_that_was_won_since_the_last_visit_is_evaluated()
    {
        using var run = Board(() => Chain(1, 2, 3).Take(2).ToList().ForEach(mission =>
        {
            mission.Win(turns: mission.missionIndex);
            mission.missionEvaluationFlag = true;
        }));
        var seen = new List<string>();
        while (Scenes.First<DisplayMissionEvaluation>().OrNone() is { } result)
        {
            seen.Add(result.turnsTaken!.Text);
            run.Choose("Evaluation/Panel/Continue");
        }
        Assert.Equal(["1", "2"], seen);
    }

    [Fact]
    public void A_training_that_is_won_is_not_evaluated()
    {
        using var run = Board(() =>
        {
            var training = Chain(0, 1)[0];
            training.applyMissionScore = false;
            training.Win();
        });
        Assert.Equal([false, true], Markers.Select(marker => marker.IsCurrent));

        Progress.missions[0].missionEvaluationFlag = true;
        run.Open("CampaignMenu");
        run.Frames(3);
        Assert.False(Scenes.First<DisplayMissionEvaluation>().Alive());
    }

    [Theory]
    [InlineData("Yes", 13, "Level_0_Training")]
    [InlineData("Yes", 13, "Level_0_Training", true)]
    [InlineData("Skip", 1, "CampaignMenu")]
    public void A_new_game_forgets_the_old_one_and_opens_with_the_intro_once(string answer, int next, string afterIntro, bool isSkipped = false)
    {
        var slot = () => Templates.Find("campaign/Tree/Blur")!.Get<Game.Mutagen.MutagenUpgradeSlot>()!;
        using var run = Board(() => Progress.missions.ForEach(mission => mission.Win()), "MainMenu");
        Assert.True(slot().TryActivate());
        Assert.False(Shows("Continue"));
        run.Choose("Ways/New");
        run.Choose($"NewGame/Panel/Answers/{answer}");
        run.UntilBack(() => Shows("out of the ice"));
        // It was meant for the load.
        if (isSkipped)
            run.Press(Key.Space);
        run.UntilBack(() => !IsIn("Loading"));
        Assert.Equal((next, false), (Progress.CurrentMission!.missionIndex, slot().active));

        if (isSkipped)
        {
            run.Seconds(0.6f);
            Assert.True(Shows("out of the ice"));
            run.Press(Key.Space);
            run.Until(() => Transitions.IsTransitioning, seconds: 1);
        }
        else
        {
            run.Seconds(28);
            Assert.True(Shows("never alone"));
            run.Seconds(3);
        }
        run.UntilBack(() => IsIn(afterIntro) && !IsIn("Loading") && !Transitions.IsTransitioning);
        Assert.False(Scenes.First<MoviePlayer>().Alive());
        run.Open("CampaignMenu");
        run.Frames(3);
        Assert.False(Scenes.First<MoviePlayer>().Alive());
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.PadEast)]
    public void The_key_that_leads_back_skips_the_intro_also_as_it_loads(Key key)
    {
        using var run = Board(scene: "MainMenu");
        run.Choose("Ways/New");
        run.Choose("NewGame/Panel/Answers/Yes");
        // The next frame opens the film, still under the loading screen.
        run.UntilBack(() => Scenes.First<LoadLevel>().OrNone() is { LoadingProgress: > 0 });
        run.Press(key);
        run.UntilBack(() => IsIn("Level_0_Training") && !IsIn("Loading") && !Transitions.IsTransitioning);
    }

    [Fact]
    public void A_restart_forgets_the_kills_and_a_victory_leads_to_the_board()
    {
        using var run = new TestRun(OutpostScene);
        run.ReachBattle();
        run.Seconds(2);
        var first = TurnManager.Instance;
        Of(OutpostScene).recentMissionStats.unitsKilled = 4;
        PauseMenu.Instance!.Enable();
        // It is drawn in this very frame.
        var mission = Scenes.First<DisplayCorrectMissionDetails>()!;
        Assert.Equal(("the Outpost", 17), (mission.overflowMissionTitle!.Text, mission.overflowMissionTitle.Size));
        Assert.NotNull(mission.missionImage!.Sprite);
        run.Frames(2);
        run.Choose("Restart");
        run.Choose("Restarting/Panel/Answers/Yes");
        run.Until(() => !first.Alive());
        run.ReachBattle();
        Assert.Equal(0, Of(OutpostScene).recentMissionStats.unitsKilled);

        run.Seconds(2);
        Scenes.First<MissionStats>()!.StoreStats();
        WinScreen.Instance.Enable();
        run.Choose("Leave");
        run.Reach("CampaignMenu");
        Assert.True(Shows("Mission won"));
    }

    [Fact]
    public void Every_mission_is_complete_and_on_the_one_chain()
    {
        using var run = Board();
        Assert.Equal(Progress.missions.Count, Markers.Count);
        Assert.All(Progress.missions, mission => Assert.True(Scenes.Exists(mission.sceneName) && mission.CurrentBlurb != ""
            && mission.OrNone() is { MissionNameSecondHalf: not "", missionPreviewImage: not null, missionSaveID: not "" }, mission.Name));
        Assert.Equal(Progress.MenuMissions.Skip(1), Progress.MenuMissions.SkipLast(1).Select(Progress.GetNextMission));
    }
}
