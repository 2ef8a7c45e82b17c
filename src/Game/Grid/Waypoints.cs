namespace Tarnwick;

/// <summary>What searches read and write of one node.</summary>
struct Waypoint
{
    public IntVector2 Cell;
    public Vector3 Position;

    /// <summary>The last search that reached the node, and what it left there.</summary>
    public int Search;
    public int CameFrom;
    public int Diagonals;
    public int Distance;
}

/// <summary>
/// All path nodes by number. A search looks at most tiles of a level, each several times: side by side, what it needs of
/// them stays close to the processor.
/// </summary>
static class Waypoints
{
    static int count, living;

    /// <summary>None has the number 0, so that it can stand for no node.</summary>
    public static PathNode?[] Nodes { get; private set; } = new PathNode?[1024];
    public static Waypoint[] All { get; private set; } = new Waypoint[1024];

    /// <summary>The blocks of <see cref="Tarnwick.Links"/>, three for each node.</summary>
    public static int[] Links { get; private set; } = new int[1024 * 3 * Tarnwick.Links.Block];

    /// <summary>The new node's number.</summary>
    public static int Join(PathNode node)
    {
        living++;
        if (++count == All.Length)
        {
            Nodes = [.. Nodes, .. new PathNode?[Nodes.Length]];
            All = [.. All, .. new Waypoint[All.Length]];
            Links = [.. Links, .. new int[Links.Length]];
        }
        Nodes[count] = node;
        All[count] = new() { Cell = node.gridObject.position, Position = node.Transform.Position };
        Array.Clear(Links, count * 3 * Tarnwick.Links.Block, 3 * Tarnwick.Links.Block);
        return count;
    }

    /// <summary>Numbers begin anew when the last node is gone; before that, links may still name any of them.</summary>
    public static void Leave(int number)
    {
        Nodes[number] = null;
        if (--living == 0)
            count = 0;
    }
}
