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
        EntityVision.UpdateAllVision(_ => true);
        FogOfWarManager.Instance!.Recalculate(revealAll: true);
        run.UntilOrdersAreTaken();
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

    static void Aim(TestRun run, Entity user, string name, Component target)
    {
        var ability = user.abilities!.GetFirstAbilityInstance(name)!;
        Taps.Select(user.Object);
        ability.Run(ability.Begin());
        run.Frames(1);
        Taps.HoverEnter(target.Object);
        run.Frames(1);
        Taps.Click(target.Object);
        Taps.ResetSelections();
        run.Seconds(3);
    }

    static void Execute(TestRun run)
    {
        GroupAttack.Instance.StartGroupAttack();
        run.Until(() => !TurnManager.IsSomeoneDoingSomething, seconds: 30);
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
}
