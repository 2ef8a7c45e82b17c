/// <summary>What a unit saw when it last looked.</summary>
public sealed class VisionData
{
    public HashSet<Entity> entitiesInVision = [];

    /// <summary>Tiles that the unit sees down to the floor.</summary>
    public List<Tile> lowVisionTiles = [];

    /// <summary>Tiles that the unit sees over a wall that stands close before them: who is short can hide there.</summary>
    public List<Tile> highVisionTiles = [];
    public List<Tile> allVisionTiles = [];
}
