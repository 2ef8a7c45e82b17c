using Game;
using Game.Abilities.Effects;
using Game.Abilities.Triggers;
using Tarnwick;
using Tarnwick.Saving;
using static ProvingGround;

/// <summary>What all aliens can do, and the hunters among them.</summary>
public sealed class SwarmTests : IDisposable
{
    readonly ProvingGround ground = new();

    public void Dispose() => ground.Dispose();

    Entity Tough(int x, int y, float facing, int armour = 0)
    {
        var guard = ground.Dummy("LowGuard", x, y, facing);
        guard.SetHealth(50);
        guard.SetArmour(armour);
        return guard;
    }

    /// <summary>In the humans' turn.</summary>
    void Walk(Entity human, int x, int y)
    {
        var walk = human.Run(human.actions!.DoAction(DefaultActions.Instance.move, At(x, y).Object));
        ground.Run.Until(() => walk.IsDone && !TurnManager.IsSomeoneDoingSomething, seconds: 20);
    }

    [Theory]
    [InlineData("Grunt", 270, 8, 4)]
    [InlineData("Matriarch", 270, 10, 5)]
    [InlineData("Striker", 270, 12, 6)]
    [InlineData("Striker", 90, 16, 6)]
    public void An_ambush_does_what_its_preview_shows_for_one_blow(string type, float facing, int ambush, int plain)
    {
        var (alien, guard) = (ground.Place(type, 2, 2), Tough(3, 2, facing));
        Assert.Equal(ambush, AttackPreview.Damage(alien, guard, alien.Transform.Position, isNoticed: false));

        ground.Strike(alien, guard);
        Assert.Equal(50 - ambush, guard.health.data.Value);
        guard.Transform.Angles = new(0, 270, 0);
        ground.Strike(alien, guard);

        Assert.Equal(50 - ambush - plain, guard.health.data.Value);
    }

    [Theory]
    [InlineData("Grunt", 5)]
    [InlineData("Matriarch", 5)]
    [InlineData("Disruptor", 8)]
    [InlineData("Striker", 5)]
    [InlineData("Goliath", 5)]
    public void The_way_to_a_victim_shows_the_points_that_the_blow_leaves(string type, int x)
    {
        var (alien, guard) = (ground.Place(type, 1, 2), Tough(x, 2, facing: 90));
        FindInteractableObjects.Instance.Select(alien.Object);
        FindInteractableObjects.Instance.HoverEnter(guard.Object);
        var shown = PathPrediction.Instance.EndTile!.Object.AllBelow<APCounter>().Single().apValueTest!.Text;

        ground.Strike(alien, guard);

        Assert.Equal((50, shown), (guard.health.data.Value + guard.lastDamage!.Damage, $"{alien.ap.data.Value}"));
    }

    [Theory]
    [InlineData("he looks away", 90, 8, 8, true)]
    [InlineData("the way ends under his eyes", 0, 8, 4, false)]
    [InlineData("he looks at the door that it opens", 270, 12, 4, false)]
    public void A_blow_after_a_walk_does_what_its_preview_shows(string _, float facing, int x, int damage, bool isSurprise)
    {
        Scenes.All<Door>().ForEach(door => door.Unlock());
        All("Matriarch").Single().movement.TeleportUnit(At(0, 0).Transform);
        var (alien, guard) = (ground.Place("Grunt", x - 4, x == 8 ? 4 : 2), ground.Place("LowGuard", x, 2, facing, Toughen));
        FindInteractableObjects.Instance.Select(alien.Object);
        FindInteractableObjects.Instance.HoverEnter(guard.Object);
        var preview = HUD.Instance!.damagePreview!;
        Assert.Equal(($"{damage}", isSurprise), (preview.previewText!.Text, preview.surpriseSign!.Active));

        ground.Strike(alien, guard);

        Assert.Equal(50 - damage, guard.health.data.Value);

        static void Toughen(Entity guard)
        {
            guard.SetHealth(50);
            guard.SetArmour(0);
        }
    }

    [Fact]
    public void In_a_group_who_comes_from_behind_is_promised_no_more_than_who_comes_in_sight_leaves_him()
    {
        var (grunt, matriarch) = (ground.Place("Grunt", 2, 4), All("Matriarch").Single());
        matriarch.attacks.ForEach(attack => attack.Crit = 0);
        matriarch.movement.TeleportUnit(At(5, 0).Transform);
        var boss = ground.Place("Boss", 5, 2, facing: 0, unit => unit.SetHealth(50));
        GroupAttack.Instance.ToggleGroupAttack(true);
        var promised = new[] { grunt, matriarch }.Sum(alien =>
        {
            FindInteractableObjects.Instance.Select(alien.Object);
            FindInteractableObjects.Instance.HoverEnter(boss.Object);
            FindInteractableObjects.Instance.GACommand(alien.Object, boss.Object);
            ground.Run.Frames(3);
            return int.Parse(HUD.Instance!.damagePreview!.previewText!.Text);
        });

        GroupAttack.Instance.StartGroupAttack();
        ground.Run.Until(() => grunt.attackActions.data.Value + matriarch.attackActions.data.Value == 0, seconds: 20);
        ground.Settle();

        Assert.Equal(50 - promised, boss.health.data.Value);
    }

    /// <summary>Who lives on after the first bite gets both.</summary>
    [Theory]
    [InlineData(50, 0)]
    [InlineData(1, 1)]
    public void Of_two_who_lie_in_wait_one_waits_on_when_the_other_has_killed_first(int health, int left)
    {
        Entity[] waiting = [ground.Place("Grunt", 5, 1), ground.Place("Grunt", 5, 3)];
        var (first, second) = (ground.Dummy("LowGuard", 8, 2, facing: 270), ground.Dummy("LowGuard", 9, 2, facing: 270));
        first.SetHealth(health);
        foreach (var grunt in waiting)
            ground.Use(grunt, "abl_active_swmOverwatch");

        Arena.Turn(TurnManager.TurnType.Human);
        Walk(first, 4, 2);
        Assert.Equal(left, waiting.Count(grunt => grunt.abilities!.HasAbilityInstance("Bite")));
        Walk(second, 6, 2);
        Assert.Equal(left > 0, second.health.data.Value < 10);
    }

    [Fact]
    public void A_pounce_out_of_a_locker_does_the_harm_that_it_shows()
    {
        var (striker, guard) = (ground.Place("Striker", 1, 1), Tough(4, 1, facing: 90));
        ground.Run.Orders.Hide(striker, Scenes.All<HidingSpot>().Single());
        ground.Round();
        var pounce = striker.abilities!.GetFirstAbilityInstance("Pounce")!;
        FindInteractableObjects.Instance.Select(striker.hidingSpot!.Object);
        AbilityUse.Begin(pounce);
        ground.Run.Frames(1);
        FindInteractableObjects.Instance.HoverEnter(guard.Object);
        ground.Run.Frames(1);
        var (preview, points) = (HUD.Instance!.damagePreview!, striker.ap.data.Value);
        Assert.True(preview.uiParent!.Active);
        var promised = preview.previewText!.Text;

        FindInteractableObjects.Instance.Click(guard.Object);
        ground.Run.Frames(3);
        ground.Settle();

        Assert.Equal((promised, points, false), ($"{50 - guard.health.data.Value}", striker.ap.data.Value, preview.uiParent.Active));
    }

    [Theory]
    [InlineData(9, "none", false, "Too far to strike there this turn")]
    [InlineData(9, "none", true, "Too far to strike there this turn")]
    [InlineData(5, "it is stopped", false, "Stopped on the way, before the strike")]
    [InlineData(5, "he steps aside", false, "The target moved before the strike")]
    [InlineData(5, "none", false, "")]
    public void An_order_to_strike_that_comes_to_nothing_tells_the_player_why(int x, string mishap, bool inGroup, string told)
    {
        var (grunt, guard) = (ground.Place("Grunt", 1, 2), Tough(x, 2, facing: 90));
        GroupAttack.Instance.ToggleGroupAttack(inGroup);
        grunt.events.onReachTile.Add((_, _) =>
        {
            if (mishap == "it is stopped")
                grunt.movement.CancelMovement();
            else if (mishap == "he steps aside")
                guard.movement.TeleportUnit(At(x + 1, 4).Transform);
        });
        // He can't either, but nobody ordered him to.
        guard.attackActions.data.Value = 0;
        ground.Do(guard, DefaultActions.Instance.attack, grunt);

        ground.Strike(grunt, guard);

        var notes = InfoNotificationManager.Instance!.notificationAreaParent!.AllBelow<Label>();
        Assert.Equal(told, string.Concat(notes.Select(note => note.Text).Where(text => text.Contains("trike"))));
    }

    [Theory]
    [InlineData(9, 5, 1, "Too far to strike there this turn")]
    [InlineData(2, 5, 0, "It has no attack left this turn")]
    [InlineData(2, 5, 1, "")]
    public void The_first_click_on_an_enemy_says_what_keeps_the_alien_from_him(int x, int points, int attacks, string told)
    {
        var (grunt, guard) = (ground.Place("Grunt", 1, 2), ground.Place("LowGuard", x, 2, facing: 90));
        grunt.SetActionPoints(points);
        grunt.SetAttackActions(attacks);
        Assert.Equal(told, ToldWhenPointingAt(guard, grunt));
    }

    [Theory]
    [InlineData("Grunt", "Grunt stands in the way")]
    [InlineData("LowGuard", "No open way leads there")]
    public void The_first_click_on_an_enemy_in_a_corner_says_who_fills_the_places_before_him(string type, string told)
    {
        var (grunt, guard) = (ground.Place("Grunt", 7, 2), ground.Dummy("LowGuard", 10, 4));
        foreach (var (x, y) in new[] { (9, 4), (9, 3), (10, 3) })
            ground.Dummy(type, x, y);
        Assert.Equal(told, ToldWhenPointingAt(guard, grunt));
    }

    [Fact]
    public void Who_strikes_from_afar_comes_into_range_of_prey_whom_others_surround()
    {
        var (disruptor, guard) = (ground.Place("Disruptor", 4, 2), Tough(10, 4, facing: 90));
        foreach (var (x, y) in new[] { (9, 4), (9, 3), (10, 3) })
            ground.Dummy("Grunt", x, y);
        Assert.Equal("", ToldWhenPointingAt(guard, disruptor));

        ground.Strike(disruptor, guard);

        Assert.InRange(guard.health.data.Value, 1, 49);
    }

    string ToldWhenPointingAt(Entity guard, Entity alien)
    {
        var pointer = FindInteractableObjects.Instance;
        pointer.Select(alien.Object);
        pointer.HoverEnter(guard.Object);
        ground.Run.Frames(2);
        return string.Concat(InfoNotificationManager.Instance!.notificationAreaParent!.AllBelow<Label>()
            .Select(note => note.Text).Where(text => !text.Contains("biomass")));
    }

    [Fact]
    public void A_guards_pile_feeds_the_first_alien_who_steps_on_it_also_after_a_load()
    {
        ground.Strike(ground.Place("Grunt", 2, 2), ground.Place("LowGuard", 3, 2, facing: 90));
        ground.Run.Until(() => All("Pile").Count == 1, seconds: 10);
        ground.Run.Frames(5);
        ground.Reload();
        ground.Settle();
        Assert.Equal(0, Biomass);

        ground.Walk(All("Grunt").Single(), 4, 2);
        ground.Walk(All("Grunt").Single(), 3, 2);

        Assert.Equal((3, 0), (Biomass, All("Pile").Count));
    }

    [Fact]
    public void Who_joins_anothers_strike_strikes_harder_and_who_strikes_alone_does_not()
    {
        Entity first = ground.Place("Grunt", 2, 1), second = ground.Place("Grunt", 2, 3), guard = Tough(4, 2, facing: 90);
        GroupAttack.Instance.ToggleGroupAttack(true);
        Assert.Equal((0, 0), Bonuses());
        ground.Do(first, DefaultActions.Instance.attack, guard);
        Assert.Equal((0, 1), Bonuses());
        ground.Do(second, DefaultActions.Instance.attack, guard);
        Assert.Equal((0, 1), Bonuses());
        GroupAttack.Withdraw(first);
        Assert.Equal((1, 0), Bonuses());

        (int, int) Bonuses() => (first.MainAttack!.damageBonus, second.MainAttack!.damageBonus);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_lies_in_wait_stops_and_bites_the_first_to_step_beside_it(bool isLoaded)
    {
        ground.Place("Grunt", 5, 1);
        Tough(8, 2, 270);
        ground.Use(All("Grunt").Single(), "abl_active_swmOverwatch");
        if (isLoaded)
            ground.Reload();
        ground.Settle();
        var (grunt, guard) = (All("Grunt").Single(), All("Human").Single());

        Arena.Turn(TurnManager.TurnType.Human);
        Walk(guard, 3, 2);
        Assert.Equal((At(6, 2), 42), (guard.CurrentTile, guard.health.data.Value));
        Walk(guard, 4, 2);

        Assert.Equal((At(4, 2), 42), (guard.CurrentTile, guard.health.data.Value));
        Assert.False(grunt.movement.IsImmobilized || grunt.uiInfo!.OverwatchTile.Alive());
    }

    [Theory]
    [InlineData("Grunt", 42)]
    [InlineData("Spore", 50)]
    public void Whoever_opens_a_door_is_stopped_by_who_lies_in_wait_behind_it(string type, int health)
    {
        All("Matriarch").Single().movement.TeleportUnit(At(0, 1).Transform);
        var (waiting, guard) = (ground.Place(type, 11, 2), Tough(8, 2, 90));
        Door.doors.Living().Find(static door => MathF.Round(door.DoorMiddle.Z) == 2)!.Unlock();
        if (type == "Grunt")
            ground.Use(waiting, "abl_active_swmOverwatch");

        Arena.Turn(TurnManager.TurnType.Human);
        guard.SetActionPoints(12);
        Walk(guard, 12, 1);

        Assert.Equal((At(10, 2), health), (guard.CurrentTile, guard.health.data.Value));
    }

    [Theory]
    [InlineData(false, null)]
    [InlineData(true, "ui/battle/strike_no_way")]
    public void An_alien_strikes_through_a_shut_door_but_not_through_a_locked_one(bool isLocked, string? refusal)
    {
        var (grunt, guard) = (ground.Place("Grunt", 10, 2), Tough(11, 2, 90));
        ground.Place("Grunt", 12, 0);
        if (!isLocked)
            Door.doors.Living().Find(static door => MathF.Round(door.DoorMiddle.Z) == 2)!.Unlock();

        Assert.Equal(refusal, Order.For(grunt, guard.Object).Refusal);
    }

    [Fact]
    public void Who_lies_in_wait_in_a_locker_saves_its_bite_while_a_human_shuts_it_in()
    {
        var (grunt, guard) = (ground.Place("Grunt", 1, 0), Tough(3, 0, 270));
        ground.Do(grunt, DefaultActions.Instance.enterHidingSpot, Scenes.All<HidingSpot>().Single());
        ground.Use(grunt, "abl_active_swmOverwatch");

        Arena.Turn(TurnManager.TurnType.Human);
        guard.SetActionPoints(12);
        Walk(guard, 1, 0);
        Assert.Equal(50, guard.health.data.Value);
        Walk(guard, 3, 0);
        Walk(guard, 1, 1);

        Assert.Equal(42, guard.health.data.Value);
    }

    [Fact]
    public void Lying_in_wait_takes_one_click_is_taken_back_once_and_ends_with_the_next_turn()
    {
        var grunt = ground.Place("Grunt", 5, 1);
        var held = grunt.abilities!.Instances.Count;
        var wait = grunt.abilities.GetFirstAbilityInstance("abl_active_swmOverwatch")!;
        grunt.SetAttackActions(3);
        grunt.attackActions.data.Value = 1;

        FindInteractableObjects.Instance.Select(grunt.Object);
        ground.Run.Frames(5);
        ground.Run.Click(HUD.Instance!.abilityBar!.Buttons.Find(button => button.Ability == wait)!);
        ground.Run.Frames(5);
        ground.Settle();
        Assert.Equal((0, true), (grunt.attackActions.data.Value, grunt.movement.IsImmobilized));
        wait.Cancel();
        wait.Cancel();
        Assert.Equal((1, held), (grunt.attackActions.data.Value, grunt.abilities.Instances.Count));
        ground.Use(grunt, "abl_active_swmOverwatch");
        ground.Round();

        Assert.Equal((held, false), (grunt.abilities.Instances.Count, grunt.movement.IsImmobilized));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_locked_door_is_for_sale_only_on_a_map_of_sections_and_only_to_who_stands_at_it(bool hasSections)
    {
        if (hasSections)
            new SceneObject("Map").Add<ZORV_HORDE.Environment.EnvironmentManager>();
        Biomass = 1000;
        var grunt = ground.Place("Grunt", 9, 2);
        grunt.SetActionPoints(20);
        bool IsOffered() => grunt.abilities!.HasAbilityInstance("abl_active_unlockDoor");

        ground.Walk(grunt, 10, 2);
        Assert.Equal(hasSections, IsOffered());
        ground.Walk(grunt, 9, 2);
        Assert.False(IsOffered());
        if (!hasSections)
            return;
        ground.Walk(grunt, 10, 2);
        var price = grunt.abilities!.GetFirstAbilityInstance("abl_active_unlockDoor")!.BiomassCost;
        ground.Use(grunt, "abl_active_unlockDoor");

        Assert.Equal((false, false, 1000 - price), (At(10, 2).linkedDoor!.isLocked, IsOffered(), Biomass));
    }

    [Theory]
    [InlineData("opens it after a load")]
    [InlineData("sees it unlocked by other means")]
    public void The_button_for_a_locked_door_goes_when_its_unit(string deed)
    {
        OpenShop();
        ground.Walk(ground.Place("Grunt", 9, 2), 10, 2);
        if (deed == "opens it after a load")
        {
            ground.Reload();
            ground.Settle();
            ground.Run.Frames(2);
            OpenShop();
            ground.Use(All("Grunt").Single(), "abl_active_unlockDoor");
        }
        else
        {
            At(10, 2).linkedDoor!.Unlock();
        }

        Assert.False(All("Grunt").Single().abilities!.HasAbilityInstance("abl_active_unlockDoor"));

        static void OpenShop()
        {
            new SceneObject("Map") { Tag = "NoSave" }.Add<ZORV_HORDE.Environment.EnvironmentManager>();
            Biomass = 1000;
        }
    }

    [Fact]
    public void A_trigger_comes_out_of_a_save_with_whom_it_has_noted_and_the_turns_that_it_has_left()
    {
        var (grunt, guard) = (ground.Place("Grunt", 1, 2), Tough(8, 2, 270));
        grunt.abilities!.CreateAbility(Template("abilities/waiting/Bite"), bite =>
            bite.Get<AreaOfEffectTrigger>()!.activationRestrictions = AdmittingTrigger.ActivationRestrictions.OncePerUnit);
        grunt.abilities.CreateAbility(Template("abilities/waiting/WaitEnds"), ends =>
        {
            ends.Get<OnTurnChangeLimitTrigger>()!.duration = 3;
            ends.Get<AddAbilitiesEffect>()!.abilitiesToAdd = [];
        });
        ground.Run.Frames(1);
        var fresh = Records();
        ground.Round();
        GlobalEventsManager.Instance.onEntityReachedTile.Raise(guard, At(9, 2), At(8, 2));
        ground.Run.Save();
        var used = Records();
        Assert.Empty(used.Intersect(fresh));

        ground.Reload();
        ground.Settle();
        ground.Run.Frames(2);

        Assert.Equal(used, Records());

        static string[] Records() =>
        [
            $"{All("Grunt").Single().Below<AreaOfEffectTrigger>()!.ToJSON()!["triggeredEntities"]}",
            $"{All("Grunt").Single().Below<OnTurnChangeLimitTrigger>()!.ToJSON()!["turnsRemaining"]}",
        ];
    }

    [Fact]
    public void Where_an_order_will_leave_a_unit_is_out_of_the_others_reach_unless_its_way_is_too_short_to_tell()
    {
        var (walker, biter, third) = (ground.Place("Grunt", 2, 1), ground.Place("Grunt", 2, 2), ground.Place("Grunt", 2, 3));
        var guard = Tough(5, 2, 90);
        var reach = new AoEConfig { area = AoEConfig.AoEArea.AttackOrMoveTile };
        var free = reach.AreaTiles(third, null);
        GroupAttack.Instance.ToggleGroupAttack(true);
        Arena.Tell(walker, DefaultActions.Instance.move, At(3, 0).Object);
        Arena.Tell(biter, DefaultActions.Instance.attack, guard.Object);
        ground.Run.Frames(2);

        Assert.Contains(At(5, 2), free);
        Assert.Equal([At(3, 0), At(4, 2)], free.Except(reach.AreaTiles(third, null)).OrderBy(tile => tile.pathNode.Cell.x));
        biter.actions!.action!.cachedTiles.RemoveAll(tile => tile != At(4, 2));
        Assert.Equal([At(3, 0)], free.Except(reach.AreaTiles(third, null)));
    }

    [Fact]
    public void A_pounce_goes_round_a_friend_who_stands_on_the_nearest_tile()
    {
        var (striker, guard) = (ground.Place("Striker", 3, 2), Tough(6, 2, 270));
        ground.Dummy("Grunt", 5, 2);

        ground.Use(striker, "Pounce", guard);

        Assert.Equal(38, guard.health.data.Value);
        Assert.NotEqual(At(5, 2), striker.CurrentTile);
    }

    [Theory]
    [InlineData(8)]
    [InlineData(2)]
    [InlineData(0)]
    public void The_striker_pounces_for_no_points_and_without_a_cry(int points)
    {
        var (striker, guard) = (ground.Place("Striker", 2, 2), Tough(6, 2, 90));
        striker.ap.data.Value = points;

        ground.Use(striker, "Pounce", guard);

        Assert.Equal((At(5, 2), points, 0), (striker.CurrentTile, striker.ap.data.Value, striker.attackActions.data.Value));
        Assert.Equal((34, true), (guard.health.data.Value, striker.MainAttack!.attackMakeNoSound));
    }

    [Fact]
    public void The_striker_dodges_better_alone()
    {
        var (grunt, striker) = (ground.Place("Grunt", 7, 2), ground.Place("Striker", 2, 2));
        Assert.Equal(20, striker.dodge);
        ground.Walk(grunt, 5, 2);
        Assert.Equal(0, striker.dodge);
    }

    [Fact]
    public void The_strikers_upgrades_cut_armour_give_one_attack_back_and_speed_it_when_unwatched()
    {
        var (striker, guard) = (ground.Place("Striker", 2, 2), Tough(3, 2, 90, armour: 5));
        var weak = new[] { ground.Dummy("LowGuard", 2, 3), ground.Dummy("LowGuard", 2, 1) };
        striker.upgrades!.FinalUpgradeTree.All().ForEach(striker.upgrades.AddUpgrade);
        ground.Run.Frames(2);

        ground.Strike(striker, guard);
        Assert.Equal(34, guard.health.data.Value);
        ground.Strike(striker, weak[0]);
        Assert.Equal(1, striker.attackActions.data.Value);
        ground.Strike(striker, weak[1]);
        Assert.Equal(0, striker.attackActions.data.Value);
        ground.Round();
        Assert.Equal(8, striker.ap.data.Value);
        guard.Exile();
        ground.Round();
        ground.Round();

        Assert.Equal(10, striker.ap.data.Value);
    }
}
