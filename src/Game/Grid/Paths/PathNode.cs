namespace Tarnwick;

/// <summary>A tile as paths, sight and sound know it: linked to its neighbours. It never moves.</summary>
public sealed class PathNode : Component
{
    /// <summary>The ways to its eight neighbours: north first, then clockwise seen from above.</summary>
    public static readonly IReadOnlyList<IntVector2> Around =
        [new(0, 1), new(1, 1), new(1, 0), new(1, -1), new(0, -1), new(-1, -1), new(-1, 0), new(-1, 1)];

    static readonly IntVector2[] beside = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];

    readonly PathNode?[] neighbours = new PathNode?[9];
    GridCell cell = null!;

    /// <summary>Every tile around it, whatever stands between.</summary>
    public Links allConnections => new(Number, LinkKind.All);

    /// <summary>Where a unit may step from here.</summary>
    public Links movementConnections => new(Number, LinkKind.Movement);

    /// <summary>It leads to another tile. Furniture may shut a corner off, which then is linked to nothing but itself.</summary>
    public bool LeadsOn => movementConnections.Count > (movementConnections.Contains(this) ? 1 : 0);

    /// <summary>Where sight passes from here.</summary>
    public Links visionConnections => new(Number, LinkKind.Vision);

    /// <summary>Left by the last search that came here: valid until the next one starts.</summary>
    public PathNode? cameFrom => Waypoints.All[Waypoint.CameFrom].Node;

    /// <summary>Diagonal steps up to here. Who starts a search sets it on the first node.</summary>
    public int diagonals { get => Waypoint.Diagonals; set => Waypoint.Diagonals = value; }

    /// <summary>What the way here costs.</summary>
    public int distance { get => Waypoint.Distance; set => Waypoint.Distance = value; }

    public IntVector2 Cell => Waypoint.Cell;
    public Vector3 Position => Waypoint.Position;

    /// <summary>By which <see cref="Waypoints"/> knows it.</summary>
    internal int Number { get; private set; }

    public GridObject gridObject { get; private set; } = null!;
    public Tile tile { get; private set; } = null!;

    internal ref Waypoint Waypoint => ref Waypoints.All[Number];

    protected override void OnCreate()
    {
        gridObject = Get<GridObject>()!;
        tile = Get<Tile>()!;
        Number = Waypoints.Join(this);
        cell = gridObject.grid.OrNone()?.CellAt(Cell) ?? new();
        Waypoint.IsUnseen = Get<TileFogOfWar>().OrNone()?.fowState == TileVisibilityState.Blackout;
        Waypoint.MayHoldUnits = cell.Units is not null;
        cell.onFirstUnit += () => Waypoint.MayHoldUnits = true;
    }

    protected override void OnDestroy() => Waypoints.Leave(Number);

    public bool IsConnected(PathNode? node) => node.Alive() && movementConnections.Contains(node);

    public void AddMoveConnection(PathNode? node) => Add(node, movementConnections);
    public void RemoveMoveConnection(PathNode? node) => Remove(node, movementConnections);
    public void AddVisionConnection(PathNode? node) => Add(node, visionConnections);
    public void RemoveVisionConnection(PathNode? node) => Remove(node, visionConnections);

    public void AddMoveConnections(IEnumerable<PathNode?> nodes)
    {
        foreach (var node in nodes)
            AddMoveConnection(node);
    }

    /// <summary>The neighbour at an offset, if there is one and it passes.</summary>
    public PathNode? GetSurround(int i, int j, Func<PathNode, bool>? test = null)
    {
        if (Math.Abs(i) > 1 || Math.Abs(j) > 1)
            return gridObject.GetRelativeGridObjectWithComponent(new(i, j), test);
        ref var known = ref neighbours[(i + 1) * 3 + j + 1];
        if (!known.Alive())
            known = gridObject.GetRelativeGridObjectWithComponent<PathNode>(new(i, j));
        return known.Alive() && test?.Invoke(known) != false ? known : null;
    }

    /// <summary>
    /// Eight entries, north first, then clockwise; none where there is no neighbour or it fails the test.
    /// </summary>
    public List<PathNode?> GetSurrounding(Func<PathNode, bool> test) =>
        [.. Around.Select(offset => GetSurround(offset.x, offset.y, test))];

    public List<PathNode?> GetSurrounding(bool includeDisconnected) =>
        GetSurrounding(node => includeDisconnected || IsConnected(node));

    public List<PathNode?> GetSurroundingWallsOnly() => GetSurrounding(visionConnections.Contains);

    public List<PathNode?> GetSurroundingVisionOrMovement() =>
        GetSurrounding(node => visionConnections.Contains(node) || movementConnections.Contains(node));

    /// <summary>Four entries: north, east, south, west.</summary>
    public List<PathNode?> GetAdjacent(bool includeDisconnected) =>
        [.. beside.Select(offset => GetSurround(offset.x, offset.y, node => includeDisconnected || IsConnected(node)))];

    /// <summary>Another unit stands here and is in the way. Units on the target tile are not.</summary>
    public bool IsObstructedByEntity(Entity? entity, bool goThroughFriendly = false, bool goThroughEnemies = false,
        Tile? targetTile = null)
    {
        if (cell.Units is not { Count: > 0 } || entity.OrNone()?.movement.ignoreObstructions == true)
            return false;
        foreach (var gridObject in cell.Units)
            if (gridObject.Alive() && gridObject.position == Cell && gridObject.Above<Entity>().OrNone() is { } other
                && other != entity && other.movement.IsObstruction
                && !(targetTile.Alive() && other.CurrentTiles.Contains(targetTile))
                && !(goThroughFriendly && entity.Alive() && entity.IsMyFriend(other, true))
                && !(goThroughEnemies && entity.Alive() && entity.IsMyEnemy(other, true)))
                return true;
        return false;
    }

    /// <summary>Another unit of the planned group attack will end here, or put its young here.</summary>
    public bool IsGroupAttackOccupiedTile(Entity pathingEntity) => GroupAttackOccupier(pathingEntity).Alive();

    /// <summary>The other unit of the planned group attack that will end here, or put its young here.</summary>
    public Entity? GroupAttackOccupier(Entity pathingEntity)
    {
        if (!GroupAttack.Instance.Alive())
            return null;
        foreach (var other in GroupAttack.Instance.commandedEntities)
            if (other.Alive() && other != pathingEntity
                && (other.actions.OrNone()?.action.OrNone()?.EndTile == tile || other.abilities.OrNone()?.WillFill(tile) == true))
                return other;
        return null;
    }

    /// <summary>The player has never seen this tile.</summary>
    public bool IsObstructedFog => Waypoint.IsUnseen;

    void OnPathGenVisionPhase()
    {
        foreach (var node in movementConnections)
            AddVisionConnection(node);
    }

    void OnPathGenAllPhase()
    {
        allConnections.Clear();
        foreach (var (x, y) in Around)
            Add(GetSurround(x, y), allConnections);
    }

    static void Add(PathNode? node, Links links)
    {
        if (node.Alive())
            links.Add(node);
    }

    static void Remove(PathNode? node, Links links)
    {
        if (node.Alive())
            links.Remove(node);
    }
}
