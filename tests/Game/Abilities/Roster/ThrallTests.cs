using Game;
using Game.Abilities;
using static Outpost;

/// <summary>In the outpost, a guard whom a Disruptor holds fights for the swarm until its next turn.</summary>
public sealed class ThrallTests : IDisposable
{
    readonly TestRun run = Raid.Begin("Level_Outpost");
    readonly Entity disruptor = Raid.Swarm.Find(alien => alien.Name == "Disruptor")!;
    readonly List<Entity> guards = Raid.Garrison.FindAll(human => human.HasAnyLabel(["LowGuard", "HighGuard"]));

    public void Dispose() => run.Dispose();

    void Enthrall(Entity guard)
    {
        disruptor.abilities!.AddAbility(ProvingGround.Template("abilities/disruptor/Enthrall"));
        run.Orders.Use(disruptor.abilities.GetFirstAbilityInstance("Enthrall")!, guard.Object);
        Assert.Equal(Faction.Alien, guard.faction);
    }

    static Tile Beside(Entity unit) =>
        unit.CurrentTile!.pathNode.movementConnections.First(node => !node.IsObstructedByEntity(null)).tile;

    /// <summary>They took him for an enemy still, and waited for good where they had gone after a noise.</summary>
    [Fact]
    public void Once_he_has_come_to_himself_his_fellows_look_into_a_noise_and_calm_down()
    {
        Raid.Swarm.ForEach(alien => alien.canBeSeen = false);
        disruptor.movement.TeleportUnit(Beside(guards[0]).Transform);
        Enthrall(guards[0]);
        run.EndTurn();
        Assert.Equal(Faction.Human, guards[0].faction);

        foreach (var guard in guards.Skip(1))
        {
            HearingSystem.Instance!.MakeSound(disruptor.Object, Beside(guard).Transform.Position, disruptor,
                HearingSystem.SoundType.Investigatable, HearingSystem.SoundRangeEnum.Range2);
            run.UntilOrdersAreTaken();
        }
        for (var turn = 0; turn < 5; turn++)
            run.EndTurn();

        Assert.DoesNotContain(guards, guard => guard.unit!.alertState == Unit.AlertState.Suspicious);
    }

    [Fact]
    public void Once_he_has_come_to_himself_he_still_knows_which_alien_he_had_seen()
    {
        var thrall = guards[0];
        Raid.Garrison.Where(human => human != thrall).ToList().ForEach(human => human.Object.SetActive(false));
        Put(thrall, "6 4 270");
        Put(disruptor, "4 4 90");
        run.LookRound();
        Assert.Contains(disruptor, thrall.unit!.enemyList);
        Enthrall(thrall);
        Assert.Null(thrall.unit.LastAlienTile);

        run.EndTurn();

        Assert.Equal(Faction.Human, thrall.faction);
        Assert.Contains(disruptor, thrall.unit.enemyList);
        Assert.NotNull(thrall.unit.LastAlienTile);
    }

    /// <summary>He had seen nobody for a turn when he was caught.</summary>
    [Fact]
    public void Once_he_has_come_to_himself_he_is_on_his_guard_and_shoots_whom_he_sees()
    {
        var (thrall, victims) = (guards[0], new List<Entity>());
        Raid.Garrison.Where(human => human != thrall).ToList().ForEach(human => human.Object.SetActive(false));
        Raid.Swarm.ForEach(alien => alien.SetHealth(99));
        thrall.events.onAttack.Add((_, victim) => victims.Add(victim));
        thrall.unit!.AssignNewPatrolRoute(null);
        thrall.unit.BecomeAlert();
        run.EndTurn();
        Put(thrall, "6 4 90");
        Put(disruptor, "4 4 90");
        Enthrall(thrall);
        Put(thrall, "6 4 270");
        run.LookRound();
        run.EndTurn();
        Assert.Equal((Faction.Human, Unit.AlertState.Alert), (thrall.faction, thrall.unit.alertState));

        run.EndTurn();

        Assert.Contains(disruptor, victims);
    }

    /// <summary>He stood there through his whole turn.</summary>
    [Theory]
    [InlineData("4 5 270", "7 5 90", "4 6")]
    [InlineData("6 6 90", "4 5 270", "7 6")]
    public void He_fights_also_when_he_has_his_back_to_his_fellows(string place, string fellowsPlace, string disruptorsPlace)
    {
        var (thrall, fellow, victims) = (guards[0], guards[1], new List<Entity>());
        Raid.Garrison.Where(human => human != thrall && human != fellow).ToList().ForEach(human => human.Object.SetActive(false));
        thrall.events.onAttack.Add((_, victim) => victims.Add(victim));
        fellow.unit!.AssignNewPatrolRoute(null);
        Put(thrall, place);
        Put(fellow, fellowsPlace);
        Put(disruptor, disruptorsPlace);
        run.LookRound();
        Enthrall(thrall);

        run.EndTurn();

        Assert.Contains(fellow, victims);
    }

    [Fact]
    public void Shot_by_his_fellows_he_is_no_loss_of_the_swarm()
    {
        Put(disruptor, "4 3");
        var (thrall, other) = (guards[0], guards[1]);
        Put(thrall, "6 4 270");
        other.movement.TeleportUnit(Beside(thrall).Transform);
        other.unit!.BecomeAlert();
        run.UntilOrdersAreTaken();
        (thrall.health.data.Value, thrall.dodge) = (1, 0);
        Enthrall(thrall);
        var swarm = Raid.Swarm.Count(alien => alien != thrall);

        run.EndTurn();

        Assert.Equal((false, swarm, 0), (thrall.Alive() && thrall.IsAlive, Raid.Swarm.Count, Raid.Mission.recentMissionStats.unitsLost));
    }

    /// <summary>They stayed calm, and had no ear for his shots.</summary>
    [Fact]
    public void Who_sees_him_change_sides_goes_for_him()
    {
        var (thrall, fellow) = (guards[0], guards[1]);
        Raid.Garrison.Where(human => human != thrall && human != fellow).ToList().ForEach(human => human.Object.SetActive(false));
        Raid.Swarm.ForEach(alien => alien.canBeSeen = false);
        Put(disruptor, "4 4 90");
        Put(thrall, "6 4 270");
        Put(fellow, "8 4 270");
        run.LookRound();
        var victims = new List<Entity>();
        fellow.events.onAttack.Add((_, victim) => victims.Add(victim));

        Enthrall(thrall);
        Assert.Equal(Unit.AlertState.Alert, fellow.unit!.alertState);
        run.EndTurn();

        Assert.Contains(thrall, victims);
    }
}
