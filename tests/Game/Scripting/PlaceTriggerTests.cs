using Game.Abilities;
using Tarnwick;
using static Script;
using static TeleportUnitAction;
using static TurnManager;

public sealed class PlaceTriggerTests : IDisposable
{
    readonly Arena arena = new("""
        +---+---+---+---+---+---+
        | .L  a   a | b   b   .L|
        +   +   +   +   +   +   +
        | a   a   a D b   b   b |
        +   +   +   +   +   +   +
        | a   a   a | b   b   b |
        +---+---+---+---+---+---+
        """, "{ D: { extends: props/Door }, L: { extends: props/Locker, turn: 180 } }");

    readonly Entity alien;

    public PlaceTriggerTests() => alien = arena.Place(0, 0, Faction.Alien);

    public void Dispose() => arena.Dispose();

    Room East => arena[4, 0].tile.CurrentRoom!;

    [Theory]
    [InlineData(TurnType.Alien, "", "", 1)]
    [InlineData(TurnType.Any, "", "", 0)]
    [InlineData(TurnType.Human, "", "", 0)]
    [InlineData(TurnType.Alien, "Grunt", "", 0)]
    [InlineData(TurnType.Alien, "alien", "", 1)]
    [InlineData(TurnType.Alien, "", "Alien", 0)]
    public void A_room_is_entered_once_by_the_units_that_are_meant(TurnType side, string label, string ignored, int expected)
    {
        var times = Make<EnterRoomTrigger>(it =>
            (it.room, it.turnType, it.unitType, it.ignoreLabels, it.repeatingTrigger, it.mode) =
            (East, side, label, [ignored], true,
                label == "" ? default : EnterRoomTrigger.TriggerMode.SpecificUnit)).onTriggered.Counted();
        arena.Frames(1);

        alien.Reach(arena[1, 0]);
        Assert.Equal(0, times());
        alien.Reach(arena[3, 1]);
        alien.Reach(arena[4, 1]);

        Assert.Equal(expected, times());
    }

    [Fact]
    public void A_tile_stops_a_walk_and_another_trigger_knows_sides()
    {
        var stop = arena.Put<TileReachedTrigger>(1, 0);
        stop.label = "Alien";
        var forHumans = Make<UnitReachedTileTrigger>(it => it.targetGridObject = stop.Get<GridObject>());
        var forBoth = Make<UnitReachedTileTrigger>(it =>
            (it.targetGridObject, it.faction) = (stop.Get<GridObject>(), Faction.Human | Faction.Alien));
        arena.Frames(1);

        arena.Do(alien, arena.Actions.move, arena[2, 0].Object);

        Assert.Equal(arena[1, 0].tile, alien.CurrentTile);
        Assert.Equal((true, false, true), (stop.triggered, forHumans.triggered, forBoth.triggered));
    }

    [Theory]
    [InlineData(TileVisibleTrigger.LogicType.Or, false, TileVisibilityState.Blackout, true)]
    [InlineData(TileVisibleTrigger.LogicType.And, false, TileVisibilityState.Shroud, false)]
    [InlineData(TileVisibleTrigger.LogicType.And, true, TileVisibilityState.Shroud, true)]
    [InlineData(TileVisibleTrigger.LogicType.And, true, TileVisibilityState.Blackout, false)]
    public void Tiles_come_out_of_the_fog(TileVisibleTrigger.LogicType logic, bool shroud, TileVisibilityState second,
        bool expected)
    {
        var trigger = Make<TileVisibleTrigger>(it =>
            (it.gridObjects, it.logicType, it.includeShroud) = ([arena[4, 0].gridObject, arena[5, 0].gridObject], logic, shroud));
        arena.Frames(1);
        (arena[4, 0].tile.tileFOW.fowState, arena[5, 0].tile.tileFOW.fowState) = (TileVisibilityState.Visible, second);

        Bus.onTileVisibilityChange.Raise();

        Assert.Equal(expected, trigger.triggered);
    }

    [Fact]
    public void A_room_check_tells_where_the_unit_is_and_then_only_of_changes()
    {
        var check = Make<RoomCheckTrigger>(it => (it.entityToCheck, it.room) = (alien, East));
        var lists = new[] { check.isInRoomInitial, check.notInRoomInitial, check.enteredRoomEvent, check.leftRoomEvent }
            .Select(list => list.Counted()).ToList();
        arena.Frames(1);

        foreach (var x in new[] { 1, 4, 5, 2 })
        {
            alien.movement.TeleportUnit(arena[x, 0].Transform);
            alien.events.onMoveEnd.Raise();
        }

        Assert.Equal([0, 1, 1, 1], lists.Select(times => times()));
    }

    [Theory]
    [InlineData(UnitTypeEnum.Specific, true)]
    [InlineData(UnitTypeEnum.Label, true)]
    [InlineData(UnitTypeEnum.AnyFriendly, false)]
    public void Conditions_mean_listed_and_labelled_units_only(UnitTypeEnum units, bool expected)
    {
        var condition =
            Make<InRoomCondition>(it => (it.unitType, it.testEnts, it.labels, it.rooms) = (units, [alien], ["Alien"], [East]));
        Assert.False(condition.IsValidCondition);

        alien.movement.TeleportUnit(arena[4, 0].Transform);

        Assert.Equal(expected, condition.IsValidCondition);
    }

    [Fact]
    public void A_hiding_place_is_heard_of_by_the_unit_and_by_the_spot()
    {
        var spots = Scenes.All<Game.HidingSpot>().OrderBy(locker => locker.Transform.Position.X).ToList();
        var (spot, other) = (spots[0], spots[1]);
        Trigger Watch(UnitEventTrigger.EventTypeEnum kind, Game.HidingSpot? where) => Make<UnitEventTrigger>(it =>
            (it.eventType, it.unitType, it.UETEntersHiding.hs, it.UETExitsHiding.hs) = (kind, UnitTypeEnum.Any, where, where));
        Trigger[] triggers =
        [
            Make<HidingTrigger>(it => it.entity = alien), Watch(UnitEventTrigger.EventTypeEnum.EntersHidingSpot, spot),
            Watch(UnitEventTrigger.EventTypeEnum.EntersHidingSpot, other),
            Watch(UnitEventTrigger.EventTypeEnum.ExitsHidingSpot, null),
        ];
        arena.Frames(1);

        arena.Do(alien, arena.Actions.enterHidingSpot, spot.Object);
        Assert.Equal([true, true, false, false], triggers.Select(trigger => trigger.triggered));
        arena.Do(alien, arena.Actions.exitHidingSpot, spot.Object);

        Assert.True(triggers[3].triggered);
    }

    TeleportUnitAction Teleport(TeleportRandomMethodEnum method, bool mayRepeat, params int[] columns) =>
        Make<TeleportUnitAction>(it =>
        {
            (it.teleportObject, it.randomPosition, it.randomMethod) = (alien.Object, true, method);
            it.allowConsecutiveSamePosition = it.allowPreviousPosition = mayRepeat;
            it.positionsPool = [.. columns.Select(x => arena[x, 1].Object)];
        });

    List<int> Jumps(TeleportUnitAction teleport, int count) => [.. Enumerable.Range(0, count).Select(_ =>
    {
        teleport.DoAction();
        return alien.CurrentTile!.gridObject.x;
    })];

    [Theory]
    [InlineData(TeleportRandomMethodEnum.Shuffle)]
    [InlineData(TeleportRandomMethodEnum.TrueRandom)]
    public void A_teleport_is_told_before_it_and_avoids_the_last_two_places_and_those_where_somebody_stands(
        TeleportRandomMethodEnum method)
    {
        arena.Place(3, 1, Faction.Human);
        arena.Place(4, 1, Faction.Human).Kill();

        var (teleport, left) = (Teleport(method, mayRepeat: false, 1, 2, 3, 4), new List<int>());
        teleport.onPreTeleport.Add(() => left.Add(alien.CurrentTile!.gridObject.x));
        var places = Jumps(teleport, count: 12);

        Assert.Equal([0, .. places[..^1]], left);
        Assert.All(Enumerable.Range(0, 10), first => Assert.Equal([1, 2, 4], places[first..(first + 3)].Order()));
    }

    [Theory]
    [InlineData(TeleportRandomMethodEnum.Shuffle, 0)]
    [InlineData(TeleportRandomMethodEnum.TrueRandom, 3)]
    public void Only_a_truly_random_teleport_takes_an_occupied_place(TeleportRandomMethodEnum method,
        int expected)
    {
        arena.Place(3, 1, Faction.Human);

        Assert.Equal([expected], Jumps(Teleport(method, mayRepeat: true, 3), count: 1));
    }

    [Fact]
    public void A_pool_too_small_for_its_rules_is_refused()
    {
        Assert.Equal([0], Jumps(Teleport(default, mayRepeat: false, 1, 2), count: 1));

        Assert.Contains("Needs more than 2 entries", Assert.Single(arena.TakeErrors()));
    }

    [Fact]
    public void A_lesson_hears_of_its_own_tile_under_the_pointer_and_selected()
    {
        var hover = Make<TileHoverTrigger>(it => it.tileObj = arena[1, 0].Object);
        var select = Make<TileSelectTrigger>(it => it.trigger = hover);
        arena.Frames(1);

        foreach (var x in new[] { 2, 1 })
        {
            TutorialEvents.onTileHover.Raise(arena[x, 0].tile);
            TutorialEvents.onTileSelect.Raise(arena[x, 0].tile);
            Assert.Equal((x == 1, x == 1), (hover.triggered, select.triggered));
        }
    }

    [Theory]
    [InlineData("acid", true)]
    [InlineData("mend", false)]
    public void The_unit_on_a_tile_is_heard_to_begin_an_ability_by_a_part_of_its_name(string part, bool expected)
    {
        var spit = new SceneObject("AcidSpit", new Transform()).Add<Ability>();
        var trigger = Make<AbilityButtonTrigger>(it =>
            (it.triggeringUnitAtTile, it.abilityNameContains) = (arena[0, 0].tile.gridObject, part));

        alien.events.onAbilityBegin.Raise(spit, spit, alien);

        Assert.Equal(expected, trigger.triggered);
    }

    [Fact]
    public void What_a_level_forgot_to_set_is_named_and_passed_over()
    {
        var outside = Make<RoomCheckTrigger>().notInRoomInitial.Counted();
        Trigger[] triggers =
            [Make<TileHoverTrigger>(), Make<TileSelectTrigger>(), Make<MissionStateTrigger>(), Make<ParTurnsTrigger>()];
        arena.Frames(1);

        TutorialEvents.onTileHover.Raise(arena[1, 0].tile);
        TutorialEvents.onTileSelect.Raise(arena[1, 0].tile);
        Bus.onVictory.Raise();

        Assert.Equal(["entityToCheck.", "mission.", "mission.", "tileObj.", "trigger."],
            arena.TakeErrors().Select(error => error.Split(" has no ")[^1]).Order());
        Assert.Equal((0, false), (outside(), triggers.Any(trigger => trigger.triggered)));
    }
}
