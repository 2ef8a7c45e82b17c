using ZORV_HORDE.Environment;
using static AoEConfig;

/// <summary>A shape laid on the grid for one question. The default holds nothing.</summary>
readonly struct PlacedArea
{
    /// <summary>The slack at every edge, in tiles and in degrees.</summary>
    const float tolerance = 0.02f, angleTolerance = 1;

    /// <summary>A radius of 0 still holds the tile under an origin that is off its middle.</summary>
    const float leastRadius = 0.8f;

    readonly AoEConfig? config;
    readonly Vector3 origin, forward, right;
    readonly float radius, frontDistance;

    /// <summary>The corners of the cells that may belong to it.</summary>
    readonly IntVector2 low, high;

    public PlacedArea(AoEConfig shape, Transform at, Vector3? facing)
    {
        (config, origin) = (shape, at.Position);
        var (centre, size) = (Grid.Instance.WorldToGridSpace(origin), shape.dimensions);
        if (shape.area is not (AoEArea.Circle or AoEArea.Box or AoEArea.Cross))
            (forward, right) = (facing ?? at.Forward, at.Right);
        if (shape.area is AoEArea.Box or AoEArea.Cross)
        {
            var half = new IntVector2(size.x / 2 + 1, size.y / 2 + 1);
            (low, high) = (centre - half, centre + half - new IntVector2(1, 1));
        }
        else if (shape.area != AoEArea.FrontBox)
        {
            radius = shape.radius > -0.5f ? MathF.Max(shape.radius, leastRadius) : shape.radius;
            var reach = (int)MathF.Floor(radius + 0.5f + tolerance);
            (low, high) = (centre - new IntVector2(reach, reach), centre + new IntVector2(reach, reach));
        }
        else if (Grid.Instance.GetGridObject<Tile>(origin + forward).OrNone() is { } front)
        {
            frontDistance = front.pathNode.Position.DistanceTo(origin, ignoreY: true);
            var side = Cells(right * (size.x - 1) / 2);
            var (near, far) = (front.pathNode.Cell - side, front.pathNode.Cell + side + Cells(forward * size.y));
            low = new(Math.Min(near.x, far.x) - 1, Math.Min(near.y, far.y) - 1);
            high = new(Math.Max(near.x, far.x), Math.Max(near.y, far.y));
        }
        else
            config = null;
    }

    public List<Tile> Tiles()
    {
        var (tiles, grid) = (new List<Tile>(), Grid.Instance);
        for (var x = low.x; config is not null && x <= high.x; x++)
            for (var y = low.y; y <= high.y; y++)
                // A cone covers a fifth of its square: the other cells aren't even looked up.
                if (IsInShape(config, grid.GetPositionFromGridSpace(new IntVector2(x, y)))
                    && grid.GetGridObject<Tile>(new IntVector2(x, y)).OrNone() is { } tile && Holds(tile))
                    tiles.Add(tile);
        return tiles;
    }

    /// <summary>Whether any of a unit's feet is in it.</summary>
    public bool Holds(Entity unit)
    {
        foreach (var foot in unit.gridObjects)
            if (foot.OrNone()?.tile.OrNone() is { } tile && Holds(tile))
                return true;
        return false;
    }

    /// <summary>Whether a tile is in it. The cheapest question comes first: most tiles fail it.</summary>
    public bool Holds(Tile tile) => Covers(tile) && IsOpen(tile)
        && !IsBarred(tile.Object) && tile.Above<Section>().OrNone() is not { isUnlock: false };

    /// <summary>Whether the tile would be in it if nothing stood between.</summary>
    public bool Covers(Tile tile)
    {
        var cell = tile.pathNode.Cell;
        return config is not null && cell.x >= low.x && cell.x <= high.x && cell.y >= low.y && cell.y <= high.y
            && IsInShape(config, tile.pathNode.Position);
    }

    /// <summary>No wall that stops it stands before the tile.</summary>
    public bool IsOpen(Tile tile) => config is not null
        && AvoidsWall(origin, tile.pathNode.Position, config.allowThroughLowWalls, config.allowThroughHighWalls, float.MaxValue);

    /// <summary>Asked of every tile that anybody sees, which is too often for the search that finds any class.</summary>
    static bool IsBarred(SceneObject thing)
    {
        if (!thing.Active)
            return false;
        if (thing.Get<PathRemoveConnections>().Alive())
            return true;
        for (var i = 0; i < thing.Children.Count; i++)
            if (IsBarred(thing.Children[i]))
                return true;
        return false;
    }

    bool IsInShape(AoEConfig shape, Vector3 place)
    {
        var (way, size) = (place - origin, shape.dimensions);
        return shape.area switch
        {
            AoEArea.Box => IsInBox(way, size),
            AoEArea.Cross => IsInBox(way, size) && (MathF.Abs(way.X) <= tolerance || MathF.Abs(way.Z) <= tolerance),
            AoEArea.FrontBox => IsInFront(way, size),
            AoEArea.Circle => IsInCircle(way),
            _ => IsInCircle(way) && Maths.Angle(forward, way) - angleTolerance <= shape.angle / 2,
        };
    }

    static bool IsInBox(Vector3 way, IntVector2 size) =>
        MathF.Abs(way.X) - tolerance <= size.x / 2f && MathF.Abs(way.Z) - tolerance <= size.y / 2f;

    bool IsInCircle(Vector3 way) => (way with { Y = 0 }).Length() - tolerance <= radius;

    bool IsInFront(Vector3 way, IntVector2 size)
    {
        var row = Vector3.Dot(way, forward) - frontDistance;
        return row >= -tolerance && row - tolerance <= size.y - 1
            && MathF.Abs(Vector3.Dot(way, right)) - tolerance <= size.x / 2f;
    }

    static IntVector2 Cells(Vector3 way) => new(Maths.Round(way.X), Maths.Round(way.Z));
}
