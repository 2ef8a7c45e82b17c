using Game;

/// <summary>What counts as a target.</summary>
public sealed class TargetConfig
{
    [Flags]
    public enum EffectTargetTypes
    {
        Friend = 1,
        Enemy = 2,
        User = 4,
        NotUser = 8,
        IsAlive = 16,
        IsDead = 32,
        Tile = 64,
        UserTile = 128,
        NotUserTile = 256,
        EmptyTile = 512,
        MoveTile = 1024,
        Component = 2048,
        Label = 4096,
        AlertState = 8192,
        InAttackRange = 16384,
        NotOnOrigin = 32768,
        IsGroupAttacking = 65536,
    }

    [GameSave] public EffectTargetTypes targetTypes;

    /// <summary>With Component: every such thing on the map, not only units.</summary>
    [GameSave] public bool allComponents = true;

    /// <summary>The class that Component asks for.</summary>
    [GameSave] public string component = "";

    /// <summary>A unit must have all labels, not just one.</summary>
    [GameSave] public bool needsAll;
    [GameSave] public List<string> labels = [];

    /// <summary>A unit is left out only for having all of them.</summary>
    [GameSave] public bool needsAllIgnore;
    [GameSave] public List<string> ignoreLabels = [];
    [GameSave] public Unit.AlertState targetAlertStates;

    /// <summary>An assimilated alien passes for a friend until the human is alert.</summary>
    [GameSave] public bool assimilatedAlertTest;

    /// <summary>With MoveTile: the way doesn't lead through others.</summary>
    [GameSave] public bool moveTileUnitsBlock = true;
}
