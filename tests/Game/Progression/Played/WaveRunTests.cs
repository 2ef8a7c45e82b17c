using Game;
using Tarnwick;
using Tarnwick.Saving;
using ZORV_HORDE.Data;
using ZORV_HORDE.Environment;
using static WaveRun;

/// <summary>A run from the hub to its end and back, on the real map and with the real tables. The fighting is cut short.</summary>
public sealed class WaveRunTests
{
    static Entity? Boss => Attackers.Find(unit => unit.HasLabel("Boss"));

    [Theory]
    [InlineData(3)]
    [InlineData(5)]
    public void Continue_brings_back_the_turn_the_map_and_the_waves_also_with_the_boss_alive(int wave)
    {
        using var battle = Begin(new());
        battle.Run.Seconds(0.5f);
        ForSale.Doors[0].Unlock();
        PlayUntil(battle, wave);
        var before = Picture();

        battle.Restart();
        battle.Enter("Saved/Continue");

        Assert.Equal(before, Picture());
        Assert.Equal(wave == 5, Boss.Alive());
        Matriarch.SetHealth(999);
        if (Boss.Alive())
        {
            battle.Run.EndTurn();
            Assert.Equal(wave, Arrived);
        }
        Slay(battle, Attackers);
        battle.Run.EndTurn();
        Assert.Equal(wave + 1, Arrived);
        Assert.Equal(Attackers.Count, EnemyCountManager.Instance!.CurrentEnemyCount.Value);
    }

    [Fact]
    public void A_save_from_before_the_map_was_rebuilt_leaves_nobody_in_a_wall_or_away_from_his_locker()
    {
        // It begins in a hall with scenery.
        using var battle = new WaveRun(seed: 11).Enter("Saved/New");
        var (scenery, locker) = (Matriarch.CurrentRoom!.AllBelow<PathRemoveConnections>()[0], Scenes.All<HidingSpot>()[0]);
        Hatch(scenery.Transform.Position);
        locker.Occupier = Hatch(locker.externalPoint!.Position);
        locker.Occupier.hidingSpot = locker;
        battle.Run.EndTurn();
        battle.Run.Seconds(1);

        battle.Restart();
        battle.Enter("Saved/Continue");

        var grunts = Raid.Swarm.Where(unit => unit != Matriarch).ToLookup(unit => unit.hidingSpot.Alive());
        Assert.True(grunts[false].Single().CurrentTile!.CanBeInvestigated);
        Assert.Equal(grunts[true].Single().hidingSpot!.InternalTile, grunts[true].Single().CurrentTile);

        static Entity Hatch(Vector3 place) =>
            InstantiateWrapper.Instantiate(Templates.Get("units/Grunt")!.Get<Entity>()!, place, default);
    }

    [Fact]
    public void A_later_start_is_won_at_the_tenth_wave_and_paid_from_there_on_and_the_next_level_begins_at_its_first_but_offers_it_too()
    {
        using var battle = new WaveRun(inHub: () => Player.UpdateUserWaves(5)).Enter("Tabs/Later", "Later/Start");
        Matriarch.SetHealth(999);
        Assert.True(Menus.Shows("Wave 6"));
        var (paid, chests) = (Payments(), 0);
        VFXEventManager.OnBossChestGrant.Add((_, prize, _) => chests += prize == Wave.WaveFlag.HasBoss ? 1 : 0);
        PlayUntil(battle, 10);

        Slay(battle, Attackers);

        Assert.Equal((GameState.Victory, 1, ""), (State, chests, Player.UserSavedLevel.SaveFileName));
        Assert.Equal([Due(row => row.RepeatMutagen)], paid);
        battle.GoOn("Panel/Restart").Run.EndTurn();
        Assert.Equal((1, 1), (Player.userWaveLevelProgress, Arrived));
        battle.Restart();
        battle.Run.Choose("Battle/Open");
        Assert.True(Menus.Shows("LEVEL 2") && Menus.Shows("15 waves"));
        battle.Run.Choose("Tabs/Later");
        Assert.True(Menus.Shows("WAVE 6"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Her_death_ends_the_run_pays_once_and_leaves_nothing_to_continue(bool takesTheLastWaveAlong)
    {
        using var battle = new WaveRun(inHub: () => Player.UpdateUserWaves(5)).Enter("Tabs/Later", "Later/Start");
        Matriarch.SetHealth(999);
        PlayUntil(battle, takesTheLastWaveAlong ? 10 : 7);
        var (paid, due, purse) = (Payments(), Due(row => row.Total1stMutagen), Player.Mutagen.data.Value);

        Matriarch.health.data.Value = 0;
        if (takesTheLastWaveAlong)
            Attackers.ForEach(unit => unit.health.data.Value = 0);
        battle.Run.Seconds(10);
        Assert.Equal(GameState.Loss, State);
        battle.Run.Choose("Cover/Panel/Leave");
        battle.Run.Reach(LoadLevel.MenuScene);
        battle.Restart();
        battle.Run.Choose("Battle/Open");

        Assert.Equal([due], paid);
        Assert.Equal((0, true), (Player.userWaveLevelProgress, Player.Mutagen.data.Value >= purse + due));
        Assert.False(Scenes.First<BattleView>()!.continueBtn.IsUsable);
    }

    [Fact]
    public void A_new_best_is_paid_more_also_when_the_battle_was_continued_and_the_same_wave_once()
    {
        using var battle = Begin(new());
        PlayUntil(battle, 2);
        battle.Restart();
        battle.Enter("Saved/Continue");
        var row = Player.MetaData!.WavesXP![2];
        Assert.Equal(row.Total1stXP, Lose());
        Begin(battle);
        PlayUntil(battle, 2);
        Assert.Equal(row.RepeatXP, Lose());

        int Lose()
        {
            GameStateManager.Instance.End(GameState.Loss);
            LoadLevel.Leave();
            var paid = GameStateManager.Instance.Reward!.Experience;
            battle.Run.Reach(LoadLevel.MenuScene);
            battle.Run.Seconds(1);
            return paid;
        }
    }

    /// <summary>Saves of earlier versions don't tell the player's best.</summary>
    [Fact]
    public void An_old_save_pays_for_a_new_best_only_if_it_is_one()
    {
        using var battle = Begin(new(inHub: () => Player.UpdatePlayerWavesStats(20)));
        PlayUntil(battle, 1);
        var save = SaveManager.GetSlotPath(Player.UserSavedLevel.SaveFileName);
        battle.Restart();
        var text = File.ReadAllText(save);
        const string best = "\"prevATH\":\"20\",";
        Assert.Contains(best, text);
        File.WriteAllText(save, text.Replace(best, ""));
        battle.Enter("Saved/Continue");
        GameStateManager.Instance.End(GameState.Loss);
        Assert.Equal(0, GameStateManager.Instance.Reward!.BonusExperience);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leaves_over_a_planned_group_attack_is_told_that_it_is_lost_and_keeps_his_turn(bool closesTheWindow)
    {
        using var battle = Begin(new());
        PlayUntil(battle, 1);
        var ways = Matriarch.CurrentTile!.pathNode.movementConnections;
        battle.Run.Orders.Walk(Matriarch, ways.First().tile);
        var before = Picture();
        GroupAttack.Instance.ToggleGroupAttack(true);
        battle.Run.Orders.Walk(Matriarch, Matriarch.CurrentTile.pathNode.movementConnections.First().tile);
        Assert.True(Matriarch.actions!.IsOrderPrepared);

        Leave();
        Assert.True(Menus.Shows("without the orders"));
        battle.Run.Choose("Leaving/Panel/Answers/No");
        Assert.True(Matriarch.actions.IsOrderPrepared);
        Leave();
        battle.Run.Choose("Leaving/Panel/Answers/Yes");
        if (!closesTheWindow)
            battle.Run.Reach(LoadLevel.MenuScene);
        battle.Restart();
        battle.Enter("Saved/Continue");
        Assert.Equal((before, false), (Picture(), Matriarch.actions!.HasOrder));

        void Leave()
        {
            if (closesTheWindow)
                Assert.False(battle.Run.CloseWindow());
            else
            {
                if (!InGameMenu.IsMenuActive)
                    OpenMenu(battle.Run);
                battle.Run.Choose("Options/Panel/Leave");
            }
            battle.Run.Seconds(1);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leaves_in_the_middle_of_his_turn_goes_on_from_there(bool closesTheWindow)
    {
        using var battle = Begin(new());
        PlayUntil(battle, 1);
        Slay(battle, [Attackers[0]]);
        battle.Run.Hold(Key.W, 0.5f);
        var (before, view) = (Picture(), LookAtPointCam.Instance.LookAtPoint);

        if (closesTheWindow)
        {
            Assert.True(battle.Run.CloseWindow());
            battle.Restart();
        }
        else
        {
            OpenMenu(battle.Run);
            battle.Run.Choose("Options/Panel/Leave");
            battle.Run.Reach(LoadLevel.MenuScene);
        }
        battle.Enter("Saved/Continue");
        battle.Run.Seconds(1);

        Assert.Equal((before, Matriarch.Object), (Picture(), Tarnwick.FindInteractableObjects.Instance.Selectable));
        Assert.InRange(Vector3.Distance(view, LookAtPointCam.Instance.LookAtPoint), 0, 0.05f);
    }

    [Fact]
    public void Whoever_leaves_while_the_humans_move_is_told_that_he_loses_the_turn()
    {
        using var battle = Begin(new());
        PlayUntil(battle, 1);
        battle.Run.Orders.EndTurn();

        Assert.False(battle.Run.CloseWindow());
        battle.Run.UntilBack(() => Menus.Shows("can't be saved now"));
        Assert.True(TimeManager.Instance.paused);
        Assert.False(battle.Run.CloseWindow(), "Nobody can have read that yet.");
        battle.Run.Seconds(1);
        battle.Run.Choose("Leaving/Panel/Answers/No", seconds: 0.4f);
        Assert.False(TimeManager.Instance.paused);
        OpenMenu(battle.Run);
        battle.Run.Choose("Options/Panel/Leave");
        Assert.True(Menus.Shows("can't be saved now") && Menus.IsIn("Master"));
        battle.Run.Choose("Leaving/Panel/Answers/Yes");
        battle.Run.Reach(LoadLevel.MenuScene);
    }

    [Fact]
    public void Who_is_killed_again_after_a_crash_pays_no_second_time_but_those_of_a_new_battle_do()
    {
        using var battle = Begin(new(inHub: AskForAll));
        PlayUntil(battle, 5);
        var before = Earned();
        Slay(battle, Attackers);
        var once = Earned();
        Assert.True(once.Mutagen > before.Mutagen && once.Experience > before.Experience && once.Chests > before.Chests
            && once.Kills > before.Kills && once.Bosses > before.Bosses);

        battle.Restart();
        battle.Enter("Saved/Continue");
        Assert.True(Boss.Alive());
        Slay(battle, Attackers);
        Assert.Equal(once, Earned());

        battle.Restart();
        Begin(battle);
        PlayUntil(battle, 1);
        var due = (once.Mutagen + Attackers.Sum(unit => unit.mutagenWorth), once.Kills + Attackers.Count);
        Slay(battle, Attackers);
        Assert.Equal(due, (Earned().Mutagen, Earned().Kills));

        (int Mutagen, long Experience, int? Chests, int Kills, int Bosses) Earned()
        {
            Player.UserWallet.UpdateVirtualCurrency();
            Player.userInventory.SyncDataFromServer();
            Player.userXP.SyncDataFromServer();
            battle.Run.Seconds(0.5f);
            var tasks = Player.userChallengesData.challenges;
            return (Player.Mutagen.data.Value, Player.userXP.userXP.playerXP,
                Player.userInventory.data.inventory!.Inventory.Where(item => item.ItemClass == "chest").Sum(chest => chest.RemainingUses),
                tasks.userCampaignEvents[2].progress, tasks.userWeeklyEvents.Single(task => task.id.EndsWith("DefeatBossWave")).progress);
        }
    }

    [Theory]
    [InlineData("Saved/New")]
    [InlineData("Tabs/Later", "Later/Start")]
    public void The_saved_battle_gives_way_to_a_new_one_only_when_the_player_says_so(params string[] way)
    {
        using var battle = Begin(new(inHub: () => Player.UpdateUserWaves(5)));
        PlayUntil(battle, 1);
        var before = Picture();
        battle.Restart();
        battle.Run.Choose("Battle/Open");
        Array.ForEach(way, click => battle.Run.Choose(click));
        battle.Run.Choose("Replace/Panel/Answers/No");
        battle.Run.Choose("Tabs/Saved");
        battle.GoOn("Saved/Continue");
        Assert.Equal(before, Picture());

        OpenMenu(battle.Run);
        battle.Run.Choose("Options/Panel/Restart");
        battle.Run.Press(Key.Escape);
        battle.Run.Seconds(0.5f);
        Assert.Equal(before, Picture());
        battle.GoOn("Options/Panel/Restart");
        Assert.Equal(0, Arrived);
    }

    [Fact]
    public void Nothing_can_be_aimed_into_a_section_that_is_not_bought()
    {
        using var battle = Begin(new());
        var grunt = InstantiateWrapper.Instantiate(Templates.Get("units/Grunt")!.Get<Entity>()!, Matriarch.Transform.Position, default);
        battle.Run.Frames(3);

        foreach (var doorstep in Sender.spawns)
        {
            grunt.movement.TeleportUnit(doorstep.Transform);
            Matriarch.movement.TeleportUnit(doorstep.Transform);
            battle.Run.Frames(3);
            var offered = ProvingGround.Pickable(grunt, "Lure").Concat(ProvingGround.Pickable(Matriarch, "abl_active_spawnGrunt")).ToList();
            Assert.NotEmpty(offered);
            Assert.All(offered, place => Assert.True(place.Active, place.Path()));
        }
    }

    [Fact]
    public void A_follower_is_sent_to_the_Matriarch_also_while_she_hides()
    {
        using var battle = Begin(new());
        var locker = Scenes.All<HidingSpot>().Find(spot => spot.Object.Active && spot.hidingSpotType == HidingSpotType.Locker)!;
        Matriarch.movement.TeleportUnit(locker.ExternalTile!.Transform);
        battle.Run.UntilOrdersAreTaken();
        battle.Run.Orders.Hide(Matriarch, locker);
        battle.Run.EndTurn();
        var guard = Attackers[0];

        guard.unit!.followPlayer = true;

        Assert.Equal(locker.ExternalTile, guard.unit.patrolManager!.GetPoint(guard)!.CurrentTile);
    }

    [Fact]
    public void Who_wants_to_hatch_in_a_vent_is_told_to_come_out_first()
    {
        using var battle = Begin(new());
        var vent = Scenes.All<HidingSpot>().Find(spot => spot.Object.Active && spot.vent.Alive() && !spot.Get<Tooltip>()!.IsFogged)!;
        BiomassManager.Instance.globalBiomass.Value = 9;
        Matriarch.movement.TeleportUnit(vent.ExternalTile!.Transform);
        battle.Run.UntilOrdersAreTaken();
        battle.Run.Orders.Hide(Matriarch, vent);

        AbilityUse.Begin(Matriarch.abilities!.GetFirstAbilityInstance("abl_active_spawnGrunt(Clone)")!);
        battle.Run.Frames(2);

        Assert.True(Menus.Shows("It has to come out of hiding first"));
    }

    [Fact]
    public void The_view_goes_to_the_section_that_is_bought_and_keeps_its_door()
    {
        using var battle = Begin(new());
        battle.Run.Seconds(1);
        var (side, shut) = (ForSale, Map.Sections.FindAll(section => !section.isUnlock));
        side.Doors[0].Unlock();
        battle.Run.Seconds(1);
        var ground = shut.Single(section => section.isUnlock).Bound!;
        foreach (var place in (Vector3[])[side.Doors[0].DoorMiddle, ground.Transform.ToWorld(ground.Centre) with { Y = 0 }])
        {
            var seen = Camera.Main!.ToScreen(place).AsVector2();
            Assert.Equal(Vector2.Clamp(seen, Vector2.Zero, new(Screen.Width, Screen.Height)), seen);
        }
    }

    [Fact]
    public void A_locked_door_tells_its_price_from_afar_and_asks_again_when_who_stands_there_is_sent_to_it()
    {
        using var battle = Begin(new());
        var (door, panel) = (ForSale.Doors[0], HUD.Instance!.doorUnlockPanel!);
        battle.Run.PointAt(door.Object);
        Assert.Equal("50", HUD.Instance.doorUnlockCostPreview!.costText!.Text);

        BiomassManager.Instance.globalBiomass.Value = 50;
        Matriarch.movement.TeleportUnit(Sender.spawns.MinBy(entrance =>
            Vector3.Distance(entrance.Transform.Position, door.DoorMiddle))!.Transform);
        battle.Run.Seconds(1);
        panel.OnNoPressed();
        FindInteractableObjects.Instance.Select(Matriarch.Object);
        battle.Run.Confirm(door.Object);
        battle.Run.Seconds(0.5f);
        Assert.True(panel.unlockPrompt.Active);
    }

    [Theory]
    [InlineData(49, "This door costs 50")]
    [InlineData(50, "It has to stand at the door")]
    public void Who_is_to_open_a_locked_door_from_afar_stays_and_says_why(int biomass, string why)
    {
        using var battle = Begin(new());
        BiomassManager.Instance.globalBiomass.Value = biomass;
        FindInteractableObjects.Instance.Select(Matriarch.Object);
        var (start, points) = (Matriarch.CurrentTile, Matriarch.ap.data.Value);
        battle.Run.PointAt(ForSale.Doors[0].Object);
        battle.Run.Confirm(ForSale.Doors[0].Object);
        battle.Run.Seconds(1);
        Assert.Equal((start, points), (Matriarch.CurrentTile, Matriarch.ap.data.Value));
        Assert.True(Menus.Shows(why));
    }

    [Fact]
    public void No_price_lies_over_a_locked_doors_step_while_an_ability_is_aimed_there()
    {
        using var battle = Begin(new());
        BiomassManager.Instance.globalBiomass.Value = 50;
        var step = Grid.Instance.GetGridObject<Tile>(Sender.spawns[0].Transform.Position)!;
        var beside = Matriarch.movement.GetMoveAreaNodes(step.pathNode, default).First(node => !node.tile.IsUnlockMapTile);
        Matriarch.movement.TeleportUnit(beside.tile.Transform);
        FindInteractableObjects.Instance.Select(Matriarch.Object);
        battle.Run.PointAt(step.Object);
        var price = HUD.Instance!.doorUnlockCostPreview!.costText!;
        Assert.Equal("50", price.Text);

        (price.Text, var hatch) = ("", Matriarch.abilities!.GetFirstAbilityInstance("abl_active_spawnGrunt(Clone)")!);
        FindInteractableObjects.Instance.ResetSelections();
        AbilityUse.Begin(hatch);
        battle.Run.Until(() => hatch.isPicking, seconds: 5);
        battle.Run.PointAt(step.Object);
        Assert.Equal("", price.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_boss_has_his_banner_after_his_scene_when_all_can_be_read_again(bool skips)
    {
        using var battle = Begin(new());
        PlayUntil(battle, 4);
        Slay(battle, Attackers);
        var banner = HandleScreenOverlays.Instance!.bossTurnBanner;

        battle.Run.Orders.EndTurn();
        battle.Run.Until(() => CutsceneManager.CutscenePlaying);
        if (skips)
            battle.Run.SkipCutscenes();

        battle.Run.Until(() => banner.Object.Active && banner.canvasGroupAlpha > 0.9f, seconds: 15);
        Assert.Equal((true, 0), (HUD.Instance!.Get<Canvas>()!.enabled, Theatre.Darkness));
    }

    static Side ForSale => Map.Sections.Find(section => section.isUnlock)!.Sides.First();

    /// <summary>For a run that began at the sixth wave: the five before it are paid for when that one comes.</summary>
    static int Due(Func<WaveMutagen, int> sum) => sum(Player.MetaData!.WaveMutagen![Arrived]) - sum(Player.MetaData.WaveMutagen[6]);

    static List<int> Payments()
    {
        var paid = new List<int>();
        GlobalEventsManager.Instance.OnClaimMutagen.Add(paid.Add);
        return paid;
    }

    static void OpenMenu(TestRun run)
    {
        run.Press(Key.Escape);
        run.Seconds(0.5f);
    }

    static WaveRun Begin(WaveRun battle)
    {
        battle.Enter("Saved/New");
        Matriarch.SetHealth(999);
        return battle;
    }

    /// <summary>All earlier waves fall as they come; that one is left standing.</summary>
    static void PlayUntil(WaveRun battle, int wave)
    {
        for (var round = 0; round < 2 * wave && Arrived < wave; round++)
        {
            Slay(battle, Attackers);
            battle.Run.EndTurn();
        }
        Assert.Equal(wave, Arrived);
    }

    /// <summary>All in one instant, as a blast does.</summary>
    static void Slay(WaveRun battle, List<Entity> units)
    {
        units.ForEach(unit => unit.health.data.Value = 0);
        battle.Run.Seconds(4);
        battle.Run.UntilOrdersAreTaken();
    }
}
