using Game.Abilities;

/// <summary>Where an ability works: a shape on the grid, and what counts in it.</summary>
public sealed class AoEConfig
{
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
}
