using Game.Abilities;

/// <summary>Where an ability works: a shape on the grid, and what counts in it.</summary>
public sealed partial class AoEConfig
{
    public enum AoEArea
    {
        Box, Circle, Cross, FrontBox, Cone, VisionCone, AttackCone, AttackPossibleTile, AttackOrMoveTile,
    }

    public enum FrontBoxMode { CustomDimensions, VisionRange, AttackRange }

    /// <summary>Around whom it lies.</summary>
    [GameSave] public TargetType origin;

    /// <summary>What counts in it; by default nothing does.</summary>
    [GameSave] public readonly TargetConfig targetConfig = new();

    /// <summary>Its shape.</summary>
    [GameSave] public AoEArea area = AoEArea.Circle;

    /// <summary>How far it reaches, in tiles; -2 for as far as the user sees, -3 for as far as it strikes.</summary>
    [GameSave] public float radius;

    /// <summary>Width and depth, in tiles.</summary>
    [GameSave] public IntVector2 dimensions;

    /// <summary>What sets the depth of a box in front.</summary>
    [GameSave] public FrontBoxMode frontBoxMode;

    /// <summary>The whole width of a cone; -2 for that of the user's sight.</summary>
    [GameSave] public float angle;

    /// <summary>Low walls don't stop it.</summary>
    [GameSave] public bool allowThroughLowWalls;

    /// <summary>High walls and closed doors don't stop it.</summary>
    [GameSave] public bool allowThroughHighWalls;

    /// <summary>So that a range of 1 takes in the corners.</summary>
    const float diagonalReach = 0.51f;

    public AoEConfig() { }

    public AoEConfig(TargetType origin, TargetConfig.EffectTargetTypes targetTypes, AoEArea area, float radius,
        IntVector2 dimensions = default, float angle = 0,
        bool allowThroughLowWalls = false, bool allowThroughHighWalls = false)
    {
        (this.origin, targetConfig.targetTypes) = (origin, targetTypes);
        (this.area, this.radius, this.dimensions, this.angle) = (area, radius, dimensions, angle);
        (this.allowThroughLowWalls, this.allowThroughHighWalls) = (allowThroughLowWalls, allowThroughHighWalls);
    }

    /// <summary>It lies where the user can go, wherever its origin is.</summary>
    bool IsReach => area is AoEArea.AttackPossibleTile or AoEArea.AttackOrMoveTile;

    /// <summary>The tiles of the area, from west to east, and each column from south to north.</summary>
    public List<Tile> AreaTiles(Entity? user, Transform? origin) =>
        IsReach ? Reach.Tiles(user, area) : Place(user, origin).Tiles();

    /// <summary>Whether one tile is in it: for a shape, that takes no list.</summary>
    /// <param name="facing">Where its origin looks; none for where it looks now.</param>
    public bool Contains(Entity? user, Transform? origin, Tile tile, Vector3? facing = null) =>
        IsReach ? AreaTiles(user, origin).Contains(tile) : Place(user, origin, facing).Holds(tile);

    /// <summary>What keeps a tile out of it: a term. None when it is in reach and in sight.</summary>
    public string? WhyNot(Entity? user, Transform? origin, Tile tile)
    {
        if (IsReach)
            return Contains(user, origin, tile) ? null : "ui/battle/out_of_range";
        var place = Place(user, origin);
        return !place.Covers(tile) ? "ui/battle/out_of_range" : place.IsOpen(tile) ? null : "ui/battle/out_of_sight";
    }

    /// <summary>All in it that the filter accepts.</summary>
    public List<SceneObject> Targets(Entity? user, Transform? origin) =>
        !user.Alive() || !origin.Alive() ? []
        : IsReach || targetConfig.IsGettingTiles ? targetConfig.ValidTargets(user, origin, AreaTiles(user, origin))
        // There are far fewer units than tiles.
        : targetConfig.ValidTargets(user, origin, Place(user, origin));

    /// <summary>No wall stands in the line between two points, or none within a distance from the first.</summary>
    public static bool AvoidsWall(Vector3 origin, Vector3 target, bool allowThroughLowWalls, bool allowThroughHighWalls,
        float _maxRaycastDistance) =>
        (allowThroughHighWalls || !WallRays.Hits(WallRays.Height.High, origin, target, _maxRaycastDistance))
        && (allowThroughLowWalls || !WallRays.Hits(WallRays.Height.Low, origin, target, _maxRaycastDistance));

    /// <summary>Puts numbers in place of the codes below 0, for good. False when the user has no such number.</summary>
    public bool HandleNegatives(Entity? user)
    {
        if (radius >= 0 && angle >= 0)
            return true;
        var (sight, opening) = Sight(user);
        float? length = radius switch
        {
            >= 0 or < -3 => radius,
            >= -1 => 0,
            >= -2 => sight,
            _ => AttackRange(user),
        };
        float? width = angle switch
        {
            >= 0 or < -3 => angle,
            >= -1 => 0,
            _ => opening,
        };
        return Resize(length, width);
    }

    PlacedArea Place(Entity? user, Transform? at, Vector3? facing = null) =>
        at.Alive() && Grid.Instance.Alive() && HandleNegatives(user) && FitTo(user) ? new PlacedArea(this, at, facing) : default;

    /// <summary>Some shapes take their size from the user each time.</summary>
    bool FitTo(Entity? user)
    {
        var (sight, opening) = Sight(user);
        return (area, frontBoxMode) switch
        {
            (AoEArea.VisionCone, _) => Resize(sight, opening),
            (AoEArea.AttackCone, _) => Resize(AttackRange(user) + diagonalReach, opening),
            (AoEArea.FrontBox, FrontBoxMode.VisionRange) => Deepen(sight),
            (AoEArea.FrontBox, FrontBoxMode.AttackRange) => Deepen(AttackRange(user)),
            _ => true,
        };
    }

    static (float? Range, float? Angle) Sight(Entity? user) =>
        user.OrNone()?.vision.OrNone() is { } eyes ? (eyes.range.Value, eyes.angle.Value) : (null, null);

    static float? AttackRange(Entity? user) => user.OrNone()?.MainAttack.OrNone()?.range;

    bool Resize(float? length, float? width)
    {
        (radius, angle) = (length ?? radius, width ?? angle);
        return length is not null && width is not null;
    }

    bool Deepen(float? depth)
    {
        if (depth is { } tiles)
            dimensions = dimensions with { y = (int)MathF.Floor(tiles) };
        return depth is not null;
    }
}
