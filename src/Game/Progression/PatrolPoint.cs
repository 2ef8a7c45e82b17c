namespace ZORV_HORDE.Environment;

/// <summary>A stop on a patrol.</summary>
public sealed class PatrolPoint : Component
{
    /// <summary>The patrol ends here.</summary>
    public bool stopHere;

    /// <summary>The unit turns to where the point faces.</summary>
    public bool rotateHere;

    public Tile? CurrentTile => Get<GridObject>().OrNone()?.tile;
}
