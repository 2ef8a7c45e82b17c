using ZORV_HORDE.Environment;

/// <summary>The tiles below it belong together: units walk and look freely among them.</summary>
[GameSave]
public sealed class Room : Component
{
    // The order is that in which searches try the ways on from a node.
    static readonly IntVector2[] straight = [new(-1, 0), new(0, -1), new(0, 0), new(0, 1), new(1, 0)];
    static readonly IntVector2[] diagonal = [new(-1, -1), new(-1, 1), new(1, -1), new(1, 1)];

    readonly Func<PathNode, bool> holds;
    Section? currentSection;

    public Room() => holds = node => node.tile.CurrentRoom == this;

    /// <summary>What steps on its tiles sound like.</summary>
    public TileMaterials.Materials floorMaterial;

    /// <summary>Also set when its object's name contains "Probe".</summary>
    public bool isProbeRoom;

    public List<PathNode> roomNodes { get; private set; } = [];
    public List<PatrolPoint> roomPatrolPoints { get; } = [];
    public List<Door> roomDoors { get; } = [];
    public List<TileFogOfWar> roomTiles { get; private set; } = [];

    /// <summary>The part of the wave map that it belongs to.</summary>
    public Section? CurrentSection =>
        currentSection.Alive() ? currentSection : currentSection = Above<Section>();

    /// <summary>Each door says once that it leads here.</summary>
    public void AddDoorToRoom(Door door) => roomDoors.Add(door);

    protected override void OnFirstStep()
    {
        roomPatrolPoints.AddRange(AllBelow<PatrolPoint>());
        isProbeRoom |= Name.Contains("Probe", StringComparison.Ordinal);
    }

    void OnPathGenAdjPhase()
    {
        roomTiles = AllBelow<TileFogOfWar>();
        roomNodes = AllBelow<PathNode>();
        foreach (var node in roomNodes)
            foreach (var offset in straight)
                foreach (var neighbour in NodesAt(node, offset))
                    node.AddMoveConnection(neighbour);
    }

    void OnPathGenDiaPhase()
    {
        foreach (var node in roomNodes)
            foreach (var offset in diagonal)
                foreach (var neighbour in NodesAt(node, offset))
                    if (Pathfinding.AllowDiagonal(node, neighbour, holds))
                        node.AddMoveConnection(neighbour);
    }

    void OnPathGenManualPhase()
    {
        foreach (var node in roomNodes)
            if (node.Below<PathConnect>().OrNone() is { } connector)
                foreach (var other in connector.manualPathConnections.Living())
                    node.AddMoveConnection(other.Above<PathNode>());
    }

    List<PathNode> NodesAt(PathNode node, IntVector2 offset) =>
        node.gridObject.GetRelativeGridObjectsWithComponent<PathNode>(offset, holds);
}
