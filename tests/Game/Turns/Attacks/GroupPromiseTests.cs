using System.Globalization;
using Game;
using static Outpost;

/// <summary>In the shipped missions, from the order to the blow, against a guard behind a shut door.</summary>
public sealed class GroupPromiseTests
{
    [Theory]
    [InlineData("Level_1_Mission01", "7 1", "3 1", "4 2")]
    [InlineData("Level_1_Mission01", "16 10", "12 10", "12 9")]
    [InlineData("Level_1_Mission01", "2 5", "5 5", "6 5", "5 6")]
    [InlineData("Level_Outpost", "4 6", "4 2", "3 3", "5 3")]
    [InlineData("Level_Outpost", "2 4", "1 7", "3 7")]
    public void All_who_are_promised_to_strike_strike_as_hard_as_promised(string level, string prey, params string[] hunters)
    {
        var (promised, total, dealt) = Attack(level, prey, hunters);
        Assert.Equal((dealt, dealt), (promised, total));
    }

    /// <summary>The first order's own promise is too high then.</summary>
    [Theory]
    [InlineData("Level_1_Mission01", "7 1", "3 1", "12 1")]
    [InlineData("Level_Outpost", "4 6", "4 2", "10 8")]
    [InlineData("Level_Outpost", "2 4", "1 7", "8 1")]
    [InlineData("Level_Outpost", "6 6", "3 2", "4 6", "5 3")]
    [InlineData("Level_Outpost", "7 6", "7 4", "8 4", "4 6")]
    public void The_total_over_the_victim_falls_with_a_later_order_that_he_will_notice(string level, string prey,
        params string[] hunters)
    {
        var (promised, total, dealt) = Attack(level, prey, hunters);
        Assert.Equal(dealt, total);
        Assert.True(promised > dealt);
    }

    /// <summary>On the nearest tile the first would bar the others' way.</summary>
    [Theory]
    [InlineData("Level_1_Mission01", "14 11", "14 8", "14 9", "12 9")]
    [InlineData("Level_1_Mission01", "5 5", "7 11", "12 8", "7 3")]
    [InlineData("Level_Outpost", "12 8", "12 6", "10 6")]
    [InlineData("Level_1_Mission01", "12 10", "14 12", "15 11", "16 10")]
    [InlineData("Level_1_Mission01", "3 2", "6 4", "10 3")]
    public void Who_is_ordered_first_leaves_room_for_the_others(string level, string prey, params string[] hunters)
    {
        var (_, total, dealt) = Attack(level, prey, hunters);
        Assert.Equal(dealt, total);
    }

    [Fact]
    public void Also_in_a_room_where_nobody_has_been_the_first_leaves_room_for_the_next()
    {
        using var run = Raid.Begin("Level_Outpost");
        var guard = Script.Named<Entity>("StrikerGuard");
        List<Entity> pair = [Raid.Swarm.First(alien => alien.HasLabel("Disruptor")), Raid.Swarm.First(alien => alien.HasLabel("Grunt"))];
        pair.ForEach(alien => alien.SetActionPoints(30));
        GroupAttack.Instance.ToggleGroupAttack(true);

        pair.ForEach(alien => Order(run, alien, guard));
        Assert.Equal(pair, GroupAttack.Instance.commandedEntities);
    }

    /// <summary>Farther on the first would be seen, the second would no longer strike from behind, and the third would be shot.</summary>
    [Theory]
    [InlineData("2 3", new[] { "5 5", "6 5", "4 6" }, new[] { "2 4" })]
    [InlineData("7 3", new[] { "4 6", "5 8", "1 6" }, new[] { "6 3", "6 4" })]
    [InlineData("5 10", new[] { "4 7", "7 10", "2 14" }, new[] { "5 9" })]
    public void Nobody_is_noticed_or_shot_or_strikes_less_hard_to_leave_room(string prey, string[] hunters, string[] ends)
    {
        using var run = Raid.Begin("Level_1_Mission01", "Hamstring");
        var (guard, swarm) = (Script.Named<Entity>("HighGuard"), Raid.Swarm);
        Gather(run, [(guard, prey)], hunters);
        for (var i = 0; i < ends.Length; i++)
        {
            Order(run, swarm[i], guard);
            Assert.Equal(At(ends[i]), swarm[i].actions!.action!.EndTile);
        }
    }

    /// <summary>Where its first order ends, it would bar another's way to the second victim.</summary>
    [Theory]
    [InlineData("9 3", "9 5", "11 1", "6 4", "12 0")]
    [InlineData("2 5", "3 4", "7 1", "8 7", "4 2")]
    public void Who_is_sent_against_another_victim_strikes_from_where_it_was_shown(string prey, string firstPrey, params string[] hunters)
    {
        using var run = Raid.Begin("Level_1_Mission01");
        var (guard, first, hunter) = (Script.Named<Entity>("HighGuard"), Script.Named<Entity>("LowGuard"), Raid.Swarm[0]);
        Gather(run, [(guard, prey), (first, firstPrey)], hunters);
        Order(run, hunter, first);
        Tarnwick.FindInteractableObjects.Instance.ResetSelections();
        run.Frames(2);

        Shown(run, hunter, guard);
        var shown = PathPrediction.Instance.EndTile;
        Order(run, hunter, guard);
        Assert.Equal(shown, hunter.actions!.action!.EndTile);
    }

    static void Gather(TestRun run, (Entity Guard, string Place)[] guards, string[] hunters)
    {
        foreach (var (guard, place) in guards)
            Put(guard, $"{place} 90");
        foreach (var (hunter, place) in Raid.Swarm.Zip(hunters))
        {
            Put(hunter, $"{place} 90");
            hunter.SetActionPoints(12);
        }
        run.LookRound();
        GroupAttack.Instance.ToggleGroupAttack(true);
    }

    static (int Promised, int Total, int Dealt) Attack(string level, string prey, string[] hunters)
    {
        // With it Grunts strike harder from behind, so it counts to whom he turns.
        using var run = Raid.Begin(level, "Hamstring");
        var victim = Raid.Garrison.First(human => human.Name.EndsWith("Guard", StringComparison.Ordinal));
        var swarm = Raid.Swarm.Take(hunters.Length).ToList();
        Put(victim, $"{prey} 90");
        victim.SetHealth(60);
        victim.dodge = 0;
        for (var i = 0; i < hunters.Length; i++)
        {
            Put(swarm[i], hunters[i]);
            swarm[i].SetActionPoints(12);
            swarm[i].MainAttack!.Crit = 0;
        }
        run.LookRound();
        GroupAttack.Instance.ToggleGroupAttack(true);

        var marker = victim.uiInfo!.groupAttackMarker!;
        var promised = swarm.SkipLast(1).Sum(hunter => Order(run, hunter, victim));
        var before = Total();
        // Before he gives the last order, the player adds up the two numbers over the victim.
        var (last, others) = (Shown(run, swarm[^1], victim), Total());
        Tarnwick.FindInteractableObjects.Instance.ResetSelections();
        run.Frames(2);
        Assert.Equal(before, Total());
        promised += Order(run, swarm[^1], victim);
        Assert.Equal(swarm, GroupAttack.Instance.commandedEntities);
        Assert.True(marker.markerParent.Active);
        var total = Total();
        Assert.Equal(total, others + last);
        var (struck, isToBeSurprised, isSurprised) = (new HashSet<Entity>(), marker.surpriseSign.Active, false);
        // Whom they surprise, all surprise: the first blow to land warns him of no other.
        victim.dodge = isToBeSurprised ? 100 : 0;
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, _) => struck.Add(attacker));
        GlobalEventsManager.Instance.onPreEntityAttacked.Add((_, defender, hit) => isSurprised |= defender == victim && hit.defenderUnaware);
        GroupAttack.Instance.StartGroupAttack();
        run.Until(() => !swarm.Exists(hunter => hunter.actions!.HasOrder), seconds: 30);

        Assert.Empty(swarm.Except(struck));
        Assert.False(marker.markerParent.Active);
        Assert.Equal(isSurprised, isToBeSurprised);
        return (promised, total, 60 - victim.health.data.Value);

        int Total() => int.Parse(marker.damageTotalTMP.Text, CultureInfo.InvariantCulture);
    }

    /// <summary>Behind his back he is to be struck hard. Then he hears or sees one of the swarm, and turns.</summary>
    [Theory]
    [InlineData("Disruptor", "3 5", "Roar", "3 5")]
    [InlineData("Matriarch", "8 4", "abl_active_spawnGrunt", "9 5")]
    public void The_total_over_the_victim_counts_what_an_ability_has_done_since(string user, string place, string ability, string aim)
    {
        using var run = Raid.Begin("Level_Outpost");
        var (guard, grunt, other) = (Script.Named<Entity>("LowGuard"), Script.Named<Entity>("Grunt"), Script.Named<Entity>(user));
        foreach (var unit in Raid.Garrison.Concat(Raid.Swarm).Except([guard, grunt, other]).Where(unit => !unit.HasLabel("Matriarch")))
            unit.Exile();
        ProvingGround.Biomass = 60;
        other.SetActionPoints(12);
        other.abilities!.AddAbility(ProvingGround.Template("abilities/goliath/Roar"));
        other.canBeSeen = false;
        Put(guard, "7 5 90");
        Put(other, place);
        Put(grunt, "5 5");
        guard.SetHealth(60);
        (guard.dodge, grunt.MainAttack!.Crit) = (0, 0);
        run.LookRound();
        guard.unit!.SetAlertState(Unit.AlertState.Calm, allowInterrupt: false);
        GroupAttack.Instance.ToggleGroupAttack(true);
        var promised = Order(run, grunt, guard);
        Tarnwick.FindInteractableObjects.Instance.ResetSelections();

        ProvingGround.Aim(other.abilities.GetFirstAbilityInstance(ability)!, At(aim));
        run.Seconds(4);
        run.UntilOrdersAreTaken();
        var total = int.Parse(guard.uiInfo!.groupAttackMarker!.damageTotalTMP.Text, CultureInfo.InvariantCulture);
        GroupAttack.Instance.StartGroupAttack();
        run.UntilOrdersAreTaken();

        Assert.Equal(total, 60 - guard.health.data.Value);
        Assert.True(promised > total);
    }

    /// <summary>He sees the floor before the door only past a low wall, and doesn't look anew as it opens.</summary>
    [Fact]
    public void The_total_counts_whom_the_victim_will_see_in_the_doorway()
    {
        using var run = Raid.Begin("Level_3_Reactor");
        var (guard, grunts) = (Script.Named<Entity>("ControllerGuard"), Raid.Swarm.FindAll(static alien => alien.HasLabel("Grunt")));
        foreach (var other in Raid.Garrison.Concat(Raid.Swarm).Except([guard, .. grunts]).Where(unit => !unit.HasLabel("Matriarch")))
            other.Exile();
        Put(guard, "10 14 180");
        Put(grunts[0], "4 14");
        Put(grunts[1], "5 10");
        grunts.ForEach(static grunt => grunt.SetActionPoints(12));
        guard.SetHealth(60);
        (guard.dodge, grunts[0].MainAttack!.Crit) = (0, 0);
        run.LookRound();
        GroupAttack.Instance.ToggleGroupAttack(true);

        var promised = Order(run, grunts[0], guard);
        Tarnwick.FindInteractableObjects.Instance.GACommand(grunts[1].Object, At("11 7").Object);
        run.Frames(2);
        var total = int.Parse(guard.uiInfo!.groupAttackMarker!.damageTotalTMP.Text, CultureInfo.InvariantCulture);
        GroupAttack.Instance.StartGroupAttack();
        run.UntilOrdersAreTaken();

        Assert.Equal(total, 60 - guard.health.data.Value);
        Assert.True(promised > total);
    }

    /// <summary>The Grunt holds the door open through which the Disruptor is to strike, and is to walk on.</summary>
    [Fact]
    public void A_door_that_was_open_when_the_group_set_off_shuts_behind_the_last_blow()
    {
        using var run = Raid.Begin("Level_Outpost");
        var (guard, door) = (Script.Named<Entity>("LowGuard"), At(3, 3).linkedDoor!);
        var (grunt, disruptor) = (Script.Named<Entity>("Grunt"), Script.Named<Entity>("Disruptor"));
        foreach (var other in Raid.Garrison.Concat(Raid.Swarm).Except([guard, grunt, disruptor]).Where(unit => !unit.HasLabel("Matriarch")))
            other.Exile();
        guard.SetHealth(60);
        guard.dodge = 0;
        Put(disruptor, "3 1");
        Put(grunt, "3 3");
        Put(guard, "3 5 0");
        run.LookRound();
        grunt.SetActionPoints(12);
        run.Orders.Walk(grunt, At(3, 4));
        run.LookRound();
        GroupAttack.Instance.ToggleGroupAttack(true);

        var promised = Order(run, disruptor, guard);
        Tarnwick.FindInteractableObjects.Instance.GACommand(grunt.Object, At(5, 5).Object);
        run.Frames(2);
        Assert.True(grunt.actions!.IsOrderPrepared);
        GroupAttack.Instance.StartGroupAttack();
        run.Until(() => !TurnManager.IsSomeoneDoingSomething, seconds: 60);

        Assert.Equal((At(5, 5), promised), (grunt.CurrentTile, 60 - guard.health.data.Value));
        Assert.True(door.IsShut);
    }

    /// <summary>Who joins another's strike does 1 more. The one who was ordered first has no such bonus, nor gets it by that.</summary>
    [Fact]
    public void Who_is_sent_against_anothers_victim_does_what_was_shown_for_it()
    {
        using var ground = new ProvingGround();
        var (first, second) = (ground.Place("Grunt", 2, 1), ground.Place("Grunt", 2, 4));
        var (near, far) = (ground.Dummy("LowGuard", 5, 0, 90), ground.Dummy("LowGuard", 5, 4, 90));
        near.SetHealth(60);
        far.SetHealth(60);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        GroupAttack.Instance.ToggleGroupAttack(true);
        Order(ground.Run, first, near);
        var shown = Order(ground.Run, second, far);
        Tarnwick.FindInteractableObjects.Instance.ResetSelections();
        ground.Run.Frames(2);

        shown += Order(ground.Run, first, far);
        GroupAttack.Instance.StartGroupAttack();
        ground.Run.Until(() => !TurnManager.IsSomeoneDoingSomething, seconds: 30);

        Assert.Equal(shown, 60 - far.health.data.Value);
    }

    [Fact]
    public void Two_who_meet_head_on_in_a_gap_pass_each_other()
    {
        using var ground = new ProvingGround();
        foreach (var y in new[] { 0, 1, 3, 4 })
            ground.Dummy("LowGuard", 5, y);
        Entity[] grunts = [ground.Place("Grunt", 3, 2), ground.Place("Grunt", 7, 2)];
        Tile[] goals = [At(8, 2), At(2, 2)];
        GroupAttack.Instance.ToggleGroupAttack(true);
        foreach (var (grunt, goal) in grunts.Zip(goals))
        {
            grunt.SetActionPoints(12);
            ground.Do(grunt, DefaultActions.Instance.move, goal);
        }
        GroupAttack.Instance.StartGroupAttack();
        ground.Run.Until(() => grunts.Select(grunt => grunt.CurrentTile).SequenceEqual(goals), seconds: 6);
    }

    /// <summary>The Matriarch's order ends right before the locker.</summary>
    [Fact]
    public void Who_waits_in_a_locker_beside_the_victim_strikes_from_a_place_of_its_own()
    {
        using var run = Raid.Begin("Level_1_Mission01");
        var cook = Raid.Garrison.MinBy(human => human.health.data.Value)!;
        var locker = Scenes.All<HidingSpot>().MinBy(spot => Vector3.Distance(spot.ExternalTile!.Transform.Position, cook.Transform.Position))!;
        List<Entity> pair = [Raid.Swarm.First(alien => alien.Name == "Matriarch"), Raid.Swarm.First(alien => alien.Name == "Grunt")];
        // The Matriarch would leave room for a third.
        Raid.Swarm.Except(pair).Single().Exile();
        pair.ForEach(alien => alien.SetActionPoints(20));
        run.Orders.Hide(pair[1], locker);
        cook.SetHealth(60);
        run.UntilOrdersAreTaken();
        GroupAttack.Instance.ToggleGroupAttack(true);

        Order(run, pair[0], cook);
        Assert.Equal(locker.ExternalTile, pair[0].actions!.action!.EndTile);
        Order(run, pair[1], cook);
        var struck = new HashSet<Entity>();
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, _) => struck.Add(attacker));
        GroupAttack.Instance.StartGroupAttack();
        run.Until(() => !pair.Exists(hunter => hunter.actions!.HasOrder), seconds: 30);

        Assert.Equal(pair.ToHashSet(), struck);
    }

    [Theory]
    [InlineData("locker", 1)]
    [InlineData("locker", -1)]
    [InlineData("vent", 1)]
    [InlineData("vent", -1)]
    public void Who_comes_out_before_a_guards_eyes_or_behind_his_back_strikes_as_hard_as_promised(string kind, int looksAway)
    {
        using var run = Raid.Begin("Level_Outpost");
        var (guard, grunt) = (Raid.Garrison.First(human => human.Name == "LowGuard"), Raid.Swarm.First(alien => alien.Name == "Grunt"));
        var spot = Scenes.All<HidingSpot>().First(spot => spot.Object.Active && spot.Get<Vent>().Alive() == (kind == "vent"));
        // Only he who comes out is to be seen.
        Raid.Swarm.ForEach(alien => alien.canBeSeen = alien == grunt);
        grunt.SetActionPoints(20);
        run.Orders.Hide(grunt, spot);
        var opening = spot.ExternalTile!.Transform.Position;
        var ahead = Maths.Normalise(opening - spot.Transform.Position with { Y = 0 });
        guard.movement.TeleportUnit(Tarnwick.Grid.Instance.GetGridObject<Tile>(opening + ahead)!.Transform);
        guard.Transform.LookAlong(ahead * looksAway);
        guard.SetHealth(60);
        (guard.dodge, grunt.MainAttack!.Crit) = (0, 0);
        grunt.SetActionPoints(20);
        run.LookRound();
        GroupAttack.Instance.ToggleGroupAttack(true);

        var promised = Order(run, grunt, guard);
        Assert.Equal(looksAway > 0, HUD.Instance!.damagePreview!.surpriseSign!.Active);
        GroupAttack.Instance.StartGroupAttack();
        run.Until(() => !grunt.actions!.HasOrder, seconds: 30);
        Assert.Equal(promised, 60 - guard.health.data.Value);
    }

    /// <summary>At work he sees nothing, until he hears the door.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(180)]
    public void Who_is_at_work_behind_a_door_is_struck_as_hard_as_promised(float facing)
    {
        using var run = Raid.Begin("Level_3_Reactor");
        var (matriarch, researcher) = (LifeformManager.Instance.Matriarch!, Raid.Garrison.Find(human => human.CurrentTile == At("13 4"))!);
        researcher.Transform.Rotation = Maths.Yaw(facing);
        researcher.SetHealth(60);
        (researcher.dodge, matriarch.MainAttack!.Crit) = (0, 0);
        Put(matriarch, "12 6");
        matriarch.SetActionPoints(12);
        run.LookRound();

        var promised = Shown(run, matriarch, researcher);
        Assert.Equal(facing == 180, HUD.Instance!.damagePreview!.surpriseSign!.Active);
        matriarch.commands!.OnCommand(researcher.Object);
        run.UntilOrdersAreTaken();
        Assert.Equal(promised, 60 - researcher.health.data.Value);
    }

    /// <summary>Answers the damage that the player is shown for it.</summary>
    internal static int Order(TestRun run, Entity hunter, Entity victim)
    {
        var damage = Shown(run, hunter, victim);
        Tarnwick.FindInteractableObjects.Instance.GACommand(hunter.Object, victim.Object);
        run.Frames(2);
        return damage;
    }

    /// <summary>The number over a victim while the hunter is selected.</summary>
    internal static int Shown(TestRun run, Entity hunter, Entity victim)
    {
        var pointer = Tarnwick.FindInteractableObjects.Instance;
        pointer.Select(hunter.Object);
        pointer.HoverEnter(victim.Object);
        run.Frames(2);
        var shown = HUD.Instance!.damagePreview!;
        Assert.True(shown.uiParent!.Active);
        return int.Parse(shown.previewText!.Text, CultureInfo.InvariantCulture);
    }
}
