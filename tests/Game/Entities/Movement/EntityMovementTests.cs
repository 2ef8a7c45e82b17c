using Game;
using Tarnwick;

public sealed class EntityMovementTests
{
    const string Corridor = """
        +---+---+---+---+
        | a   a   a   a |
        +---+---+---+---+
        |
        +
        """;

    static Entity Place(DrawnLevel level, int x, int y, Faction faction)
    {
        var unit = level.Place<Entity>(x, y);
        unit.faction = faction;
        unit.SetHealth(1);
        unit.UpdateGridObjects();
        return unit;
    }

    static string Cells(IEnumerable<PathNode>? nodes) =>
        string.Join(' ', (nodes ?? []).Select(node => $"{node.Cell.x}{node.Cell.y}"));

    [Fact]
    public void A_unit_reaches_what_it_can_pay_for_and_nobody_stands_on()
    {
        using var level = new DrawnLevel(Arena.Room);
        foreach (var node in level.Grid.GetAllGridObjectsWithComponent<PathNode>())
            node.tile.tileFOW.fowState = TileVisibilityState.Visible;
        level[0, 1].tile.tileFOW.fowState = TileVisibilityState.Blackout;
        var unit = Place(level, 0, 0, Faction.Alien);
        Place(level, 1, 0, Faction.Alien);
        Place(level, 1, 1, Faction.Human).movement.isObstruction = false;

        string Reached(int points) => Cells(unit.movement
            .GetMoveAreaNodes(level[0, 0], StepRule.Ordered(points))
            .OrderBy(node => node.Cell.x * 10 + node.Cell.y));

        Assert.Equal("00", Reached(points: 1));
        Assert.Equal("00 11", Reached(points: 2));
        Assert.Equal("00 11 12 21", Reached(points: 3));
    }

    [Theory]
    [InlineData(Arena.Room, false, "01 11 20 31")]
    [InlineData(Arena.Room, true, "01 11 20 31")]
    [InlineData(Corridor, false, "")]
    [InlineData(Corridor, true, "01 11 21 31")]
    public void A_way_leads_around_others_and_through_them_only_where_it_must(string drawing, bool throughFriends, string way)
    {
        using var level = new DrawnLevel(drawing);
        var unit = Place(level, 0, 1, Faction.Alien);
        Place(level, 2, 1, Faction.Alien);
        Assert.Equal(way, Cells(unit.movement.GetPath(level[0, 1], level[3, 1], new StepRule { goThroughFriendly = throughFriends })));
    }

    [Fact]
    public void A_way_is_barred_by_whatever_comes_to_stand_in_it_and_free_again_when_that_goes()
    {
        using var arena = new Arena("""
            +---+---+---+---+---+
            | a   a   a D b   b |
            +---+---+---+---+---+
            """, "{ D: { extends: props/Door } }");
        var (walker, other) = (arena.Place(0, 0, Faction.Alien), arena.Place(4, 0, Faction.Alien));
        var (middle, door) = (arena[1, 0].tile, arena[2, 0].tile.linkedDoor!);
        var orders = new SceneObject("Orders");
        orders.Add<GroupAttack>();
        orders.Add<PathPrediction>();
        orders.Add<DefaultPrefabs>();
        orders.Add<FindInteractableObjects>();
        (other.isGroupAttacking, walker.movement.isObstruction) = (true, false);
        Grid.Instance.GetAllGridObjectsWithComponent<TileFogOfWar>().ForEach(fog => fog.RevealTile());
        void Bars(Action comes, Action goes)
        {
            comes();
            Assert.Equal("", Way());
            goes();
            Assert.Equal("00 10 20 30", Way());
        }
        string Way() => Cells(walker.movement.GetPath(arena[0, 0], arena[3, 0], new StepRule { fogIsBlocking = true }));

        Bars(() => middle.tileFOW.fowState = TileVisibilityState.Blackout, () => middle.tileFOW.ShroudTile(true));
        Bars(() => door.isLocked = true, () => door.isLocked = false);
        Bars(() => Arena.Tell(other, arena.Actions.move, middle.Object), () => other.actions!.action!.Withdraw());

        var guard = arena.Place(4, 0, Faction.Human);
        Bars(() => guard.movement.TeleportUnit(middle.Transform), () => guard.enabled = false);
        Bars(() => guard.enabled = true, () => walker.movement.ignoreObstructions = true);
        Bars(() => walker.movement.ignoreObstructions = false, () => guard.Object.SetActive(false));
    }

    [Fact]
    public void A_hidden_unit_can_go_nowhere_while_somebody_stands_before_its_locker()
    {
        using var arena = new Arena("""
            +---+---+---+
            | .L  a   a |
            +---+---+---+
            """, "{ L: { extends: props/Locker, turn: 90 } }");
        var unit = arena.Place(0, 0, Faction.Alien);
        unit.hidingSpot = Scenes.First<HidingSpot>();
        string Area() => Cells(unit.movement.GetMoveAreaNodes(unit.MovementTile!.pathNode, new StepRule()));
        Assert.Equal("10 20", Area());

        arena.Place(1, 0, Faction.Alien);
        Assert.Equal("", Area());
    }

    [Theory]
    [InlineData(1, 0, "00")]
    [InlineData(2, 1, "00 10")]
    [InlineData(2, 0, "")]
    [InlineData(4, 9, "00 10 20 30")]
    public void An_attacker_walks_no_further_than_into_range(int away, int points, string way)
    {
        using var arena = new Arena();
        var (unit, guard) = (arena.Place(0, 0, Faction.Alien), arena.Place(away, 0, Faction.Human));

        Assert.Equal(way, Cells(unit.movement.GetPathInToAttackRange(guard.CurrentTile, unit.MainAttack!, guard,
            guard.Transform.Position, points)));
    }

    [Theory]
    [InlineData(Unit.AlertState.Alert, false, true)]
    [InlineData(Unit.AlertState.Suspicious, false, false)]
    [InlineData(Unit.AlertState.Alert, true, false)]
    public void Alarmed_units_run_unless_the_player_moves_them(Unit.AlertState state, bool isPlayers, bool runs)
    {
        using var run = new TestRun();
        var made = new SceneObject("Unit");
        made.SetActive(false);
        var unit = made.Add<Entity>();
        made.Add<EntityCommands>().isControllable = isPlayers;
        made.Add<Unit>().alertState = state;
        made.SetActive(true);

        Assert.Equal(runs, unit.movement.IsRunning);
    }

    [Fact]
    public void A_jump_counts_as_one_step_and_needs_a_free_tile()
    {
        using var level = new DrawnLevel(Arena.Room);
        var unit = Place(level, 0, 0, Faction.Alien);
        Place(level, 2, 2, Faction.Human);
        var heard = new List<string>();
        GlobalEventsManager.Instance.onEntityReachedTile.Add((_, from, to) => heard.Add($"all: {Cells([from.pathNode, to.pathNode])}"));
        unit.events.onReachTile.Add((from, to) => heard.Add($"unit: {Cells([from.pathNode, to.pathNode])}"));

        unit.movement.TeleportUnit(level[2, 2].Transform);
        unit.movement.TeleportUnit(level[4, 1].Transform);

        Assert.Equal(["all: 00 41", "unit: 00 41"], heard);
        Assert.Equal((1, new IntVector2(4, 1)), (unit.movement.tilesMovedThisTurn.Value, unit.centerGridObject!.position));
    }
}
