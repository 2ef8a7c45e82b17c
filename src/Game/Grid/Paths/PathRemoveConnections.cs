/*
 * Cuts or restores the movement and vision links between the path nodes around the object's
 * position. Enabling, disabling, destroying and the setters all end in Apply, which looks up the
 * node in the grid above and hands pairs of nodes to Treat, which edits the links in both
 * directions. Nothing records which links existed before, so restoring means adding a link for
 * each pair that passes Treat's checks.
 */
namespace Tarnwick;

/// <summary>Scenery that bars its cell. Switched off, it gives the links back.</summary>
public sealed class PathRemoveConnections : Component
{
    /// <summary>Nobody walks through.</summary>
    public bool blockMovement;

    /// <summary>Nobody sees through.</summary>
    public bool blockVision;

    /// <summary>Also bars the diagonal steps around its cell's corners.</summary>
    public bool blockDiagonals = true;

    /// <summary>Also bars the links to tiles of other rooms.</summary>
    public bool recalulateThroughWalls;

    protected override void OnEnable() => OnPathGenBlockPhase();
    protected override void OnDisable() => OnPathGenBlockPhase();
    /// <summary>
    /// Passes false outright instead of asking Object.Active, so the links come back whatever that
    /// still says.
    /// </summary>
    protected override void OnDestroy() => Apply(stands: false);

    /// <summary>Applies its switches to the links: whoever changes one calls this.</summary>
    public void OnPathGenBlockPhase() => Apply(Object.Active);

    public void SetBlockMoveTrue() => Set(ref blockMovement, true);
    public void SetBlockMoveFalse() => Set(ref blockMovement, false);
    public void SetBlockVisionTrue() => Set(ref blockVision, true);
    public void SetBlockVisionFalse() => Set(ref blockVision, false);
    public void SetBlockDiagonalsTrue() => Set(ref blockDiagonals, true);
    public void SetBlockDiagonalsFalse() => Set(ref blockDiagonals, false);

    void Set(ref bool flag, bool value)
    {
        // Stored before the links are redone, because Treat reads the fields.
        flag = value;
        OnPathGenBlockPhase();
    }

    void Apply(bool stands)
    {
        if (Above<Grid>().OrNone()?.GetGridObject<PathNode>(Transform.Position).OrNone() is not { } centre)
            return;
        // At x = y = 0 the centre is paired with itself; PathNode.LeadsOn discounts such a link.
        for (var x = -1; x <= 1; x++)
            for (var y = -1; y <= 1; y++)
                Treat(centre, centre.GetSurround(x, y), stands);
        if (!blockDiagonals)
            return;
        // A step from west (-1, 0) to north (0, 1) passes the centre's corner without using its
        // links, so these four pairs need their own treatment.
        var (west, north) = (centre.GetSurround(-1, 0), centre.GetSurround(0, 1));
        var (east, south) = (centre.GetSurround(1, 0), centre.GetSurround(0, -1));
        Treat(west, north, stands);
        Treat(north, east, stands);
        Treat(east, south, stands);
        Treat(south, west, stands);
    }

    void Treat(PathNode? a, PathNode? b, bool stands)
    {
        // GetSurround gives null where there is no neighbour, so such pairs end here, as do tiles
        // without a room.
        if (!a.Alive() || !b.Alive() || !a.tile.CurrentRoom.Alive() || !b.tile.CurrentRoom.Alive()
            || a.tile.CurrentRoom != b.tile.CurrentRoom && !recalulateThroughWalls)
            return;
        if (blockMovement && stands)
        {
            a.RemoveMoveConnection(b);
            b.RemoveMoveConnection(a);
        }
        else
        {
            a.AddMoveConnection(b);
            b.AddMoveConnection(a);
        }
        if (blockVision && stands)
        {
            a.RemoveVisionConnection(b);
            b.RemoveVisionConnection(a);
        }
        else
        {
            a.AddVisionConnection(b);
            b.AddVisionConnection(a);
        }
    }
}
