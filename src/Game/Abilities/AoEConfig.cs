using Game.Abilities;

/// <summary>Where an ability works: a shape on the grid, and what counts in it.</summary>
public sealed class AoEConfig
{
    static readonly Vector3 aboveTheFloor = new(0, 0.3f, 0);

    public enum AoEArea
    {
        Box, Circle, Cross, FrontBox, Cone, VisionCone, AttackCone, AttackPossibleTile, AttackOrMoveTile,
    }

    public enum FrontBoxMode { CustomDimensions, VisionRange, AttackRange }

    /// <summary>Around whom it lies.</summary>
    [GameSave] public TargetType origin;
    [GameSave] public readonly TargetConfig targetConfig = new();
    [GameSave] public AoEArea area = AoEArea.Circle;

    /// <summary>In tiles; -2 for as far as the user sees, -3 for as far as it strikes.</summary>
    [GameSave] public float radius;

    /// <summary>Width and depth, in tiles.</summary>
    [GameSave] public IntVector2 dimensions;

    /// <summary>What sets the depth of a box in front.</summary>
    [GameSave] public FrontBoxMode frontBoxMode;

    /// <summary>The whole width of a cone; below 0 the user's own.</summary>
    [GameSave] public float angle;
    [GameSave] public bool allowThroughLowWalls;
    [GameSave] public bool allowThroughHighWalls;

    /// <summary>No wall stands in the line between two points, or none within a distance from the first.</summary>
    public static bool AvoidsWall(Vector3 origin, Vector3 target, bool allowThroughLowWalls, bool allowThroughHighWalls,
        float _maxRaycastDistance)
    {
        var mask = (allowThroughLowWalls ? 0 : Layers.Mask("LowVision"))
            | (allowThroughHighWalls ? 0 : Layers.Mask("Vision"));
        return !Physics.Ray(origin + aboveTheFloor, target - origin, out _,
            Math.Clamp(Vector3.Distance(origin, target), 0, _maxRaycastDistance), mask);
    }
}
