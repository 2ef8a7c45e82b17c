/*
 * Plays the outpost level, saves and loads it, and checks that units, view, turn order, work,
 * switches and references come back. The constructor waits for the player's turn, so each test
 * starts from a battle that accepts orders. A test changes the battle, lets game time pass, goes
 * through Reloaded or through Save and Load, and compares what it noted before with what it finds
 * after. Objects are looked up anew after a load, through Placed by stable id or Called by name.
 */
using Game;
using Game.Actions;
using Tarnwick;
using Tarnwick.Saving;
using Tarnwick.Saving.Testing;
using UI.Battle;

public sealed class SavedBattleTests : IDisposable
{
    /// <summary>
    /// Not readonly, since Reloaded and Load return the run to go on with. A test has to assign
    /// that result, so that Dispose ends the latest run.
    /// </summary>
    TestRun run = new("Level_Outpost");

    public SavedBattleTests() => run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 60);

    public void Dispose() => run.Dispose();

    /// <summary>
    /// Searches inactive objects too and may return null despite the mark at its end; the check
    /// that a dead guard stays gone relies on that.
    /// </summary>
    static Entity Placed(string id) => Scenes.All<Entity>(inactive: true).Find(unit => unit.Object.StableId == id)!;
    static Entity Called(string name) => LifeformManager.Instance.AllEntities.Find(unit => unit.Name == name)!;

    /// <summary>
    /// Describes each unit in one line of text, so that two states compare as lists. The lines are
    /// sorted, which makes the order of units irrelevant here. Positions are rounded to one decimal
    /// and angles to whole degrees: a shift from 3.01 to 3.04 goes unseen, one from 3.0 to 3.2 does
    /// not. A missing tile or hiding spot leaves a blank.
    /// </summary>
    static List<string> Units => [.. Scenes.All<Entity>().Select(unit =>
        $"{unit.Name} at {unit.CurrentTile.OrNone()?.pathNode.Cell}, {unit.Transform.Position:F1} facing {unit.Transform.Angles.Y:F0}, "
        + $"{unit.health.data.Value} health, {unit.ap.data.Value} points, in {unit.hidingSpot.OrNone()?.Name}, "
        + $"under {string.Join(' ', unit.uiInfo!.uiParent!.Object.AllBelow<Label>().Select(sign => sign.Text))} "
        + $"and {unit.uiInfo.uiParent.Object.AllBelow<AttackActionUI>().Count(pip => !pip.IsSpent)} pips").Order()];

    [Fact]
    public void A_battle_comes_back_as_it_was_left_and_goes_on()
    {
        Placed("storageGuard").Get<Puppet>()!.hurt = 99;
        Placed("veteran").health.data.Value -= 1;
        Called("Matriarch").MainAttack!.Damage += 4;
        Door.doors.Find(door => door.isLocked)!.Unlock();
        var (striker, vent) = (Called("Striker"), Scenes.All<Vent>().MinBy(vent => vent.Transform.Position.X)!);
        striker.Get<Puppet>()!.hideAt = new(vent.Transform.Position.X, vent.Transform.Position.Z);
        InstantiateWrapper.Instantiate(Templates.Get("units/Grunt")!, new(0, 0, 0), Maths.Yaw(90));
        BiomassManager.Instance.globalBiomass.Value = 17;
        // The snapshot must wait until the striker is in the vent and the other changes have had
        // their eight seconds; a battle still in motion would not match itself after the load.
        run.Until(() => striker.hidingSpot.Alive(), seconds: 20);
        run.Seconds(8);
        var units = Units;

        run = run.Reloaded();
        run.Seconds(3);

        Assert.Equal(units, Units);
        Assert.Null(Placed("storageGuard"));
        Assert.Equal((17, false), (BiomassManager.Instance.globalBiomass.Value, Door.doors.Exists(door => door.isLocked)));
        Saves.AssertNothingIsLost();
        // Equal lists do not prove that the battle still runs, so a whole round is played: the
        // turn is ended and has to come back to the player with one turn counted.
        TurnManager.Instance.OnButtonPress();
        run.Until(() => TurnManager.Instance.OrNone() is { turnsPassed: 1, waitsForPlayer: true }, seconds: 120);
    }

    [Fact]
    public void A_load_shows_the_view_that_was_left_with_the_same_unit_selected()
    {
        run.Graduate();
        NetworkManager.Instance.NetworkService.UpdateFirstLoginStatus(PlayerState.TutorialCompleteKey, true);
        run.Press(Key.Tab);
        run.Seconds(1);
        LookAtPointCam.Instance.LookAtPoint += 2 * Vector3.UnitX;
        run.Press(Key.Tab);
        var (chosen, before) = (Selected(), LookAtPointCam.Instance.LookAtPoint);
        // Were the Matriarch chosen, a load that simply fell back to her would pass unnoticed.
        Assert.NotEqual("Matriarch", chosen);

        // The view is still on its way to him.
        run = run.Reloaded();
        run.Seconds(1);
        var there = LookAtPointCam.Instance.LookAtPoint;
        Assert.Equal(chosen, Selected());
        Assert.InRange(Vector3.Distance(CameraBoundsLimiter.ToShow(Called(chosen).Transform.Position), there), 0, 0.05f);
        // The view was saved halfway, so being near the unit is not enough: it must also have
        // moved over 0.5 from where it was, which shows that the load goes to the end of the way.
        Assert.True(Vector3.Distance(before, there) > 0.5f);

        // Now the view is moved off the unit by hand. This time the load must bring back the place
        // itself and not centre on the selected unit.
        run.Hold(Key.W, 0.5f);
        run.Seconds(1);
        var left = LookAtPointCam.Instance.LookAtPoint;
        run = run.Reloaded();
        run.Seconds(1);
        Assert.Equal(chosen, Selected());
        Assert.InRange(Vector3.Distance(left, LookAtPointCam.Instance.LookAtPoint), 0, 0.05f);

        static string Selected() => FindInteractableObjects.SelectedUnit!.Name;
    }

    [Fact]
    public void Units_act_in_the_order_in_which_they_came_also_after_a_load()
    {
        var (scene, guard) = (LifeformManager.Instance.HumanEntities[0].Object.Parent, Templates.Get("units/LowGuard")!);
        // A save lists them the other way round: first what lies less deep in the scene.
        InstantiateWrapper.Instantiate(guard, new(0, 0, 0), default).SetParent(new SceneObject("Deep", scene));
        InstantiateWrapper.Instantiate(guard, new(0, 0, 1), default).SetParent(scene);
        run.Seconds(1);
        var order = Order();

        run = run.Reloaded();

        Assert.Equal(order, Order());

        // Hashes tell apart the two guards, which come from one template, and must themselves stay
        // the same through a load for the lists to match.
        static List<string> Order() => LifeformManager.Instance.AllEntities.Living().ConvertAll(HashConversion.Object2Hash);
    }

    [Fact]
    public void A_civilian_goes_on_with_what_is_left_of_his_work()
    {
        // Ends turns until one turn of work is left. The limit of eight keeps the loop finite if
        // the count never gets there, and the assertion at the end then fails.
        for (var turn = 0; turn < 8 && TurnsLeft() != 1; turn++)
            run.EndTurn();

        run = run.Reloaded();
        run.Seconds(1);

        Assert.Equal(1, TurnsLeft());

        static int TurnsLeft() => Called("Civilian").Below<EntityMaintenanceAction>()!.TurnsToFix;
    }

    [Fact]
    public void The_switch_of_the_group_attack_is_as_it_was_left()
    {
        run.Click(GroupAttack.Instance.groupAttackToggle!);
        run = run.Reloaded();
        run.Seconds(1);
        var toggle = GroupAttack.Instance.groupAttackToggle!;
        // The switch, the global flag and the flag on the unit have to agree. The second click
        // then shows that the loaded switch still acts on the units.
        Assert.Equal((true, true, true), (toggle.IsOn, GroupAttack.Instance.globalGroupAttack, Called("Matriarch").isGroupAttacking));

        run.Click(toggle);
        Assert.False(Called("Matriarch").isGroupAttacking);
    }

    [Fact]
    public void A_guard_pays_once_however_often_the_save_before_his_death_is_loaded()
    {
        run.Save();
        var before = Experience();
        Placed("storageGuard").health.data.Value = 0;
        var once = Experience();
        Assert.True(once > before);

        for (var loads = 0; loads < 2; loads++)
        {
            // Goes back to the save made at the top, in which the guard lives, so he dies three
            // times in all while the experience rises only once.
            run = run.Load();
            Placed("storageGuard").health.data.Value = 0;
            Assert.Equal(once, Experience());
        }

        long Experience()
        {
            // The total is fetched from the server and read a second later, so that a local count
            // reset by the load cannot hide a second payment.
            PlayerState.Instance.userXP.SyncDataFromServer();
            run.Seconds(1);
            return PlayerState.Instance.userXP.userXP.playerXP;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_a_civilian_who_was_at_work_is_blind_with_it_after_a_load(bool isAlarmed)
    {
        // Alarm has to come before the load: the alerted civilian must see afterwards, the
        // undisturbed one must not.
        if (isAlarmed)
            Called("Civilian").unit!.BecomeAlert();
        run.Seconds(3);

        run = run.Reloaded();
        run.Seconds(3);

        Assert.Equal(isAlarmed, Called("Civilian").vision!.canSee);
    }

    [Fact]
    public void References_of_every_shape_find_tiles_templates_placed_objects_and_copies_again()
    {
        var shapes = Called("Matriarch").Object.Add<SerializationTesting>();
        var copy = InstantiateWrapper.Instantiate(Templates.Get("units/Grunt")!, Vector3.Zero, Quaternion.Identity);
        (shapes.tile, shapes.testGameObject) = (Called("Striker").CurrentTile, Templates.Get("props/Locker")!.Children[0]);
        (shapes.listOfGameObjects, shapes.gameObjectArray) = ([copy, Placed("veteran").Object], [copy]);
        (shapes.listOfInts, shapes.intArray) = ([1, -2], [3]);
        run.Frames(2);
        run.Save();
        var saved = shapes.ToJSON()!.ToString();
        // Without this check two texts full of empty references would be equal and prove nothing.
        Assert.DoesNotMatch("\"\"|NULL", saved);
        copy.DestroyNow();
        shapes.DestroyNow();
        // A fresh component with none of the values set above, so whatever it holds after the load
        // came from the save.
        shapes = Called("Matriarch").Object.Add<SerializationTesting>();

        GameLoad.JSONToLevel(SaveManager.GetRawSlotData(Saves.Slot));

        Assert.Equal(saved, shapes.ToJSON()!.ToString());
        Assert.Single(Scenes.All<PrefabInstance>(), made => made.prefab.Name == "Grunt");
    }

    [Fact]
    public void What_templates_carry_is_kept_but_no_file_changes_any_other_template()
    {
        Templates.Get("campaign/PlayTime")!.Get<PlayTime>()!.secondsPlayed = 3600;
        run.Save();
        // Names the Grunt template itself by its hash and would switch off both it and its Entity.
        // The comma at the end lets it stand before the members already in a section.
        const string Entry = """
            {"HASH":"P_units/Grunt","activeSelf":false,"COMPONENT":{"TYPE":"Entity","enabled":false}},
            """;
        Saves.Tamper(text => text.Replace("\"LEVELDATA\":{", "\"LEVELDATA\":{\"GAMEOBJECT\":" + Entry)
            .Replace("\"PREFABDATA\":{", "\"PREFABDATA\":{\"PREFAB\":" + Entry));

        run = run.Load();

        // The 3600 seconds set on this template come back as one hour, while the entries for the
        // Grunt, put into both sections, must leave it active and enabled.
        Assert.Equal(1, Templates.Get("campaign/PlayTime")!.Get<PlayTime>()!.HoursPlayed);
        Assert.True(Templates.Get("units/Grunt").OrNone() is { ActiveSelf: true } grunt && grunt.Get<Entity>()!.enabled);
    }

    [Fact]
    public void A_mission_never_writes_over_the_save_of_the_wave_mode()
    {
        PlayerState.Instance.isTutorialComplete = true;

        TurnManager.Instance.OnButtonPress();
        // A full round passes first, so that saves made during it are among the slot names
        // checked.
        run.Until(() => TurnManager.Instance.OrNone() is { turnsPassed: 1, waitsForPlayer: true }, seconds: 120);

        Assert.DoesNotContain(SaveManager.GetSlotNames(), SaveManager.IsHordeSlot);
    }
}
