namespace ZORV_HORDE.Environment;

/// <summary>The border between two sections, with its doors.</summary>
public sealed class Side : Component
{
    public Section? SectionA;
    public Section? SectionB;
    public List<Door> Doors = [];

    /// <summary>Where waves arrive, on either side of the doors.</summary>
    public List<SpawnPoint> leftSP = [];
    public List<SpawnPoint> rightSP = [];
}
