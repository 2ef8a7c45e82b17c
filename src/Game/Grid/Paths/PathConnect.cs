namespace Tarnwick;

/// <summary>Lets units step from the tile above it to tiles of other rooms.</summary>
public sealed class PathConnect : Component
{
    /// <summary>The connectors of the tiles that can be reached; for the way back they name this one.</summary>
    public List<PathConnect> manualPathConnections = [];

    /// <summary>How high a wall must be to stand in the way.</summary>
    public Vector3 OBSTRUCTION_RAYCAST_OFFSET = Vector3.UnitY;

    /// <summary>For whoever places connectors: the tile lies beside this one in another room, with no wall between.</summary>
    public bool CanConnect(GridObject other)
    {
        if (other.grid.OrNone() is not { } grid)
            return false;
        var way = other.Transform.Position - Transform.Position;
        var (x, y) = other.position - grid.WorldToGridSpace(Transform.Position);
        return other.Name.Contains("tile", StringComparison.OrdinalIgnoreCase)
            && (x, y) != (0, 0) && Math.Abs(x) <= 1 && Math.Abs(y) <= 1
            && Above<Room>() != other.Above<Room>()
            && !Physics.Ray(Transform.Position + OBSTRUCTION_RAYCAST_OFFSET, way, out _, way.Length());
    }
}
