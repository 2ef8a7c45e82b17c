namespace Tarnwick;

/// <summary>Lets units step from the tile above it to tiles of other rooms.</summary>
public sealed class PathConnect : Component
{
    /// <summary>The connectors of the tiles that can be reached; for the way back they name this one.</summary>
    public List<PathConnect> manualPathConnections = [];
}
