using Tarnwick.Saving;
using static Script;

/// <summary>The outpost's script, from the first goal to either end.</summary>
public sealed class OutpostMissionTests : IDisposable
{
    TestRun run = new("Level_Outpost");

    public void Dispose() => run.Dispose();

    static Objective Goal => Named<Objective>("Goal");
    static Objective Witnesses => Named<Objective>("Witnesses");
    static Entity Researcher => Named<Entity>("Civilian");
    static List<Entity> Guards =>
        LifeformManager.Instance.HumanEntities.Living().FindAll(human => human.IsAlive && human != Researcher);
    static GameState State => GameStateManager.Instance.currentGameState;
    static List<string> Sounds =>
        [.. Scenes.All<AudioSource>().Where(source => source.Playing).Select(source => source.Clip!.Name)];

    void UntilListed() => run.Until(() => Goal.manager!.Object.Parent == ObjectiveText.Instance!.Object);

    [Fact]
    public void The_goal_comes_in_with_one_sound_counts_the_dead_and_gives_a_hint_in_time()
    {
        Assert.Single(Sounds, sound => sound == "Reveal");
        Assert.False(Goal.ui!.Object.Active);
        UntilListed();
        Assert.Equal("0/5", Goal.ui.statusText.Text);
        Assert.True(Witnesses.ui!.Object.Active);
        Assert.Contains("Optional", Witnesses.ui.mainText.Text);

        Guards[0].Kill();
        Assert.Equal(("1/5", true), (Goal.ui.statusText.Text, Goal.ui.counterUI.counterUp.Active));
        Assert.Contains("Update", Sounds);
        run.Seconds(2.1f);
        Assert.False(Goal.ui.counterUI.counterUp.Active);

        run.Until(() => Goal.ui.mainText.Text.Contains("[Hint]: A duct"), seconds: 100);
        Assert.Contains("Clear the outpost", Goal.ui.mainText.Text);
        Assert.Equal("1/5", Goal.ui.statusText.Text);
    }

    [Fact]
    public void The_marked_veteran_has_the_key()
    {
        var (door, marker) = (Door.doors.Single(door => door.isLocked), Named<ObjectiveHighlight>("KeyMark").uiObject!);
        run.Frames(2);
        Assert.True(marker.Active);
        Assert.True(Named<HighlighterController>("HighGuard").isObjectiveGradientHighlight);

        Named<Entity>("HighGuard").Kill();
        run.Frames(2);

        Assert.Equal((false, false), (door.isLocked, marker.Active));
        Assert.True(Named<Objective>("Key").ui!.checkbox.tick.ActiveSelf);
    }

    [Theory]
    [InlineData(false, ObjectiveStatus.Completed)]
    [InlineData(true, ObjectiveStatus.Failed)]
    public void The_last_human_ends_the_battle_dead_or_fled(bool flees, ObjectiveStatus optional)
    {
        Guards.ForEach(guard => guard.Kill());
        run.Seconds(3);
        Assert.Equal(GameState.InProgress, State);

        if (flees)
            Researcher.Flee();
        else
            Researcher.Kill();
        run.Until(() => State == GameState.Victory);

        Assert.Equal((ObjectiveStatus.Completed, optional), (Goal.CurrentStatus, Witnesses.CurrentStatus));
        Assert.False(WinScreen.Instance.ui!.Active);
        run.Until(() => WinScreen.Instance.ui!.Active);
        Assert.Equal(flees ? 4 : 5, Achievements.Instance!.GetIntStat("TOTAL_KILLS"));
    }

    [Fact]
    public void The_first_end_counts()
    {
        LifeformManager.Instance.Matriarch!.Kill();
        LifeformManager.Instance.HumanEntities.ToList().ForEach(human => human.Kill());

        run.Until(() => LoseScreen.Instance.ui!.Active);
        run.Seconds(2);

        Assert.Equal((GameState.Loss, false), (State, WinScreen.Instance.ui!.Active));
    }

    [Fact]
    public void A_load_brings_the_panel_back_as_it_was_without_counting_the_dead_again()
    {
        UntilListed();
        Guards[0].Kill();
        Researcher.Flee();
        Assert.True(Witnesses.ui!.checkbox.cross.Active);
        run.Until(() => !Witnesses.ui.Object.Active);

        run = run.Reloaded();
        run.Frames(5);

        Assert.Equal(("2/5", true), (Goal.ui!.statusText.Text, Goal.ui.Object.Active));
        Assert.Equal((false, true), (Witnesses.ui!.Object.Active, Named<Objective>("Key").ui!.Object.Active));
        Assert.Single(Scenes.All<ObjectiveObjectManager>(inactive: true));
        Assert.DoesNotContain("Reveal", Sounds);
        Assert.Equal(1, Achievements.Instance!.GetIntStat("TOTAL_KILLS"));
    }

    [Fact]
    public void A_victory_that_was_saved_in_its_delay_still_comes()
    {
        run.Until(() => SaveManager.IsSavingAllowed);
        LifeformManager.Instance.HumanEntities.ToList().ForEach(human => human.Kill());
        SaveManager.SaveGameToSlot(Saves.Slot, "", isAutosave: false, pretty: false).Forget();

        run = run.Load();

        run.Until(() => State == GameState.Victory, seconds: 1);
    }

    [Fact]
    public void A_walk_into_the_hall_goes_on_to_its_end_and_is_saved_in_the_next_turn()
    {
        run.MakeHumansDummies();
        var matriarch = LifeformManager.Instance.Matriarch!;
        run.Until(() => TurnManager.Instance.waitsForPlayer);
        matriarch.SetActionPoints(20);

        matriarch.Run(matriarch.actions!.DoAction(DefaultActions.Instance.move, At(1, 4).Object));
        run.Until(() => matriarch.CurrentTile == At(1, 4), seconds: 30);
        run.EndTurn();
        run.Until(() => Saves.Checkpoints.Count > 0);

        var slot = Assert.Single(Saves.Checkpoints);
        Assert.Equal(SaveManager.autosavePrefix + "The outpost's hall, turn 2", SaveManager.GetSlotInfo(slot).saveName);
        run = run.Load(slot);
        Assert.Equal(At(1, 4), LifeformManager.Instance.Matriarch!.CurrentTile);
    }

    [Fact]
    public void Checkpoints_in_one_frame_keep_four_autosaves_and_spare_the_players_own()
    {
        run.Save();

        for (var number = 1; number <= 6; number++)
        {
            CheckpointAction.PerformSave($"{number}");
            // The disk's clock may be coarser than six saves.
            var newest = SaveManager.GetSlotNames().Find(slot => SaveManager.GetSlotInfo(slot).saveName.EndsWith($"{number}"))!;
            File.SetLastWriteTimeUtc(SaveManager.GetSlotPath(newest), DateTime.UtcNow.AddMinutes(number - 10));
        }

        var names = SaveManager.GetSlotNames().Select(slot =>
            SaveManager.GetSlotInfo(slot).saveName.Replace(SaveManager.autosavePrefix, ""));
        Assert.Equal(["3", "4", "5", "6", Saves.Slot], names.Order());
    }
}
