namespace Tarnwick;

/// <summary>A tile as paths, sight and sound know it: linked to its neighbours.</summary>
public sealed class PathNode : Component
{
    /// <summary>Every tile around it, whatever stands between.</summary>
    public HashSet<PathNode> allConnections { get; private set; } = [];

    /// <summary>Where a unit may step from here. Searches take them in the order in which they were added.</summary>
    public HashSet<PathNode> movementConnections { get; } = [];
    public HashSet<PathNode> visionConnections { get; } = [];

    /// <summary>Left by the last search that came here: valid until the next one starts.</summary>
    public PathNode? cameFrom { get; set; }

    /// <summary>Diagonal steps up to here. Who starts a search sets it on the first node.</summary>
    public int diagonals { get; set; }

    /// <summary>What the way here costs.</summary>
    public int distance { get; set; }

    public GridObject gridObject { get; private set; } = null!;
    public Tile tile { get; private set; } = null!;

    protected override void OnCreate()
    {
        gridObject = Get<GridObject>()!;
        tile = Get<Tile>()!;
    }

    public bool IsConnected(PathNode? node) => node.Alive() && movementConnections.Contains(node);

    public void AddMoveConnection(PathNode? node) => throw new NotImplementedException();
    public void RemoveMoveConnection(PathNode? node) => throw new NotImplementedException();
    public void AddVisionConnection(PathNode? node) => throw new NotImplementedException();
    public void RemoveVisionConnection(PathNode? node) => throw new NotImplementedException();

    /// <summary>The neighbour at an offset, if there is one and it passes.</summary>
    public PathNode? GetSurround(int i, int j, Func<PathNode, bool>? test = null) =>
        throw new NotImplementedException();

    /// <summary>
    /// Eight entries, north first, then clockwise; none where there is no neighbour or it fails the test.
    /// </summary>
    public List<PathNode?> GetSurrounding(Func<PathNode, bool> test) => throw new NotImplementedException();

    public List<PathNode?> GetSurrounding(bool includeDisconnected) =>
        GetSurrounding(node => includeDisconnected || IsConnected(node));

    public List<PathNode?> GetSurroundingWallsOnly() => GetSurrounding(visionConnections.Contains);

    public List<PathNode?> GetSurroundingVisionOrMovement() =>
        GetSurrounding(node => visionConnections.Contains(node) || movementConnections.Contains(node));

    /// <summary>Four entries: north, east, south, west.</summary>
    public List<PathNode?> GetAdjacent(bool includeDisconnected) => throw new NotImplementedException();

    /// <summary>Another unit stands here and is in the way. Units on the target tile are not.</summary>
    public bool IsObstructedByEntity(Entity? entity, bool goThroughFriendly = false, bool goThroughEnemies = false,
        Tile? targetTile = null) => throw new NotImplementedException();

    /// <summary>Another one in the planned group attack will end here.</summary>
    public bool IsGroupAttackOccupiedTile(Entity pathingEntity) => throw new NotImplementedException();

    /// <summary>The player has never seen this tile.</summary>
    public bool IsObstructedFog => tile.tileFOW.fowState == TileVisibilityState.Blackout;
}
