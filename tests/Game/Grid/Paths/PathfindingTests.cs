using Tarnwick;

public class PathfindingTests
{
    const string Room = """
        +---+---+---+---+
        | a   a   a   a |
        +   +---+---+   +
        | a | b   b | a |
        +   +---+---+   +
        | a   a   a   a |
        +---+---+---+---+
        """;

    static string Names(IEnumerable<PathNode>? nodes) =>
        nodes == null ? "none" : string.Join(" ", nodes.Select(node => $"{node.Cell.x}{node.Cell.y}"));

    static List<PathNode>? Find(PathNode? from, PathNode? to, Func<PathNode, PathNode, bool>? allow = null,
        Func<PathNode, PathNode, int>? cost = null, Func<PathNode, PathNode?, float>? heuristic = null) =>
        Pathfinding.Instance.FindPath(from, to, node => node.movementConnections, allow ?? Pathfinding.DefaultAllow,
            cost ?? Pathfinding.DefaultCost, heuristic);

    [Fact]
    public void A_path_runs_from_start_to_end_and_stays_when_the_next_is_found()
    {
        using var level = new DrawnLevel(Room);

        var path = Find(level[0, 1], level[3, 1]);
        Assert.Equal("01 00 10 20 30 31", Names(path));
        Assert.Equal("00", Names(Find(level[0, 0], level[0, 0])));
        Assert.Equal("none", Names(Find(level[0, 0], level[1, 1])));
        Assert.Equal("none", Names(Find(null, level[1, 1])));
        Assert.Equal("01 00 10 20 30 31", Names(path));

        level[1, 0].Object.DestroyNow();
        Assert.Equal("01 02 12 22 32 31", Names(Find(level[0, 1], level[3, 1])));
    }

    [Fact]
    public void Without_an_end_the_search_floods_all_that_is_allowed()
    {
        using var level = new DrawnLevel(Room);
        level[0, 0].diagonals = 1;

        Assert.Null(Find(level[0, 0], null, (_, next) => next.distance <= 2));
        Assert.Equal("00 01 10 02 20", Names(Pathfinding.Instance.GetExpandedNodes()));
        Assert.All(Pathfinding.Instance.GetExpandedNodes(), node => Assert.Equal(1, node.diagonals));
        Assert.Same(level[1, 0], level[2, 0].cameFrom);
    }

    sealed class LastLook : Component
    {
        public string? found;

        protected internal override void OnDestroy()
        {
            Find(Get<PathNode>(), null);
            found = Names(Pathfinding.Instance.GetExpandedNodes());
        }
    }

    [Fact]
    public void Nobody_goes_anywhere_from_a_tile_that_is_leaving()
    {
        using var level = new DrawnLevel(Room);
        var look = level[0, 0].Object.Add<LastLook>();
        level[0, 0].Object.DestroyNow();
        Assert.Equal("", look.found);
    }

    [Fact]
    public void A_step_refused_from_one_side_may_be_taken_from_another()
    {
        using var level = new DrawnLevel(DrawnLevel.Room(2, 2));

        var path = Find(level[0, 0], level[1, 1], (from, next) => next != level[1, 1] || from == level[1, 0],
            Pathfinding.DefaultDiagonalCost);
        Assert.Equal("00 10 11", Names(path));
        Assert.Equal((2, 0), (level[1, 1].distance, level[1, 1].diagonals));

        Find(level[0, 0], level[1, 1], cost: Pathfinding.DefaultDiagonalCost);
        Assert.Equal((2, 1), (level[1, 1].distance, level[1, 1].diagonals));
    }

    [Theory]
    [InlineData(0.001f)]
    [InlineData(1)]
    [InlineData(300)]
    [InlineData(1e30f)]
    public void The_node_with_the_smallest_key_is_next_and_of_equals_the_first_found(float spread)
    {
        using var level = new DrawnLevel(DrawnLevel.Room(8, 4));
        // Keys in a wild order, some equal, some below zero.
        float Key(PathNode node, PathNode? end) => ((node.Cell.x * 37 + node.Cell.y * 11) % 7 - 3) * spread;
        // One that ends early leaves nodes open.
        Find(level[0, 0], level[2, 2], heuristic: Key);
        Find(level[3, 2], null, heuristic: Key);

        var open = new List<PathNode> { level[3, 2] };
        var seen = open.ToHashSet();
        foreach (var node in Pathfinding.Instance.GetExpandedNodes())
        {
            Assert.Same(open.MinBy(candidate => candidate == level[3, 2] ? 0 : Key(candidate, null)), node);
            open.Remove(node);
            open.AddRange(node.movementConnections.Where(seen.Add));
        }
        Assert.Empty(open);
        Assert.Equal(32, seen.Count);
    }
}
