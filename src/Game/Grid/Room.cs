using ZORV_HORDE.Environment;

/// <summary>The tiles below it belong together: units walk and look freely among them.</summary>
[GameSave]
public sealed class Room : Component
{
    public TileMaterials.Materials floorMaterial;

    /// <summary>Also set when its object's name contains "Probe".</summary>
    public bool isProbeRoom;

    public List<PathNode> roomNodes { get; } = [];
    public List<PatrolPoint> roomPatrolPoints { get; } = [];
    public List<Door> roomDoors { get; } = [];
    public List<TileFogOfWar> roomTiles { get; } = [];

    /// <summary>The part of the wave map that it belongs to.</summary>
    public Section? CurrentSection => throw new NotImplementedException();
}
