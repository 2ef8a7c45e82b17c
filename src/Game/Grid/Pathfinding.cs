namespace Tarnwick;

/// <summary>
/// The one search over the tiles: best first, with rules that the caller brings. It runs one search at a time and leaves
/// its costs on the nodes, so no rule may start another.
/// </summary>
public sealed class Pathfinding : Component
{
    readonly List<PathNode> workingNodes = new(150);
    readonly OpenNodes open = new();
    int callHash;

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
        Func<PathNode, PathNode?, float>? heuristic)
    {
        if (!start.Alive())
            return null;
        callHash++;
        workingNodes.Clear();
        open.Clear();
        var (waypoints, nodes) = (Waypoints.All, Waypoints.Nodes);
        waypoints[start.Number].Search = callHash;
        waypoints[start.Number].CameFrom = 0;
        waypoints[start.Number].Distance = 0;
        open.Add(start.Number, 0);
        while (open.Count > 0)
        {
            var at = open.Take();
            var node = nodes[at]!;
            workingNodes.Add(node);
            if (node == end)
                return WayTo(end);
            ref var here = ref waypoints[at];
            foreach (var number in surrounding(node).Numbers)
            {
                if (number <= 0 || waypoints[number].Search == callHash || nodes[number].OrNone() is not { } next)
                    continue;
                ref var there = ref waypoints[number];
                there.CameFrom = 0;
                there.Diagonals = here.Diagonals + (IsDiagonal(there.Cell - here.Cell) ? 1 : 0);
                there.Distance = here.Distance + cost(node, next);
                if (!allow(node, next))
                    continue;
                there.CameFrom = at;
                there.Search = callHash;
                open.Add(number, heuristic?.Invoke(next, end) ?? 0);
            }
        }
        return null;
    }

    /// <summary>What the last search looked at, the start first. The next search empties this very list.</summary>
    public List<PathNode> GetExpandedNodes() => workingNodes;

    public static bool DefaultAllow(PathNode from, PathNode to) => true;
    public static int DefaultCost(PathNode from, PathNode to) => 1;

    /// <summary>2 for a step that changes both coordinates, else 1.</summary>
    public static int DefaultDiagonalCost(PathNode from, PathNode to) =>
        from.Cell.x != to.Cell.x && from.Cell.y != to.Cell.y ? 2 : 1;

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

    static bool IsDiagonal(IntVector2 way) => way.x != 0 && Math.Abs(way.x) == Math.Abs(way.y);

    static List<PathNode> WayTo(PathNode end)
    {
        var way = new List<PathNode>(20);
        for (var node = end; node.Alive(); node = node.cameFrom)
            way.Add(node);
        way.Reverse();
        return way;
    }
}
