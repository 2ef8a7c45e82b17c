namespace ZORV_HORDE.Environment;

/// <summary>A stop on a patrol.</summary>
public sealed class PatrolPoint : Component
{
    /// <summary>The patrol ends here.</summary>
    public bool stopHere;

    /// <summary>The unit turns to where the point faces.</summary>
    public bool rotateHere;

    public GridObject gridObject => Get<GridObject>().OrNone() ?? Object.Add<GridObject>();

    /// <summary>The tile where the point is now: it may be moved.</summary>
    public Tile? CurrentTile => gridObject.tile;

    protected override void OnCreate()
    {
        if (Get<MeshRenderer>().OrNone() is { } marker)
            marker.enabled = false;
    }
}
