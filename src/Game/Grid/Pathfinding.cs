namespace Tarnwick;

/// <summary>
/// The one search over the tiles: best first, with rules that the caller brings. It runs one search at a time and leaves
/// its costs on the nodes, so no rule may start another.
/// </summary>
public sealed class Pathfinding : Component
{
    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static Pathfinding Instance { get; private set; } = null!;

    protected override void OnCreate() => Instance = this;

    /// <summary>
    /// From the start to the end, both included; none when there is no way. Without an end it floods all that can be
    /// reached, for <see cref="GetExpandedNodes"/>.
    /// </summary>
    /// <param name="surrounding">Where the way can go on from a node.</param>
    /// <param name="allow">Whether a step may be taken; the second node already has its costs.</param>
    /// <param name="heuristic">Nodes with the smallest value come first; without it, those found first.</param>
    public List<PathNode>? FindPath(PathNode? start, PathNode? end, Func<PathNode, HashSet<PathNode>> surrounding,
        Func<PathNode, PathNode, bool> allow, Func<PathNode, PathNode, int> cost,
        Func<PathNode, PathNode?, float>? heuristic) => throw new NotImplementedException();

    /// <summary>What the last search looked at, the start first. The next search empties this very list.</summary>
    public List<PathNode> GetExpandedNodes() => throw new NotImplementedException();

    public static bool DefaultAllow(PathNode from, PathNode to) => true;
    public static int DefaultCost(PathNode from, PathNode to) => 1;

    /// <summary>2 for a step that changes both coordinates, else 1.</summary>
    public static int DefaultDiagonalCost(PathNode from, PathNode to) => throw new NotImplementedException();
    public static float DefaultHeuristic(PathNode node, PathNode? end) => throw new NotImplementedException();
    public static float DefaultDistanceHeuristic(PathNode node, PathNode? end) => node.distance;

    public static bool IsDiagonal(PathNode? node1, PathNode? node2) => throw new NotImplementedException();

    /// <summary>A unit may cut a corner only where it could also walk around it, both ways.</summary>
    public static bool AllowDiagonal(PathNode? node1, PathNode? node2, Func<PathNode, bool>? test = null) =>
        throw new NotImplementedException();
}
