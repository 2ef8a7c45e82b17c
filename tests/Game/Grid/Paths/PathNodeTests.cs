using Tarnwick;

public class PathNodeTests
{
    static string Names(IEnumerable<PathNode?> nodes) =>
        string.Join(" ", nodes.Select(node => node.Alive() ? $"{node.Cell.x}{node.Cell.y}" : "-"));

    [Fact]
    public void Units_walk_and_look_freely_within_a_room_but_cut_no_corners()
    {
        using var level = new DrawnLevel("""
            +---+---+---+---+
            | a   a   a | b |
            +   +---+   +   +
            | a | c | a | b |
            +   +---+   +   +
            | a   a   a | b |
            +---+---+---+---+
            """);

        // West, south, itself, north, east, then the diagonals: the order in which searches go on.
        Assert.Equal("10 20 21", Names(level[2, 0].movementConnections));
        Assert.Equal("00 01 10", Names(level[0, 0].movementConnections));
        Assert.Equal("11", Names(level[1, 1].movementConnections));
        Assert.Equal(Names(level[2, 0].movementConnections), Names(level[2, 0].visionConnections));
        Assert.Equal("21 31 30 10 11", Names(level[2, 0].allConnections));
        Assert.Equal("21 31 30 - - - 10 11", Names(level[2, 0].GetSurrounding(includeDisconnected: true)));
        Assert.Equal("21 - - - - - 10 -", Names(level[2, 0].GetSurrounding(includeDisconnected: false)));
        Assert.Equal("21 - - 10", Names(level[2, 0].GetAdjacent(includeDisconnected: false)));
    }

    [Fact]
    public void Scenery_bars_its_cell_and_the_corners_around_it_until_it_goes()
    {
        using var level = new DrawnLevel(DrawnLevel.Room(3, 3));
        var blocker = level.Place<PathRemoveConnections>(1, 1);
        blocker.SetBlockMoveTrue();

        Assert.Equal("", Names(level[1, 1].movementConnections));
        Assert.Equal("00 02", Names(level[0, 1].movementConnections.Where(node => node != level[0, 1]).Order(ByCell)));
        Assert.Contains(level[1, 1], level[0, 0].visionConnections);
        Assert.True(level[1, 1].tile.BlockedByScenery);
        Assert.False(level[1, 1].tile.CanBeInvestigated);

        blocker.Object.SetActive(false);
        Assert.Equal(9, level[1, 1].movementConnections.Count);
        Assert.Contains(level[1, 0], level[0, 1].movementConnections);

        blocker.Object.SetActive(true);
        Assert.False(level[0, 0].IsConnected(level[1, 1]));
        blocker.Object.DestroyNow();
        Assert.True(level[0, 0].IsConnected(level[1, 1]));
    }

    [Fact]
    public void A_floor_that_was_laid_twice_is_still_linked()
    {
        using var level = new DrawnLevel("""
            +---+---+---+
            | aT  aT  aT|
            +   +   +   +
            | aT  aT  aT|
            +   +   +   +
            | aT  aT  aT|
            +---+---+---+
            """, "{ T: { extends: grid/TileMarker } }");

        Assert.Equal(18, level[1, 1].movementConnections.Count);
    }

    static readonly Comparer<PathNode> ByCell =
        Comparer<PathNode>.Create((a, b) => (a.Cell.x, a.Cell.y).CompareTo((b.Cell.x, b.Cell.y)));

    [Fact]
    public void Hand_made_links_lead_into_other_rooms_one_way()
    {
        using var level = new DrawnLevel("""
            +---+---+---+
            | a   b | c |
            +---+---+---+
            """);
        PathConnect Below(int x) => new SceneObject("Link", level[x, 0].Object).Add<PathConnect>();
        var (from, to) = (Below(0), Below(1));
        Assert.True(from.CanConnect(level[1, 0].gridObject));
        Assert.False(from.CanConnect(level[0, 0].gridObject));
        Assert.False(to.CanConnect(level[2, 0].gridObject));

        from.manualPathConnections = [to];
        level.Grid.SendMessageToAllChildren("OnPathGenManualPhase");
        Assert.True(level[0, 0].IsConnected(level[1, 0]));
        Assert.False(level[1, 0].IsConnected(level[0, 0]));
    }

    [Fact]
    public void A_new_link_takes_the_place_of_the_last_that_left()
    {
        using var level = new DrawnLevel("""
            +---+---+---+---+
            | a   b   c   d |
            +---+---+---+---+
            """);
        var (a, b, c, d) = (level[0, 0], level[1, 0], level[2, 0], level[3, 0]);
        a.AddMoveConnections([b, c, b, null]);
        Assert.Equal("00 10 20", Names(a.movementConnections));

        a.RemoveMoveConnection(a);
        a.RemoveMoveConnection(b);
        a.AddMoveConnection(d);
        a.AddMoveConnection(b);
        Assert.Equal("10 30 20", Names(a.movementConnections));
        Assert.Equal(3, a.movementConnections.Count);
    }
}
