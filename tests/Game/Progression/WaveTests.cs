using Tarnwick;
using Tarnwick.Saving;
using ZORV_HORDE.Utils;
using ZORV_HORDE.Waves;
using static WaveMap;

public sealed class WaveTests
{
    const string Boss = "{ bossUnits: [{ unitCode: BOSS }] }";

    [Fact]
    public void A_wave_comes_each_round_and_those_who_find_no_free_doorstep_hold_the_next_back()
    {
        using var map = new WaveMap(Guards(4), Guards(1), Guards(1), Guards(1));

        map.PlayRound();
        Assert.Equal((3, 0), (Humans.Count, WaveCountManager.Instance!.CurrentWaveCount.Value));
        Assert.Equal(3, Humans.Select(unit => unit.CurrentTile).Distinct().Count());
        Humans.ForEach(unit => unit.Exile());
        map.PlayRound();
        Assert.Equal((1, 1), (Humans.Count, WaveCountManager.Instance.CurrentWaveCount.Value));
        map.PlayRound();

        Assert.Equal((2, 2, 2), (Humans.Count, Sender.totalEnemiesSpawned, EnemyCountManager.Instance!.CurrentEnemyCount.Value));
        Assert.Equal((SaveManager.MostRecentSaveSlot, true), (PlayerState.Instance.UserSavedLevel.SaveFileName, Sender.currentWaveIndex == 2));
    }

    [Fact]
    public void A_wave_waits_while_aliens_stand_on_every_doorstep()
    {
        using var map = new WaveMap(Guards(1), Guards(1), Guards(1));
        var grunts = Sender.spawns.ConvertAll(doorstep =>
            InstantiateWrapper.Instantiate(Templates.Get("units/Grunt")!.Get<Entity>()!, doorstep.Transform.Position, default));
        map.Run.Frames(3);

        map.PlayRound();
        Assert.Empty(Humans);
        var freed = grunts[1].CurrentTile;
        grunts[1].Exile();
        map.PlayRound();

        Assert.Equal((1, freed), (WaveCountManager.Instance!.CurrentWaveCount.Value, Assert.Single(Humans).CurrentTile));
    }

    [Fact]
    public void A_defeat_pays_for_the_waves_that_came_whether_or_not_the_screen_counts_them()
    {
        using var map = new WaveMap();
        WaveCountManager.Instance!.DestroyNow();
        map.PlayRound();
        map.PlayRound();
        Humans.ForEach(unit => unit.Exile());

        GameStateManager.Instance.End(GameState.Loss);

        Assert.Equal(PlayerState.Instance.MetaData!.WavesXP![2].Total1stXP, GameStateManager.Instance.Reward!.Experience);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_boss_holds_the_next_wave_back_until_all_are_gone_and_leaves_a_chest(bool reloaded)
    {
        using var map = new WaveMap(Guards(1), Boss, Guards(1), Guards(1));
        for (var round = 0; round < 3; round++)
            map.PlayRound();
        if (reloaded)
            map.Reload();
        var chests = new List<Wave.WaveFlag>();
        VFXEventManager.OnBossChestGrant.Add((_, flag, _) => chests.Add(flag));
        Assert.Equal(2, Humans.Count);
        Assert.True(Menus.Shows("Next wave when <b>the 2 marked</b> are dead"));

        Humans.Find(unit => unit.HasLabel("Boss"))!.health.data.Value = 0;
        map.Run.Seconds(10);
        map.PlayRound();
        Assert.True(Menus.Shows("Next wave when <b>Guard</b> is dead"));
        Assert.True(Assert.Single(Humans).Below<ObjectiveHighlight>()!.uiObject!.Active);
        // The last one runs away.
        Assert.Single(Humans).Exile();
        map.PlayRound();

        Assert.Equal((1, 1, 2), (Humans.Count, Sender.totalEnemiesSpawned, Sender.waveSurvived));
        Assert.False(Menus.Shows("waits for"));
        Assert.Equal([Wave.WaveFlag.HasBoss], chests);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Of_all_who_are_left_only_those_of_the_last_wave_are_named_and_marked_as_the_way_to_victory(bool reloaded)
    {
        using var map = new WaveMap(Guards(1), Guards(1), Guards(2));
        map.PlayRound();
        Humans.ForEach(unit => unit.Exile());
        map.PlayRound();
        map.PlayRound();
        if (reloaded)
            map.Reload();

        Assert.True(Menus.Shows("Victory when <b>the 2 of wave 3</b> are dead"));
        Assert.Equal([false, true, true], Humans.OrderBy(unit => unit.arrival).Select(unit => unit.Below<ObjectiveHighlight>().Alive()));
    }

    [Fact]
    public void The_sixth_wave_opens_a_later_start()
    {
        using var map = new WaveMap([.. Enumerable.Repeat(Guards(1), 7)]);
        for (var wave = 1; wave <= 6; wave++)
        {
            Assert.False(WavePaginationManager.HasPages, $"before wave {wave}");
            map.PlayRound();
            Humans.ForEach(unit => unit.Exile());
        }
        Assert.True(WavePaginationManager.HasPages);
    }

    [Fact]
    public void A_saved_game_goes_on_with_its_waves_whatever_start_was_chosen_for_a_new_one()
    {
        using var map = new WaveMap();
        map.PlayRound();
        map.Reload(laterStart: 5);
        map.PlayRound();
        map.PlayRound();
        Assert.Equal(3, Humans.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Clearing_the_last_wave_wins_the_level_and_opens_the_next(bool asHisTurnBegins)
    {
        using var map = new WaveMap(Guards(1), Guards(1), Boss);
        new SceneObject("Lessons").Add<BattleTutorial>();
        for (var round = 0; round < 3; round++)
            map.PlayRound();
        var boss = Humans.Single(unit => unit.HasLabel("Boss"));
        Humans.FindAll(unit => unit != boss).ForEach(unit => unit.Exile());

        if (asHisTurnBegins)
        {
            boss.health.data.Value = 1;
            boss.abilities!.AddAbility(Templates.Get("abilities/disruptor/Corroding")!.Get<Game.Abilities.Ability>()!);
            TurnManager.Instance.OnButtonPress();
        }
        else
            boss.health.data.Value = 0;
        map.Run.Until(() => GameStateManager.Instance.currentGameState == GameState.Victory);
        var panel = GameResultScreen.Instance!.ui!;
        Assert.Equal((true, false), (boss.IsDying, panel.Active));
        map.Run.Until(() => panel.Active);

        Assert.Equal((0, 3), (Humans.Count, WaveCountManager.Instance!.CurrentWaveCount.Value));

        var player = PlayerState.Instance;
        Assert.Equal((GameState.Victory, 1, ""),
            (GameStateManager.Instance.currentGameState, player.userWaveLevelProgress, player.UserSavedLevel.SaveFileName));
        map.Run.Until(() => !boss.Alive() || boss.isExiled);
        Assert.False(player.firstTimeLevelUnlockDone);
    }

    [Fact]
    public void The_final_level_goes_round_its_last_waves_for_ever_and_nobody_named_comes_twice()
    {
        const string Named = "{ chancedUnits: [{ unitCode: RUVIREZ, chance: 100 }, { unitCode: RUVIREZ, chance: 100 }] }";
        using var map = new WaveMap([Named, .. Enumerable.Repeat(Guards(1), 9)]);
        var tables = new WavesDataManager(PlayerState.Instance.MetaData, level: 1);

        Assert.Equal([9, 8, 9, 7, 8], Enumerable.Range(9, 5).Select(index => tables.CreateWave(index).currentWaveNumber));
        Assert.Equal(Wave.WaveFlag.None, tables.CreateWave(9).flag);
        Assert.Equal((1, Wave.WaveFlag.HasEncounter), (tables.CreateWave(0).totalEnemiesToSpawn, tables.CreateWave(0).flag));
        map.PlayRound();
        Assert.Empty(tables.CreateWave(0).enemyEntitiesToSpawn);
    }

    [Fact]
    public void Every_kind_that_a_wave_may_bring_comes_in_time()
    {
        using var map = new WaveMap(
            "{ weightedUnitsToSpawn: 30, weightedUnits: [{ unitCode: LOW, weight: 1 }, { unitCode: HIGH, weight: 1 }] }", Guards(1), Guards(1));
        var wave = new WavesDataManager(PlayerState.Instance.MetaData, level: 0).CreateWave(0);
        Assert.Equal(2, wave.enemyEntitiesToSpawn.DistinctBy(next => next.entity).Count());
    }

    [Fact]
    public void The_challenge_to_reach_a_wave_is_done_by_the_number_on_the_screen_also_when_the_table_comes_round_again()
    {
        using var map = new WaveMap();
        PlayerState.Instance.wavesClearedData.userWavesCleared.overrideWave = 4;
        map.Run.Open(SaveManager.HordeScene);
        map.Run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 60);

        map.PlayRound();

        Assert.Equal("Wave 5", WaveCountManager.Instance!.WaveCounterText!.Text);
        Assert.Equal(1, PlayerState.Instance.userChallengesData.challenges.userCampaignEvents[0].completion);
    }

    [Fact]
    public void Guards_who_are_gone_leave_no_object_behind()
    {
        using var map = new WaveMap(Guards(2), Guards(2), Guards(2), Guards(2));
        var counts = new List<int>();
        for (var round = 0; round < 3; round++)
        {
            map.PlayRound();
            Humans.ForEach(unit => unit.Exile());
            map.Run.Seconds(10);
            counts.Add(Scenes.All<InvestigateTile>(inactive: true).Count + Sender.Object.Children.Count);
        }

        Assert.Single(counts.Distinct());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_boss_whose_lesson_is_due_starts_it_when_he_is_gone(bool reloaded)
    {
        using var map = new WaveMap(Boss, Guards(1), Guards(1));
        map.PlayRound();
        if (reloaded)
            map.Reload();
        new SceneObject("Lessons").Add<BattleTutorial>();
        Assert.False(PlayerState.Instance.firstTimeLevelUnlockDone);

        Humans.Single().Exile();

        Assert.True(PlayerState.Instance.firstTimeLevelUnlockDone);
    }

    [Fact]
    public void Who_has_bought_a_section_is_taught_nothing_about_it_when_the_boss_is_gone()
    {
        using var map = new WaveMap(Boss, Guards(1), Guards(1));
        map.PlayRound();
        var lesson = new SceneObject("Lesson").Add<StartBattleTrigger>();
        new SceneObject("Lessons").Add<BattleTutorial>().levelUnlockTutorialTrigger = lesson;
        var taught = lesson.onTriggered.Counted();

        DoorTo("East").Unlock();
        Humans.Single().Exile();

        Assert.Equal(0, taught());
    }

    [Fact]
    public void A_table_that_names_an_unknown_unit_is_told_of_once_and_the_player_is_offered_the_hub()
    {
        using var run = Menus.Hub();
        PlayerState.Instance.MetaData!.LevelData![0].waves[5].weightedUnits[0].unitCode = "NOBODY";

        run.Open(SaveManager.HordeScene);
        run.Seconds(2);

        Assert.Equal(["There is no unit for the code 'NOBODY'."], run.TakeErrors());
        Assert.True(Menus.Shows("The waves of this level can't be read."));
        run.Choose("Ways/Menu");
        run.Reach(LoadLevel.MenuScene);
    }

    [Fact]
    public void Buying_a_section_opens_it_moves_the_entrances_and_doubles_the_price_also_through_a_save()
    {
        using var map = new WaveMap();
        Assert.Equal(("West", 50, "0,1 2,1 2,3"), Seen());
        var bought = 0;
        GlobalEventsManager.Instance.onSideUnlocked.Add(_ => bought++);

        DoorTo("East").Unlock();

        Assert.Equal((1, true), (bought, Scenes.Object("Clerk").Alive()));
        Assert.Equal(("West East", 100, "0,1 5,1"), Seen());
        map.Reload();
        Assert.Equal(("West East", 100, "0,1 5,1"), Seen());
        Assert.Equal(2, Door.doors.Living().Count(door => door.isLocked));

        DoorTo("South").Unlock();

        Assert.Equal(("West East South", 200, "3,0"), Seen());
        Assert.DoesNotContain(Door.doors.Living(), door => door.isLocked);

        static (string, int, string) Seen() => (
            string.Join(' ', Map.Sections.Where(section => section.Object.Active && section.isUnlock)), Map.GetUnlockSectionCost(),
            string.Join(' ', Sender.spawns.Select(point => $"{MathF.Round(point.Transform.Position.X) + 0},{point.Transform.Position.Z:F0}").Order()));
    }

    [Fact]
    public void A_load_shows_nobody_through_the_doors_between_sections()
    {
        using var map = new WaveMap();
        DoorTo("East").Unlock();
        Clerk().Transform.Rotation = Maths.Yaw(270);
        Clerk().vision!.ForceUpdateVision();
        Assert.Empty(Clerk().unit!.enemyList);

        map.Reload();

        Assert.Empty(Clerk().unit!.enemyList);

        static Entity Clerk() => Scenes.Object("Clerk")!.Get<Entity>()!;
    }

    static Door DoorTo(string name) => Map.Sections[0].Sides.First(side => side.Name.Contains(name)).Doors[0];

    [Fact]
    public void Who_comes_in_suspects_nothing_and_walks_a_round_where_the_aliens_are()
    {
        using var map = new WaveMap();
        LifeformManager.Instance.Matriarch!.canBeSeen = false;

        map.PlayRound();
        var guard = Assert.Single(Humans).unit!;
        Assert.Equal(Game.Unit.AlertState.Calm, guard.alertState);
        map.PlayRound();

        Assert.Equal("Stop", guard.currentPatrolPoint!.Name);
    }

    [Fact]
    public void Guards_who_found_nobody_to_look_for_set_off_when_there_is_somebody()
    {
        using var map = new WaveMap();
        var matriarch = LifeformManager.Instance.Matriarch!;
        matriarch.canBeSeen = false;
        matriarch.Object.SetActive(false);
        map.PlayRound();
        map.PlayRound();
        var guard = Humans[0];
        Assert.Null(guard.unit!.currentPatrolPoint.OrNone());

        matriarch.Object.SetActive(true);
        map.PlayRound();

        Assert.Equal("Stop", guard.unit.currentPatrolPoint.OrNone()?.Name);
    }

    [Fact]
    public void Bosses_are_dealt_out_without_one_coming_twice_in_a_row_and_guards_by_their_tier()
    {
        using var run = new TestRun();
        string[] units = ["_Boss/A", "_Boss/B", "_Boss/C", "HighGuard/Marine3"];
        using var _ = new TestContent([.. units.Select(name => ($"EnemyUnits/{name}", "components: [Entity]")),
            ("HordeEnemyTiers", "components: [EnemyDB: { database: [Guard, Marine], bossList: [A, B, C] }]")]);
        var enemies = Templates.Get("HordeEnemyTiers")!.Get<EnemyDB>()!;

        var dealt = string.Concat(Enumerable.Range(0, 60).Select(_ => enemies.GetBoss()!.Name));

        Assert.All(dealt.Chunk(3), pass => Assert.Equal("ABC", string.Concat(pass.Order())));
        Assert.DoesNotMatch(@"(.)\1", dealt);
        Assert.Equal("Marine3", enemies.GetEnemyTierData(1, new() { T3 = true })!.Name);
        Assert.Null(enemies.GetEnemyTierData(1, new()).OrNone() ?? enemies.GetEncounters());
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void The_pointer_forbids_a_locked_door_only_to_whom_it_is_too_dear(int spare, bool isForSale)
    {
        using var map = new WaveMap();
        var (queen, door) = (LifeformManager.Instance.Matriarch!, Door.doors.First(door => door.isLocked));
        queen.movement.TeleportUnit(door.Doorsteps[0].Transform);
        BiomassManager.Instance.globalBiomass.Value = Map.GetUnlockSectionCost() + spare;
        FindInteractableObjects.Instance.Select(queen.Object);

        door.OnHoverEnter();

        var looks = CursorManager.Instance!;
        Assert.Equal(isForSale ? looks.enterHidingCursor : looks.cantEnterHidingCursor, TarnwickCursor.Instance!.Look);
    }
}
