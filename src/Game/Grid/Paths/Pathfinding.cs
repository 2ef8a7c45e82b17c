namespace Tarnwick;

/// <summary>
/// The one search over the tiles: best first, with rules that the caller brings. It runs one search at a time and leaves
/// its costs on the nodes, so no rule may start another.
/// </summary>
public sealed class Pathfinding : Component
{
    readonly List<PathNode> workingNodes = new(150);
    readonly List<int> expanded = new(150);
    readonly OpenNodes open = new();

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static Pathfinding Instance { get; private set; } = null!;

    protected override void OnCreate() => Instance = this;

    /// <summary>
    /// From the start to the end, both included; none when there is no way. Without an end it floods all that can be
    /// reached, for <see cref="GetExpandedNodes"/>. A node is reached once: from the first that leads to it, even if a
    /// cheaper way turns up later.
    /// </summary>
    /// <param name="surrounding">Where the way can go on from a node.</param>
    /// <param name="allow">
    /// Whether a step may be taken; the second node already has its costs, and no node it came from.
    /// </param>
    /// <param name="heuristic">Nodes with the smallest value come first; without it, those found first.</param>
    public List<PathNode>? FindPath(PathNode? start, PathNode? end, Func<PathNode, Links> surrounding,
        Func<PathNode, PathNode, bool> allow, Func<PathNode, PathNode, int> cost,
        Func<PathNode, PathNode?, float>? heuristic) =>
        FindPath(start, end, new CallersRules(end, surrounding, allow, cost, heuristic));

    internal List<PathNode>? FindPath<TRules>(PathNode? start, PathNode? end, TRules rules, List<PathNode>? into = null)
        where TRules : struct, ISearchRules
    {
        expanded.Clear();
        // While a level ends, its tiles leave before the last units do.
        if (!start.Alive() || !start.Waypoint.Node.Alive())
            return null;
        var (waypoints, search, goal) = (Waypoints.All, Waypoints.NextSearch(), end.Alive() ? end.Number : 0);
        (start.Waypoint.Search, start.Waypoint.CameFrom, start.Waypoint.Distance) = (search, 0, 0);
        open.Clear();
        open.Add(start.Number, 0);
        while (open.Count > 0)
        {
            var at = open.Take();
            expanded.Add(at);
            if (at == goal)
                return WayTo(goal, into);
            ref var here = ref waypoints[at];
            foreach (var next in rules.Surrounding(at).Numbers)
            {
                if (next <= 0 || waypoints[next].Search >= search)
                    continue;
                ref var there = ref waypoints[next];
                there.CameFrom = 0;
                there.Diagonals = here.Diagonals + (IsDiagonal(there.Cell - here.Cell) ? 1 : 0);
                there.Distance = here.Distance + rules.Cost(here, there);
                if (!rules.Allows(here, there))
                    continue;
                (there.CameFrom, there.Search) = (at, search);
                open.Add(next, rules.Key(here, there));
            }
        }
        return null;
    }

    /// <summary>What the last search looked at, the start first. Asked again, it fills this very list anew.</summary>
    public List<PathNode> GetExpandedNodes()
    {
        workingNodes.Clear();
        foreach (var number in expanded)
            workingNodes.Add(Waypoints.All[number].Node);
        return workingNodes;
    }

    public static bool DefaultAllow(PathNode from, PathNode to) => true;
    public static int DefaultCost(PathNode from, PathNode to) => 1;

    /// <summary>2 for a step that changes both coordinates, else 1.</summary>
    public static int DefaultDiagonalCost(PathNode from, PathNode to) => DiagonalCost(to.Cell - from.Cell);

    public static float DefaultHeuristic(PathNode node, PathNode? end) =>
        node.distance + (end.Alive() ? Vector3.Distance(node.Position, end.Position) : 0);

    public static float DefaultDistanceHeuristic(PathNode node, PathNode? end) => node.distance;

    public static bool IsDiagonal(int i, int j) => i != 0 && j != 0;

    /// <summary>Also true for nodes that lie further apart on a diagonal.</summary>
    public static bool IsDiagonal(PathNode? node1, PathNode? node2)
    {
        if (!node1.Alive() || !node2.Alive())
            return false;
        return IsDiagonal(node1.Cell - node2.Cell);
    }

    /// <summary>A unit may cut a corner only where it could also walk around it, both ways.</summary>
    public static bool AllowDiagonal(PathNode? node1, PathNode? node2, Func<PathNode, bool>? test = null)
    {
        if (!node1.Alive() || !node2.Alive())
            return false;
        var (x, y) = node2.Cell - node1.Cell;
        return IsCorner(node1.GetSurround(x, 0, test)) && IsCorner(node1.GetSurround(0, y, test));

        bool IsCorner(PathNode? corner) => node1.IsConnected(corner) && corner!.IsConnected(node2);
    }

    internal static bool IsDiagonal(IntVector2 way) => way.x != 0 & way.x * way.x == way.y * way.y;

    internal static int DiagonalCost(IntVector2 way) => way.x != 0 & way.y != 0 ? 2 : 1;

    static List<PathNode> WayTo(int end, List<PathNode>? into)
    {
        var length = 0;
        for (var at = end; at != 0; at = Waypoints.All[at].CameFrom)
            length++;
        var way = into ?? new(length);
        way.Clear();
        for (var at = end; at != 0; at = Waypoints.All[at].CameFrom)
            way.Add(Waypoints.All[at].Node);
        way.Reverse();
        return way;
    }

    readonly struct CallersRules(PathNode? end, Func<PathNode, Links> surrounding, Func<PathNode, PathNode, bool> allow,
        Func<PathNode, PathNode, int> cost, Func<PathNode, PathNode?, float>? heuristic) : ISearchRules
    {
        public Links Surrounding(int node) => surrounding(Waypoints.All[node].Node);
        public int Cost(in Waypoint from, in Waypoint to) => cost(from.Node, to.Node);
        public bool Allows(in Waypoint from, in Waypoint to) => allow(from.Node, to.Node);
        public float Key(in Waypoint from, in Waypoint to) => heuristic?.Invoke(to.Node, end) ?? 0;
    }
}

/// <summary>The four questions of a search. Rules that waypoints alone can answer never wait for a node's objects.</summary>
interface ISearchRules
{
    Links Surrounding(int node);
    int Cost(in Waypoint from, in Waypoint to);
    bool Allows(in Waypoint from, in Waypoint to);

    /// <summary>Of the nodes reached, that with the smallest key is looked at next.</summary>
    float Key(in Waypoint from, in Waypoint to);
}
