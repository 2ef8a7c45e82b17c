using Tarnwick;
using Tarnwick.Saving;
using static Campaign;
using static WaveRun;

/// <summary>From the moment in which a battle is decided nothing that follows can change what came of it.</summary>
public sealed class BattleEndTests
{
    /// <param name="goal">The last mission's victory has a film before it.</param>
    [Theory]
    [InlineData(OutpostScene, "Goal", "The Outpost, won")]
    [InlineData("Level_3_Reactor", "Car", "The Reactor, won")]
    public void A_mission_is_won_though_the_program_dies_in_that_moment_and_Continue_leads_on(string scene, string goal, string save)
    {
        var run = Raid.Begin(scene);
        Script.Named<Trigger>(goal).SetOffTrigger();
        run.Until(() => Raid.IsOver, seconds: 1);
        var folder = UserFolder.Path;
        Assert.EndsWith(save, SaveManager.GetSlotInfo(Assert.Single(Saves.Checkpoints)).saveName);
        run.Dispose();

        using var again = new TestRun("MainMenu", userFolder: folder);
        again.Seconds(1);
        again.Choose("Ways/Continue");
        again.Reach("CampaignMenu");
        again.Until(() => Menus.Shows("Mission won"));
        Assert.Equal(Progress.GetNextMission(Of(scene)), Progress.CurrentMission);
    }

    [Fact]
    public void A_mission_that_is_won_can_be_neither_played_on_nor_saved()
    {
        using var run = Raid.Begin(OutpostScene);
        var selected = FindInteractableObjects.Instance.Selectable;
        Script.Make<GameOverAction>(end => end.delay = 5).DoAction();
        run.Press(Key.Tab);
        run.Press(Key.G);
        run.Press(Key.Enter);
        run.Seconds(1);
        Assert.Equal((selected, false, true),
            (FindInteractableObjects.Instance.Selectable, GroupAttack.Instance.globalGroupAttack, TurnManager.IsPlayersTurn));
        run.Press(Key.Escape);
        run.Seconds(1);
        Assert.False(Menus.Named("Panel/Save").Interactable);
        run.Press(Key.Escape);
        run.Seconds(1);
        Assert.False(PauseMenu.IsPauseMenuActive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_mission_goes_on_from_where_it_was_left_and_after_a_crash_from_its_last_turn(bool isLeft)
    {
        var run = Raid.Begin(OutpostScene);
        run.EndTurn();
        var begun = Standing;
        run.Orders.Walk(Matriarch, Matriarch.CurrentTile!.pathNode.movementConnections.First().tile);
        var expected = isLeft ? Standing : begun;
        var folder = UserFolder.Path;
        if (isLeft)
        {
            Assert.True(run.CloseWindow());
            run.Dispose();
        }
        else
            run.Kill();

        using var again = new TestRun("MainMenu", userFolder: folder);
        again.Seconds(1);
        again.Choose("Ways/Continue");
        again.ReachBattle();
        Assert.Equal(expected, Standing);
    }

    static (Vector3 Place, int Points) Standing => (Matriarch.Transform.Position, Matriarch.ap.data.Value);

    [Fact]
    public void Whoever_saves_a_mission_over_a_planned_group_attack_is_told_that_its_orders_are_taken_back()
    {
        using var run = Raid.Begin(OutpostScene);
        GroupAttack.Instance.ToggleGroupAttack(true);
        run.Orders.Walk(Matriarch, Matriarch.CurrentTile!.pathNode.movementConnections.First().tile);
        Assert.True(Matriarch.actions!.IsOrderPrepared);
        run.Press(Key.Escape);
        run.Seconds(1);
        run.Choose("Panel/Save");
        Assert.True(Menus.Shows("are taken back"));
        run.Seconds(1);
        // Not below the screen that lists the saves.
        Assert.Equal("No", Interface.At(Menus.Named("GivenUp/Panel/Answers/No").Rect.Pixel).OrNone()?.Above<Control>().OrNone()?.Name);
        run.Choose("GivenUp/Panel/Answers/No");
        Assert.Equal((false, true), (Matriarch.actions.HasOrder, SaveManager.IsSavingAllowed));
        Assert.True(Menus.Shows("New save"));
    }

    [Fact]
    public void The_window_of_a_mission_asks_while_the_battle_cannot_be_saved()
    {
        using var run = Raid.Begin(OutpostScene);
        run.Orders.EndTurn();
        Assert.False(run.CloseWindow());
        run.UntilBack(() => Menus.Shows("can't be saved now"));
        Assert.True(TimeManager.Instance.paused);
        Assert.False(run.CloseWindow(), "Nobody can have read that yet.");
        run.Seconds(1);
        run.Choose("Leaving/Panel/Answers/No");
        Assert.False(TimeManager.Instance.paused, "He was in the battle, not in its menu.");
        Assert.False(run.CloseWindow());
        run.Seconds(1);
        run.Choose("Leaving/Panel/Answers/Yes");
        Assert.True(Loop.IsQuitting);
    }

    [Fact]
    public void Escape_leads_back_from_the_windows_question_to_the_film_and_doesnt_halt_it()
    {
        using var run = new TestRun();
        run.Open("Level_3_Reactor", watches: true);
        run.Until(() => CutsceneManager.CutscenePlaying, seconds: 20);
        run.Seconds(1);
        Assert.False(run.CloseWindow());
        run.Seconds(1);
        run.Press(Key.Escape);
        run.Seconds(1);
        Assert.Equal((false, false), (PauseMenu.IsPauseMenuActive, TimeManager.Instance.paused));
    }

    [Fact]
    public void A_logout_ends_the_game_during_a_film_also_at_two_frames_a_second()
    {
        using var run = new TestRun();
        run.Open("Level_3_Reactor", watches: true);
        run.Until(() => CutsceneManager.CutscenePlaying, seconds: 20);
        for (var seconds = 0; seconds < 10 && !Loop.IsQuitting; seconds++)
        {
            Loop.Close();
            Loop.Frame(0.5f);
            Loop.Frame(0.5f);
        }
        Assert.True(Loop.IsQuitting);
    }

    [Fact]
    public void Whoever_leaves_a_mission_that_the_disk_refuses_learns_it_before_it_is_lost()
    {
        using var run = Raid.Begin(OutpostScene);
        Directory.Delete(SaveManager.folderPath, recursive: true);
        SafeFile.Write(SaveManager.folderPath, "a file where the folder should be");
        Assert.False(run.CloseWindow());
        run.Seconds(1);
        run.Choose("Leaving/Panel/Answers/No");

        run.Press(Key.Escape);
        run.Seconds(1);
        run.Choose("Panel/Leave");
        Assert.True(Menus.Shows("It is saved as it stands"));
        var yes = Menus.Named("Leaving/Panel/Answers/Yes");
        run.Click(yes);
        run.UntilBack(() => Menus.Shows("can't be saved now"));
        run.Press(Key.MouseLeft);
        // It has made way for the pointer, which follows.
        run.Click(yes);
        run.Seconds(1);
        Assert.True(Menus.IsIn(OutpostScene) && Tarnwick.Transitions.AllowNewTransition, "A double click has agreed to it unread.");
        run.Click(yes);
        run.Reach("CampaignMenu");
    }

    [Fact]
    public void A_question_that_comes_up_while_the_picture_stands_still_is_read_before_it_is_answered()
    {
        using var run = Raid.Begin(OutpostScene);
        run.Press(Key.Escape);
        run.Seconds(1);
        Menus.Named("Panel/Restart").Select();
        run.Press(Key.Enter);
        for (var i = 0; i < 3; i++)
            Loop.Frame(1);
        run.Press(Key.Enter);
        Assert.True(Menus.Shows("Begin the mission anew?"));
        run.Seconds(0.5f);
        run.Press(Key.Enter);
        Assert.False(Menus.Shows("Begin the mission anew?"));
    }

    [Theory]
    [InlineData("Leave")]
    [InlineData("Restart")]
    public void A_mission_that_is_won_is_left_or_begun_anew_without_a_question(string way)
    {
        using var run = Raid.Begin(OutpostScene);
        GameStateManager.Instance.End(GameState.Victory);
        run.Press(Key.Escape);
        run.Seconds(1);
        run.Choose($"Panel/{way}", seconds: 0.1f);
        Assert.False(Transitions.AllowNewTransition);
    }

    /// <summary>A guard's saved shot falls on the step into the hall.</summary>
    [Fact]
    public void A_checkpoint_that_is_due_when_the_Matriarch_falls_is_not_written()
    {
        using var run = Raid.Begin(OutpostScene);
        var matriarch = Matriarch;
        matriarch.SetActionPoints(20);
        matriarch.events.onReachTile.Add((_, tile) =>
        {
            if (tile.CurrentRoom.OrNone()?.Name != "Hall")
                return;
            Script.Named<CheckpointAction>("Checkpoint").DoAction();
            matriarch.Kill();
        });
        run.Orders.Walk(matriarch, At(1, 4));
        run.Until(() => LoseScreen.Instance.ui!.Active, seconds: 30);
        run.Seconds(3);
        Assert.Empty(Saves.Checkpoints);
    }

    /// <param name="way">What the player does between her fall and the result.</param>
    [Theory]
    [InlineData("")]
    [InlineData("Leave")]
    [InlineData("Restart")]
    public void Her_defeat_by_the_waves_is_paid_once_and_final(string way)
    {
        using var battle = new WaveRun().Enter("Saved/New");
        battle.Run.EndTurn();
        battle.Run.Orders.EndTurn();
        battle.Run.Seconds(0.5f);
        var earned = Player.userXP.userXP.playerXP + Player.MetaData!.WavesXP![Arrived].Total1stXP;
        Matriarch.Kill();
        battle.Run.Seconds(1);
        if (way != "")
        {
            battle.Run.Press(Key.Escape);
            battle.Run.Seconds(0.5f);
            battle.Run.Choose($"Options/Panel/{way}");
        }
        battle.Restart();

        Assert.Equal(earned, Player.userXP.userXP.playerXP);
        Assert.Empty(SaveManager.GetSlotNames());
        battle.Run.Choose("Battle/Open");
        Assert.False(Scenes.First<BattleView>()!.continueBtn.IsUsable);
    }

    [Fact]
    public void A_wave_level_that_is_won_has_no_save_from_which_it_could_be_won_again()
    {
        using var battle = new WaveRun(inHub: () => Player.UpdateUserWaves(5)).Enter("Tabs/Later", "Later/Start");
        Matriarch.SetHealth(999);
        while (State == GameState.InProgress)
        {
            Attackers.ForEach(unit => unit.Kill());
            battle.Run.Seconds(4);
            battle.Run.EndTurn();
        }
        battle.Restart();

        Assert.Equal(1, Player.userWaveLevelProgress);
        Assert.Empty(SaveManager.GetSlotNames());
    }

    [Fact]
    public void A_wave_save_that_the_player_has_deleted_is_not_offered_in_the_hub()
    {
        using var battle = new WaveRun().Enter("Saved/New");
        battle.Run.EndTurn();
        SaveManager.DeleteSlot(Assert.Single(SaveManager.GetSlotNames()));
        LoadLevel.Leave();
        battle.Run.Reach(LoadLevel.MenuScene);
        battle.Run.Seconds(1);
        battle.Run.Choose("Battle/Open");
        Assert.False(Scenes.First<BattleView>()!.continueBtn.IsUsable);
    }
}
