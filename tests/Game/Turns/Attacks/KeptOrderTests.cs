using Game;
using Game.Abilities;
using Tarnwick;
using static Outpost;

/// <summary>In the shipped missions: what is ordered or done later, while a group attack is planned, spoils no order.</summary>
public sealed class KeptOrderTests
{
    static FindInteractableObjects Taps => FindInteractableObjects.Instance;

    static TestRun Begin(string level, params (string Name, string Place)[] units)
    {
        var run = Raid.Begin(level);
        foreach (var (name, place) in units)
            Put(One(name), place);
        run.LookRound();
        GroupAttack.Instance.ToggleGroupAttack(true);
        return run;
    }

    static Entity One(string name) => Raid.Swarm.Concat(Raid.Garrison).First(unit => unit.Name == name);

    static void Order(TestRun run, Entity unit, Component target)
    {
        Tell(run, unit, target);
        Assert.True(unit.actions!.IsOrderPrepared);
    }

    static void Tell(TestRun run, Entity unit, Component target)
    {
        Taps.Select(unit.Object);
        Taps.HoverEnter(target.Object);
        run.Frames(2);
        Taps.GACommand(unit.Object, target.Object);
        // Else whoever selects the unit again points at its order's end, and takes it back.
        Taps.ResetSelections();
        run.Frames(2);
    }

    static Ability Of(Entity user, string name) => user.abilities!.GetFirstAbilityInstance(name)!;

    static void Aim(TestRun run, Entity user, string name, Component target)
    {
        var ability = Of(user, name);
        Taps.Select(user.Object);
        ability.Run(ability.Begin());
        run.Frames(1);
        Taps.HoverEnter(target.Object);
        run.Frames(1);
        Taps.Click(target.Object);
        Taps.ResetSelections();
        run.Seconds(3);
    }

    /// <summary>Answers what the player is told meanwhile.</summary>
    static string Execute(TestRun run)
    {
        var told = "";
        GroupAttack.Instance.StartGroupAttack();
        run.Until(() =>
        {
            told += string.Concat(InfoNotificationManager.Instance!.notificationAreaParent!.AllBelow<Label>().Select(note => note.Text));
            return !TurnManager.IsSomeoneDoingSomething;
        }, seconds: 30);
        return told;
    }

    [Fact]
    public void Nobody_hatches_where_another_will_stand()
    {
        using var run = Begin("Level_Outpost", ("Matriarch", "3 2"), ("Grunt", "4 0"));
        ProvingGround.Biomass = 20;
        var brood = Raid.Swarm.Count;
        Order(run, One("Grunt"), At(4, 2));

        Aim(run, One("Matriarch"), "abl_active_spawnGrunt", At(4, 2));
        Assert.Equal(brood, Raid.Swarm.Count);
        Aim(run, One("Matriarch"), "abl_active_spawnGrunt", At(4, 3));
        Assert.Equal(brood + 1, Raid.Swarm.Count);

        Execute(run);
        Assert.Equal(At(4, 2), One("Grunt").CurrentTile);
    }

    [Fact]
    public void Where_no_order_ends_she_hatches_also_right_before_the_locker_in_which_she_hides()
    {
        using var ground = new ProvingGround();
        var mother = ground.Place("Matriarch", 1, 0);
        ProvingGround.Biomass = 20;
        ground.Do(mother, DefaultActions.Instance.enterHidingSpot, Scenes.All<HidingSpot>().Single());

        Aim(ground.Run, mother, "abl_active_spawnGrunt", At(1, 0));

        Assert.Equal(At(1, 0), One("Grunt").CurrentTile);
    }

    [Fact]
    public void Nobody_is_ordered_to_where_the_Matriarch_will_hatch()
    {
        using var run = Begin("Level_Outpost", ("Matriarch", "3 2"), ("Grunt", "4 0"));
        ProvingGround.Biomass = 20;
        Order(run, One("Matriarch"), At(3, 3));
        Aim(run, One("Matriarch"), "abl_active_spawnGrunt", At(4, 2));

        Tell(run, One("Grunt"), At(4, 2));
        Assert.False(One("Grunt").actions!.IsOrderPrepared);

        Execute(run);
        run.Until(() => Raid.Swarm.Exists(unit => unit.CurrentTile == At(4, 2)), seconds: 5);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_is_ordered_to_where_another_stands_though_that_one_is_to_leave(bool strikes)
    {
        using var run = Begin("Level_Outpost", ("LowGuard", "6 4 90"), ("Grunt", "3 4"), ("Disruptor", "1 4"));
        Order(run, One("Grunt"), strikes ? One("LowGuard") : At(5, 5));

        Assert.Equal("Grunt stands in the way", global::Order.For(One("Disruptor"), At(3, 4).Object).Refusal);
        Tell(run, One("Disruptor"), At(3, 4));
        Assert.False(One("Disruptor").actions!.IsOrderPrepared);
    }

    [Fact]
    public void No_strike_is_promised_in_the_moment_in_which_the_group_s_key_is_let_go()
    {
        using var run = Begin("Level_Outpost", ("LowGuard", "6 4 90"), ("Grunt", "3 4"));
        Taps.Select(One("Grunt").Object);
        Signals.Press(Key.G);
        run.Frames(2);
        Signals.Release(Key.G);
        run.Frames(1);

        Taps.HoverEnter(One("LowGuard").Object);

        Assert.Empty(PathPrediction.Instance.predictionPath);
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void An_order_waits_for_the_group_or_not_as_the_switch_stands_also_as_its_key_is_let_go(bool isOn, bool strikes)
    {
        using var run = Begin("Level_Outpost", ("LowGuard", "6 4 90"), ("Grunt", "3 4"));
        var (grunt, guard) = (One("Grunt"), One("LowGuard"));
        var target = strikes ? guard.Object : At(4, 5).Object;
        guard.SetHealth(60);
        GroupAttack.Instance.groupAttackToggle!.IsOn = !isOn;
        Taps.Select(grunt.Object);
        Signals.Press(Key.G);
        run.Frames(2);
        Taps.HoverEnter(target);
        Signals.Release(Key.G);
        run.Frames(1);

        if (isOn)
            Taps.GACommand(grunt.Object, target);
        else
            Taps.Command(grunt.Object, target);
        run.Seconds(5);

        Assert.Equal((isOn, isOn, isOn), (grunt.isGroupAttacking, grunt.actions!.IsOrderPrepared, grunt.CurrentTile == At(3, 4)));
        Assert.Equal(strikes && !isOn, guard.health.data.Value < 60);
    }

    [Fact]
    public void A_strike_that_is_changed_to_a_walk_goes_the_way_that_was_shown_though_another_will_stand_on_it()
    {
        using var run = Begin("Level_3_Reactor", ("LowGuard", "8 2 90"), ("Grunt", "3 2"), ("Disruptor", "4 1"));
        var (grunt, guard) = (One("Grunt"), One("LowGuard"));
        grunt.SetActionPoints(12);
        Order(run, grunt, guard);
        var end = grunt.actions!.action!.EndTile;
        Taps.Select(grunt.Object);
        Taps.HoverEnter(guard.Object);
        run.Frames(3);
        Order(run, One("Disruptor"), At(5, 2));

        Execute(run);
        Assert.Equal((end, At(5, 2)), (grunt.CurrentTile, One("Disruptor").CurrentTile));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pounce_strikes_whom_it_is_aimed_at_at_once_or_after_the_order(bool hasOrder)
    {
        using var run = Begin("Level_Outpost", ("LowGuard", "6 4 90"), ("Striker", "2 4"));
        var (striker, guard) = (One("Striker"), One("LowGuard"));
        guard.SetHealth(60);
        if (hasOrder)
            Order(run, striker, At(3, 5));

        Aim(run, striker, "Pounce", guard);
        if (hasOrder)
            Execute(run);

        Assert.True(guard.health.data.Value < 60);
        Assert.False(striker.HasAA || striker.actions!.HasOrder);
        Assert.Empty(QUON.Utils.ObjectPool.GetSpawned(DefaultPrefabs.Instance.TilePoint!.Object));
    }

    /// <summary>He has been struck by then, if only by itself, or has seen it come: it surprises nobody, and joins no other's strike.</summary>
    [Theory]
    [InlineData("7 5 90", "3 5", "4 5")]
    [InlineData("7 5 270", "3 5", "4 5")]
    [InlineData("0 5 180", "4 6", "1 4", false)]
    [InlineData("7 5 90", "3 5", null, false)]
    public void A_pounce_that_waits_for_the_group_does_the_harm_that_it_shows(string post, string start, string? end, bool isStruck = true)
    {
        using var run = Begin("Level_Outpost", ("LowGuard", post), ("Striker", start), ("Grunt", "6 6"));
        var (striker, guard, harm) = (One("Striker"), One("LowGuard"), 0);
        (guard.dodge, striker.MainAttack!.Crit) = (0, 0);
        guard.SetHealth(60);
        guard.events.onImpact.Add(hit => harm = hit.Attacker == striker.Object ? hit.Damage : harm);
        if (isStruck)
            Order(run, One("Grunt"), guard);
        striker.attackActions.data.Value = striker.attackActions.max.Value = 2;
        Order(run, striker, end is null ? guard : At(end));
        Aim(run, striker, "Pounce", guard);
        var shown = HUD.Instance!.damagePreview!.previewText!.Text;

        Execute(run);

        Assert.Equal(shown, $"{harm}");
    }

    [Theory]
    [InlineData("he is dead", "Disruptor", "Acid")]
    [InlineData("he is alert", "Goliath", "Devour")]
    [InlineData("he has stepped there", "Matriarch", "abl_active_spawnGrunt")]
    public void What_was_chosen_ahead_and_has_lost_its_sense_costs_nothing_and_the_player_is_told(string why, string type, string name)
    {
        using var ground = new ProvingGround();
        var (user, grunt, guard) = (ground.Place(type, 1, 2), ground.Place("Grunt", 4, 1), ground.Dummy("LowGuard", 5, 2, 90));
        ProvingGround.Biomass = 20;
        guard.SetHealth(1);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        GroupAttack.Instance.ToggleGroupAttack(true);
        Order(ground.Run, user, At(4, 2));
        Aim(ground.Run, user, name, type == "Matriarch" ? At(4, 3) : guard);
        Assert.Equal(Of(user, name), user.abilities!.ChosenAhead);
        if (why == "he is dead")
            Order(ground.Run, grunt, guard);
        user.events.onReachTile.Add((_, _) =>
        {
            if (why == "he is alert")
                guard.unit!.BecomeAlert();
            else if (why == "he has stepped there")
                Put(guard, 4, 3);
        });
        var (points, swarm) = (user.ap.data.Value - 3, Raid.Swarm.Count);

        var told = Execute(ground.Run);

        Assert.Equal((points, 1, 0, swarm),
            (user.ap.data.Value, user.attackActions.data.Value, Of(user, name).currentCooldown, Raid.Swarm.Count));
        Assert.Contains(LocaliseUtil.GetTerm("ui/abilities/target_lost"), told);
    }

    [Fact]
    public void What_was_chosen_ahead_waits_for_the_order_that_takes_the_place_of_the_first()
    {
        using var run = Begin("Level_Outpost", ("Matriarch", "3 2"));
        ProvingGround.Biomass = 40;
        var brood = Raid.Swarm.Count;
        Order(run, One("Matriarch"), At(3, 3));
        Aim(run, One("Matriarch"), "abl_active_spawnGrunt", At(4, 2));

        Order(run, One("Matriarch"), At(4, 3));
        Execute(run);

        run.Until(() => Raid.Swarm.Count > brood, seconds: 5);
    }

    [Theory]
    [InlineData("has died meanwhile")]
    [InlineData("has come over to the swarm")]
    public void Nobody_walks_up_to_strike_one_who(string what)
    {
        using var ground = new ProvingGround();
        var (grunt, disruptor, guard) = (ground.Place("Grunt", 1, 1), ground.Place("Disruptor", 3, 3), ground.Dummy("LowGuard", 6, 2, 90));
        disruptor.abilities!.AddAbility(ProvingGround.Template("abilities/disruptor/Enthrall"));
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        GroupAttack.Instance.ToggleGroupAttack(true);
        Order(ground.Run, grunt, guard);
        if (what == "has died meanwhile")
            guard.health.data.Value = 0;
        else
            Aim(ground.Run, disruptor, "Enthrall", guard);
        ground.Run.Seconds(5);
        Assert.False(guard.uiInfo!.groupAttackMarker!.markerParent.Active);

        var told = Execute(ground.Run);

        Assert.Equal((At(1, 1), grunt.ap.max.Value), (grunt.CurrentTile, grunt.ap.data.Value));
        Assert.Contains(LocaliseUtil.GetTerm("ui/battle/nobody_to_strike"), told);
    }

    [Theory]
    [InlineData("Matriarch", "abl_active_spawnGrunt", "ui/abilities/no_points")]
    [InlineData("Grunt", "abl_active_swmOverwatch", "ui/abilities/no_attack")]
    [InlineData("Grunt", "Transform To Striker", "ui/abilities/no_biomass")]
    public void What_the_orders_leave_nothing_for_cannot_be_chosen_ahead(string type, string name, string why)
    {
        using var ground = new ProvingGround();
        Entity[] two = [ground.Place(type, 2, 2), ground.Place("Grunt", 2, 4)];
        var guard = ground.Dummy("LowGuard", 4, 2, 90);
        ProvingGround.Biomass = 20;
        foreach (var unit in two)
            unit.abilities!.AddAbility(ProvingGround.Template("abilities/Transform To Striker"));
        if (type == "Matriarch")
            two[0].SetActionPoints(2);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        GroupAttack.Instance.ToggleGroupAttack(true);
        Assert.Null(AbilityUse.WhyNot(Of(two[0], name)));

        Order(ground.Run, two[1], At(3, 4));
        if (name == "Transform To Striker")
            Aim(ground.Run, two[1], name, two[1]);
        Order(ground.Run, two[0], name == "abl_active_swmOverwatch" ? guard : At(2, 3));

        Assert.Equal(why, AbilityUse.WhyNot(Of(two[0], name)));
    }

    [Fact]
    public void An_ability_can_be_aimed_at_where_the_order_ends()
    {
        using var run = Begin("Level_Outpost", ("Grunt", "4 0"));
        var grunt = One("Grunt");
        Order(run, grunt, At(4, 2));

        Aim(run, grunt, "Lure", At(4, 2));

        Assert.Equal((true, Of(grunt, "Lure")), (grunt.actions!.IsOrderPrepared, grunt.abilities!.ChosenAhead));
    }

    [Fact]
    public void Who_lies_in_wait_stays_down_while_others_strike()
    {
        using var run = Begin("Level_Outpost", ("LowGuard", "6 4 90"), ("Grunt", "4 0"), ("Disruptor", "4 3"));
        var grunt = One("Grunt");
        run.Orders.Use(Of(grunt, "abl_active_swmOverwatch"), grunt.Object);
        Order(run, One("Disruptor"), One("LowGuard"));

        Execute(run);

        Assert.Equal((true, true), (grunt.abilities!.HasAbilityInstance("Bite"), grunt.AniController!.GetBool("InOverwatch")));
    }

    /// <summary>Three saved shots take longer than anybody's patience.</summary>
    [Fact]
    public void Who_is_to_stand_where_another_is_shot_at_gets_there()
    {
        using var ground = new ProvingGround();
        Entity[] grunts = [ground.Place("Grunt", 2, 2, prepare: Hide), ground.Place("Grunt", 0, 2, prepare: Hide)];
        foreach (var (x, y) in new[] { (6, 0), (6, 4), (7, 1) })
            ground.Place("HighGuard", x, y, 270);
        var shots = 0;
        GlobalEventsManager.Instance.onEntityAttacked.Add((_, _) => shots++);
        GroupAttack.Instance.ToggleGroupAttack(true);
        foreach (var grunt in grunts)
        {
            grunt.canBeSeen = true;
            grunt.SetHealth(500);
            grunt.SetActionPoints(12);
            Order(ground.Run, grunt, At(grunt == grunts[0] ? 8 : 3, 2));
        }

        GroupAttack.Instance.StartGroupAttack();
        ground.Run.Until(() => !TurnManager.IsSomeoneDoingSomething, seconds: 60);
        Assert.Equal((3, At(8, 2), At(3, 2)), (shots, grunts[0].CurrentTile, grunts[1].CurrentTile));

        static void Hide(Entity grunt) => grunt.canBeSeen = false;
    }

    [Fact]
    public void Who_is_shot_on_its_way_answers_before_the_others_have_come_and_goes_on()
    {
        using var ground = new ProvingGround();
        var (goliath, grunt, guard) = (ground.Place("Goliath", 4, 1), ground.Place("Grunt", 0, 4), ground.Place("HighGuard", 5, 2, 270));
        guard.SetHealth(60);
        goliath.abilities!.AddAbility(ProvingGround.Template("abilities/goliath/Riposte"));
        grunt.SetActionPoints(12);
        grunt.movement.walkSpeed = 1;
        var isBefore = false;
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, _) => isBefore |= attacker == goliath && grunt.movement.IsUnderWay);
        GroupAttack.Instance.ToggleGroupAttack(true);
        Order(ground.Run, goliath, At(4, 3));
        Order(ground.Run, grunt, At(8, 4));

        Execute(ground.Run);
        Assert.Equal((At(4, 3), At(8, 4), true), (goliath.CurrentTile, grunt.CurrentTile, isBefore));
    }

    /// <summary>Begun side by side, both blows would land at once, the ordered one at the price of the answer: for nothing.</summary>
    [Fact]
    public void Who_is_shot_where_it_is_to_strike_answers_that_first_and_then_pays_for_its_own_blow()
    {
        using var ground = new ProvingGround();
        foreach (var x in new[] { 5, 6 })
            ground.Dummy("Grunt", x, 2);
        var (goliath, guard) = (ground.Place("Goliath", 4, 4), ground.Place("HighGuard", 5, 1, 270));
        guard.SetHealth(60);
        goliath.abilities!.AddAbility(ProvingGround.Template("abilities/goliath/Riposte"));
        var blows = new HashSet<int>();
        GlobalEventsManager.Instance.onEntityAttacked.Add((attacker, _) => blows.Add(attacker == goliath ? Time.Frame : 0));

        ground.Do(goliath, DefaultActions.Instance.attack, guard);
        ground.Settle();
        // The guard's shot counts as one.
        Assert.Equal((3, 0), (blows.Count, goliath.attackActions.data.Value));
    }
}
