/*
 * Checks which tiles a unit can reach, which way it takes and what a teleport reports. Each level
 * is drawn as text and turned into a grid by DrawnLevel; Place puts living units on it, and Cells
 * writes nodes as pairs of digits, so "21" is X 2, Y 1. The search methods get
 * EntityMovement.AllowMove wrapped in a lambda, and its flags and points decide about each step
 * from one node to the next.
 */
using Tarnwick;

public sealed class EntityMovementTests
{
    const string Room = """
        +---+---+---+---+---+
        | a   a   a   a   a |
        +   +   +   +   +   +
        | a   a   a   a   a |
        +   +   +   +   +   +
        | a   a   a   a   a |
        +---+---+---+---+---+
        """;

    /// <summary>
    /// Y counts from the bottom up. The two short lines at the end add an empty row 0, so the four
    /// open cells lie in row 1, as in the middle row of the room.
    /// </summary>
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
        // The grid has to learn where the unit stands, or it would not block the others.
        unit.UpdateGridObjects();
        return unit;
    }

    /// <summary>
    /// No path at all and an empty one both give an empty string. The digits are unambiguous only
    /// while coordinates stay below 10.
    /// </summary>
    static string Cells(IEnumerable<PathNode>? nodes) =>
        string.Join(' ', (nodes ?? []).Select(node => $"{node.Cell.x}{node.Cell.y}"));

    [Fact]
    public void A_unit_reaches_what_it_can_pay_for_and_nobody_stands_on()
    {
        using var level = new DrawnLevel(Room);
        foreach (var node in level.Grid.GetAllGridObjectsWithComponent<PathNode>())
            node.tile.tileFOW.fowState = TileVisibilityState.Visible;
        // This tile is free but unseen, and the reach must leave it out.
        level[0, 1].tile.tileFOW.fowState = TileVisibilityState.Blackout;
        var unit = Place(level, 0, 0, Faction.Alien);
        Place(level, 1, 0, Faction.Alien);
        // This human does not obstruct, so unlike the alien on 1,0 he leaves his tile open.
        Place(level, 1, 1, Faction.Human).movement.isObstruction = false;

        string Reached(int points) => Cells(unit.movement.GetMoveAreaNodes(level[0, 0], (from, to) =>
            EntityMovement.AllowMove(from, to, unit, true, false, false, points)).OrderBy(node => node.Cell.x * 10 + node.Cell.y));

        // Both straight steps are barred, one by the dark and one by the alien. What remains is
        // the diagonal to 1,1, which costs 2, so a single point leads nowhere.
        Assert.Equal("00", Reached(points: 1));
        Assert.Equal("00 11", Reached(points: 2));
        // From 1,1 the third point pays for one straight step, to 1,2 or 2,1. Tile 2,2 would need
        // more.
        Assert.Equal("00 11 12 21", Reached(points: 3));
    }

    [Theory]
    [InlineData(Room, false, "01 11 20 31")]
    [InlineData(Room, true, "01 11 20 31")]
    [InlineData(Corridor, false, "")]
    [InlineData(Corridor, true, "01 11 21 31")]
    public void A_way_leads_around_others_and_through_them_only_where_it_must(string drawing, bool throughFriends, string way)
    {
        using var level = new DrawnLevel(drawing);
        var unit = Place(level, 0, 1, Faction.Alien);
        Place(level, 2, 1, Faction.Alien);
        // The unit in the room goes around the other on 2,1 by way of 2,0, even when it may pass
        // through friends. The corridor has no way around, so the flag decides there between a
        // path through 2,1 and none.
        Assert.Equal(way, Cells(unit.movement.GetPath(level[0, 1], level[3, 1], (from, to) =>
            EntityMovement.AllowMove(from, to, unit, false, throughFriends, false, null))));
    }

    [Fact]
    public void A_jump_counts_as_one_step_and_needs_a_free_tile()
    {
        using var level = new DrawnLevel(Room);
        var unit = Place(level, 0, 0, Faction.Alien);
        Place(level, 2, 2, Faction.Human);
        var heard = new List<string>();
        GlobalEventsManager.Instance.onEntityReachedTile += (_, from, to) => heard.Add($"all: {Cells([from.pathNode, to.pathNode])}");
        unit.events.onReachTile.Add((from, to) => heard.Add($"unit: {Cells([from.pathNode, to.pathNode])}"));

        // The human stands on this tile, so the jump is refused without any event or cost.
        unit.movement.TeleportUnit(level[2, 2].Transform);
        unit.movement.TeleportUnit(level[4, 1].Transform);

        // The global event comes first. The jump from 0,0 to 4,1 counts as one tile moved,
        // whatever its distance.
        Assert.Equal(["all: 00 41", "unit: 00 41"], heard);
        Assert.Equal((1, new IntVector2(4, 1)), (unit.movement.tilesMovedThisTurn.Value, unit.centerGridObject!.position));
    }
}
