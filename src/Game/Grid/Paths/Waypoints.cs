namespace Tarnwick;

/// <summary>What searches read and write of one node.</summary>
struct Waypoint
{
    public PathNode Node;
    public IntVector2 Cell;
    public Vector3 Position;

    /// <summary>What may bar a step. The tile's fog, the tile and the cell keep them up to date.</summary>
    public bool IsUnseen, IsAtDoor, MayHoldUnits;

    /// <summary>The last search that reached the node, and what it left there.</summary>
    public int Search;
    public int CameFrom;
    public int Diagonals;
    public int Distance;
}

/// <summary>
/// All path nodes by number. A search looks at most tiles of a level, and their objects lie all over the memory: fetching
/// them takes many times as long as the search itself. Here, what it needs of them lies side by side.
/// </summary>
static class Waypoints
{
    static int count, living, callHash;

    /// <summary>All waypoints by their number. None has the number 0, so that it can stand for no node.</summary>
    public static Waypoint[] All { get; private set; } = new Waypoint[1];

    /// <summary>The blocks of <see cref="Tarnwick.Links"/>, for each <see cref="LinkKind"/>.</summary>
    public static int[][] Links { get; private set; } = [[], [], []];

    /// <summary>Higher than any that a search has left on a node, so that none needs clearing.</summary>
    public static int NextSearch() => ++callHash;

    /// <summary>Takes in a new node, and answers its number.</summary>
    public static int Join(PathNode node)
    {
        living++;
        if (++count == All.Length)
        {
            All = [.. All, .. new Waypoint[All.Length]];
            Links = Array.ConvertAll(Links, int[] (blocks) =>
                [.. blocks, .. new int[All.Length * Tarnwick.Links.Block - blocks.Length]]);
        }
        All[count] = new() { Node = node, Cell = node.gridObject.position, Position = node.Transform.Position };
        foreach (var blocks in Links)
            Array.Clear(blocks, count * Tarnwick.Links.Block, Tarnwick.Links.Block);
        return count;
    }

    /// <summary>Numbers begin anew when the last node is gone; before that, links may still name any of them.</summary>
    public static void Leave(int number)
    {
        // As if every search had been there already: none goes there.
        All[number] = All[number] with { Node = null!, Search = int.MaxValue };
        if (--living == 0)
            count = 0;
    }
}
