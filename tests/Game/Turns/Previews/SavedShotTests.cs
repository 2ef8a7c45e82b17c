using Game;
using QUON.Utils;
using Tarnwick;
using static Outpost;

/// <summary>In the outpost: the veteran hasn't fired in his own turn, and keeps his shot for the player's.</summary>
public sealed class SavedShotTests : IDisposable
{
    readonly TestRun run = Raid.Begin("Level_Outpost");
    readonly Entity veteran, guard, matriarch, grunt;

    public SavedShotTests()
    {
        (veteran, guard) = (First("HighGuard"), First("LowGuard"));
        (matriarch, grunt) = (First("Matriarch"), First("Grunt"));
        foreach (var other in Raid.Garrison.Concat(Raid.Swarm).Except([veteran, guard, matriarch, grunt]))
            other.Exile();
        veteran.MainAttack!.Crit = matriarch.dodge = grunt.dodge = 0;
        matriarch.SetHealth(60);
    }

    public void Dispose() => run.Dispose();

    /// <param name="watch">Where the veteran stands, and where he looks.</param>
    /// <param name="end">Her way's, or that of the guard whom she strikes.</param>
    [Theory]
    [InlineData("he sees her way", "12 5 270", "6 4", "8 6", "Matriarch -5")]
    [InlineData("he looks away", "12 5 90", "6 4", "8 6", "")]
    [InlineData("she comes within range when he has turned to her", "12 5 225", "4 4", "7 6", "Matriarch -5")]
    [InlineData("turning to her, he sees a Grunt who stands still", "12 5 225", "4 4", "6 4", "", "9 6")]
    [InlineData("she comes out of a locker before his eyes", "8 7 0", "8 10", "7 9", "Matriarch -5")]
    [InlineData("she opens a door, and he looks out beside it", "4 4 180", "3 1", "3 4", "Matriarch -5")]
    [InlineData("she opens the door before which she stands", "4 4 180", "3 3", "3 4", "Matriarch -5")]
    [InlineData("she opens a door before his eyes, and is out of sight behind it", "5 6 270", "2 6", "2 8", "")]
    [InlineData("she stops before a door", "4 4 180", "3 1", "3 3", "")]
    [InlineData("she goes up to a guard before his eyes", "12 5 270", "6 4", "guard", "Matriarch -5")]
    [InlineData("she goes up to a guard behind his back", "12 5 90", "6 4", "guard", "")]
    public void A_way_costs_in_shots_what_its_preview_shows(string _, string watch, string start, string end, string loss,
        string friend = "0 0")
    {
        Put(guard, "9 5 90");
        Put(grunt, friend);
        var spot = Scenes.All<HidingSpot>().Find(spot => spot.InternalTile == At(start));
        Put(matriarch, spot.Alive() ? "8 9" : start);
        if (spot.Alive())
            run.Orders.Hide(matriarch, spot);
        Put(veteran, watch);
        run.LookRound();
        var before = new[] { matriarch, grunt }.ToDictionary(unit => unit, unit => unit.health.data.Value);
        var pointer = FindInteractableObjects.Instance;

        pointer.Select(spot.Alive() ? spot.Object : matriarch.Object);
        pointer.HoverEnter(end == "guard" ? guard.Object : At(end).Object);
        run.Frames(2);
        var promised = ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object)
            .ConvertAll(mark => mark.Get<APCounter>()!.apValueTest!.Text);
        matriarch.commands!.OnCommand(pointer.Interactable!);
        run.UntilOrdersAreTaken();

        Assert.Equal(loss, string.Concat(before.Where(unit => unit.Key.health.data.Value < unit.Value)
            .Select(unit => $"{unit.Key.identifier} {unit.Key.health.data.Value - unit.Value}")));
        Assert.Equal(loss.Split(' ').Skip(1), promised);
    }

    [Theory]
    [InlineData("in the open", "12 5 270", "6 4", "9 6", "-5-5")]
    [InlineData("at a door that she opens, and behind it", "12 5 0", "10 8", "11 5", "-5-5")]
    [InlineData("at one who wears a helmet", "12 5 270", "6 4", "9 6", "-3-5")]
    public void Who_has_saved_two_shots_is_announced_with_both(string what, string watch, string start, string end, string shots)
    {
        if (what.EndsWith("helmet"))
            matriarch.abilities!.AddAbility(ProvingGround.Template("AccessoryBuffs/AccessoryGuardHelmet"));
        Put(guard, "0 0");
        Put(grunt, "0 1");
        Put(matriarch, start);
        Put(veteran, watch);
        (veteran.attackActions.max.Value, veteran.attackActions.data.Value) = (2, 2);
        run.LookRound();
        var pointer = FindInteractableObjects.Instance;
        pointer.Select(matriarch.Object);
        pointer.HoverEnter(At(end).Object);
        run.Frames(2);
        var promised = ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object)
            .ConvertAll(mark => mark.Get<APCounter>()!.apValueTest!.Text);
        matriarch.commands!.OnCommand(pointer.Interactable!);
        run.UntilOrdersAreTaken();
        Assert.Equal((60 - shots.Split('-').Skip(1).Sum(static shot => int.Parse(shot)), shots),
            (matriarch.health.data.Value, string.Concat(promised)));
    }

    /// <summary>The Grunt looks there already, and she once walked on while the veteran still turned to her.</summary>
    [Fact]
    public void The_shot_falls_where_it_was_shown_though_the_pointer_is_with_the_next_alien_by_then()
    {
        Put(veteran, "7 4 90");
        Put(guard, "0 0");
        Put(grunt, "3 5 90");
        Put(matriarch, "6 5");
        run.LookRound();
        var pointer = FindInteractableObjects.Instance;
        pointer.Select(matriarch.Object);
        pointer.HoverEnter(At("9 5").Object);
        run.Frames(2);
        var shown = ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object).Single().Transform.Position;
        Vector3? struck = null;
        GlobalEventsManager.Instance.onEntityAttacked.Add((_, victim) => struck = victim.Transform.Position);

        matriarch.commands!.OnCommand(pointer.Interactable!);
        pointer.Select(grunt.Object);
        pointer.HoverEnter(At("4 5").Object);
        run.UntilOrdersAreTaken();

        Assert.Equal(shown, struck);
    }

    /// <summary>The veteran has one shot for the two. When the Grunt got his order, it was to fall on him.</summary>
    [Theory]
    [InlineData("6 5", "4 4", "7 5", "Grunt")]
    [InlineData("3 5", "6 4", "7 5", "Matriarch")]
    public void The_last_of_a_group_to_get_an_order_is_shown_where_its_one_shot_will_fall(string from, string hers, string where, string victim)
    {
        Put(guard, "0 0");
        Put(grunt, from);
        Put(matriarch, hers);
        Put(veteran, "12 5 270");
        run.LookRound();
        var before = new[] { matriarch, grunt }.ToDictionary(unit => unit, unit => unit.health.data.Value);
        GroupAttack.Instance.ToggleGroupAttack(true);
        var pointer = FindInteractableObjects.Instance;
        foreach (var (unit, end) in new[] { (grunt, "8 5"), (matriarch, "8 6") })
        {
            unit.SetActionPoints(12);
            pointer.Select(unit.Object);
            pointer.HoverEnter(At(end).Object);
            run.Frames(2);
            var shot = ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object).Single();
            if (unit == matriarch)
                Assert.Equal(At(where).Transform.Position, shot.Transform.Position);
            pointer.GACommand(unit.Object, At(end).Object);
            pointer.ResetSelections();
            run.Frames(2);
        }
        Assert.Equal([At(where).Transform.Position], Shown());

        GroupAttack.Instance.StartGroupAttack();
        run.Frames(2);
        Assert.Empty(Shown());
        run.UntilOrdersAreTaken();

        Assert.Equal(victim, before.Single(unit => unit.Key.health.data.Value < unit.Value).Key.identifier);

        static IEnumerable<Vector3> Shown() =>
            ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object).Select(mark => mark.Transform.Position);
    }

    /// <summary>The first to get an order passes for a human, as Husks do, until the veteran is alarmed by the other.</summary>
    [Theory]
    [InlineData("3 2", "8 5", "Grunt")]
    [InlineData("8 4", "5 5", "Matriarch")]
    public void A_group_with_one_in_disguise_is_shown_the_shot_that_falls(string hers, string his, string victim)
    {
        Put(guard, "0 0");
        Put(matriarch, "3 4");
        matriarch.labels.Add("assimilated");
        Put(grunt, "4 5");
        Put(veteran, "12 5 270");
        run.LookRound();
        veteran.unit!.SetAlertState(Unit.AlertState.Calm, allowInterrupt: false);
        GroupAttack.Instance.ToggleGroupAttack(true);

        Plan(matriarch, hers);
        Plan(grunt, his);

        Assert.Equal(("-5", $"{victim} -5"), Strike());
    }

    /// <summary>That takes as long as some steps, and the Grunt would be in sight by then.</summary>
    [Fact]
    public void A_group_is_shown_where_the_shot_falls_when_one_of_it_comes_out_of_a_locker()
    {
        Put(guard, "9 9 90");
        Put(matriarch, "8 9");
        run.Orders.Hide(matriarch, Scenes.All<HidingSpot>().Find(static spot => spot.InternalTile == At("8 10"))!);
        Put(grunt, "6 8");
        Put(veteran, "8 7 0");
        run.LookRound();
        GroupAttack.Instance.ToggleGroupAttack(true);

        Plan(matriarch, guard);
        Plan(grunt, "7 9");

        Assert.Equal(At("8 9").Transform.Position,
            ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object).Single().Transform.Position);
        Assert.Equal(("-5", "Matriarch -5"), Strike());
    }

    /// <summary>She is chosen already, as by a key, and nothing is pointed at.</summary>
    [Fact]
    public void A_shot_that_an_ability_brings_upon_the_plan_is_shown_once_that_has_ended()
    {
        Put(guard, "0 0");
        Put(matriarch, "9 4");
        matriarch.abilities!.AddAbility(ProvingGround.Template("abilities/goliath/Roar"));
        Put(grunt, "6 4");
        Put(veteran, "12 5 90");
        run.LookRound();
        GroupAttack.Instance.ToggleGroupAttack(true);
        Plan(grunt, "8 6");
        FindInteractableObjects.Instance.Select(matriarch.Object);
        run.Frames(2);
        Assert.Empty(ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object));

        ProvingGround.Aim(matriarch.abilities.GetFirstAbilityInstance("Roar")!, matriarch);
        run.Seconds(1);
        run.UntilOrdersAreTaken();

        Assert.Equal(("-5", "Grunt -5"), Strike());
    }

    void Plan(Entity unit, string end) => Plan(unit, At(end));

    void Plan(Entity unit, Component target)
    {
        unit.SetHealth(60);
        unit.SetActionPoints(12);
        FindInteractableObjects.Instance.GACommand(unit.Object, target.Object);
        FindInteractableObjects.Instance.ResetSelections();
        run.Frames(2);
    }

    /// <summary>What the group is shown last, and what it loses.</summary>
    (string Shown, string Lost) Strike()
    {
        var shown = string.Concat(ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object)
            .Select(static mark => mark.Get<APCounter>()!.apValueTest!.Text));
        GroupAttack.Instance.StartGroupAttack();
        run.UntilOrdersAreTaken();
        return (shown, string.Concat(new[] { matriarch, grunt }.Where(static unit => unit.health.data.Value < 60)
            .Select(static unit => $"{unit.identifier} {unit.health.data.Value - 60}")));
    }

    /// <summary>The Grunt has held it open, and leaves it: for the group it stays open until the last has struck.</summary>
    [Fact]
    public void A_group_is_shown_the_shot_that_falls_through_a_door_which_stands_open()
    {
        Put(guard, "0 0");
        Put(matriarch, "5 5");
        Put(grunt, "2 7");
        run.LookRound();
        run.Orders.Walk(grunt, At("2 6"));
        Put(veteran, "2 9 180");
        run.LookRound();
        var (before, pointer) = (matriarch.health.data.Value, FindInteractableObjects.Instance);
        GroupAttack.Instance.ToggleGroupAttack(true);
        foreach (var (unit, end) in new[] { (grunt, "1 6"), (matriarch, "1 5") })
        {
            unit.SetActionPoints(12);
            pointer.GACommand(unit.Object, At(end).Object);
            pointer.ResetSelections();
            run.Frames(2);
        }
        var promised = string.Concat(ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object)
            .Select(static mark => mark.Get<APCounter>()!.apValueTest!.Text));

        GroupAttack.Instance.StartGroupAttack();
        run.UntilOrdersAreTaken();

        Assert.Equal(("-5", before - 5), (promised, matriarch.health.data.Value));
    }

    /// <summary>His own signs hang where his loss is told.</summary>
    [Theory]
    [InlineData("7 6")]
    [InlineData("7 5")]
    [InlineData("8 5")]
    public void What_a_way_of_one_tile_costs_can_be_read(string end)
    {
        Put(guard, "9 5 90");
        Put(grunt, "0 0");
        Put(matriarch, "8 6");
        Put(veteran, "12 5 270");
        run.LookRound();

        run.PointAt(matriarch.Object);
        run.PointAt(At(end).Object);
        run.Seconds(1);

        var shot = ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object).Single();
        var plate = SignSpacingTests.PlaceOnScreen(shot.Below<Picture>()!);
        Assert.DoesNotContain(new[] { matriarch, veteran }, unit => SignSpacingTests.PlaceOnScreen(unit).Overlaps(plate));
    }

    /// <summary>The counter covers the Grunt's whole way, and the veteran has no points left to come round it.</summary>
    [Fact]
    public void A_way_under_cover_neither_promises_nor_draws_a_shot()
    {
        Put(matriarch, "0 3");
        Put(grunt, "3 1");
        Put(veteran, "6 5 180");
        run.LookRound();
        veteran.ap.data.Value = 0;
        var pointer = FindInteractableObjects.Instance;

        pointer.Select(grunt.Object);
        pointer.HoverEnter(At("6 1").Object);
        run.Frames(2);
        var promised = ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object).Count;
        grunt.commands!.OnCommand(pointer.Interactable!);
        run.UntilOrdersAreTaken();

        Assert.Equal((grunt.health.max.Value, 0, 1), (grunt.health.data.Value, promised, veteran.attackActions.data.Value));
    }

    /// <summary>Nothing announces a shot at these deeds, and his goes to whom he sees move.</summary>
    [Theory]
    [InlineData("she strikes him through a shut door")]
    [InlineData("a Grunt evolves")]
    [InlineData("a Grunt hatches")]
    public void Who_only_comes_to_be_seen_draws_no_shot(string deed)
    {
        var door = Door.doors.Find(door => !door.isLocked && door.state == Door.DoorState.Closed)!;
        var isBehindDoor = deed.EndsWith("door");
        Put(guard, "0 0");
        Put(veteran, "12 5 270");
        Put(grunt, "9 5");
        Put(matriarch, "8 4");
        if (isBehindDoor)
        {
            Put(grunt, "0 1");
            matriarch.movement.TeleportUnit(door.sideA[0].tile!.Transform);
            veteran.movement.TeleportUnit(door.sideB[0].tile!.Transform);
            veteran.Transform.Rotation = Maths.Look(matriarch.Transform.Position - veteran.Transform.Position);
        }
        veteran.SetHealth(60);
        ProvingGround.Biomass = 50;
        EntityVision.UpdateAllVision(_ => true);
        run.UntilOrdersAreTaken();
        var (seen, shots) = (veteran.vision!.EnemiesInVision.ToList(), veteran.attackActions.data.Value);

        if (isBehindDoor)
            run.Orders.Strike(matriarch, veteran);
        else if (deed.EndsWith("evolves"))
            Use(grunt, "Transform To Disruptor", grunt);
        else
            Use(matriarch, "abl_active_spawnGrunt", At("9 4"));
        run.Seconds(5);
        run.UntilOrdersAreTaken();

        Assert.NotEmpty(veteran.vision.EnemiesInVision.Except(seen));
        Assert.Equal((1, 1), (shots, veteran.attackActions.data.Value));

        static void Use(Entity user, string ability, Component target) =>
            ProvingGround.Aim(user.abilities!.GetFirstAbilityInstance(ability)!, target);
    }

    static Entity First(string label) => Raid.Garrison.Concat(Raid.Swarm).First(unit => unit.HasLabel(label));
}
