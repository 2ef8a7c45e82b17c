using Game;
using Game.Actions;

/// <summary>What counts as a target.</summary>
public sealed partial class TargetConfig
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

    /// <summary>Which kinds of things are wanted, and which conditions below count. Friends include the user.</summary>
    [GameSave] public EffectTargetTypes targetTypes;

    /// <summary>With Component: everything on the map that has the component counts, not only units.</summary>
    [GameSave] public bool allComponents = true;

    /// <summary>The class that Component asks for.</summary>
    [GameSave] public string component = "";

    /// <summary>A unit must have all labels, not just one.</summary>
    [GameSave] public bool needsAll;

    /// <summary>With Label: a unit must have one of them.</summary>
    [GameSave, UnitLabel] public List<string> labels = [];

    /// <summary>A unit is left out only for having all of them.</summary>
    [GameSave] public bool needsAllIgnore;

    /// <summary>With Label: a unit that has one of them is left out.</summary>
    [GameSave, UnitLabel] public List<string> ignoreLabels = [];

    /// <summary>With AlertState: a creature must be in one of them.</summary>
    [GameSave] public Unit.AlertState targetAlertStates;

    /// <summary>An assimilated alien passes for a friend until the human is alert.</summary>
    [GameSave] public bool assimilatedAlertTest;

    /// <summary>With MoveTile: the way doesn't lead through others.</summary>
    [GameSave] public bool moveTileUnitsBlock = true;

    const EffectTargetTypes sides = EffectTargetTypes.Friend | EffectTargetTypes.Enemy;
    const EffectTargetTypes unitTypes = sides | EffectTargetTypes.NotUser | EffectTargetTypes.IsAlive | EffectTargetTypes.IsDead;
    const EffectTargetTypes tileTypes = EffectTargetTypes.Tile | EffectTargetTypes.EmptyTile | EffectTargetTypes.MoveTile;

    public TargetConfig() { }
    public TargetConfig(EffectTargetTypes targetTypes) => this.targetTypes = targetTypes;

    /// <summary>Labels alone ask for units; beside tiles they ask who stands on them.</summary>
    public bool IsGettingEntities =>
        Has(unitTypes) || Has(EffectTargetTypes.Label) && !Has(tileTypes | EffectTargetTypes.UserTile);
    public bool IsGettingFriendOrEnemy => Has(sides);
    public bool IsGettingTiles => Has(tileTypes | EffectTargetTypes.NotUserTile);

    /// <summary>Whether any one of these kinds is wanted.</summary>
    public bool Has(EffectTargetTypes types) => (targetTypes & types) != 0;

    /// <param name="testTiles">It must stand on one of them, when there are any.</param>
    /// <param name="at">Where it is to be attacked; none for where it stands.</param>
    /// <param name="isAlarmed">The user will be alert by then.</param>
    public bool ValidEntityTarget(Entity user, Entity? target, List<Tile>? testTiles, Tile? at = null, bool isAlarmed = false) =>
        IsInPlay(target) && (testTiles is null || StandsOn(target, testTiles))
        && IsOnSide(user, target, isAlarmed) && HasLife(target) && ValidEntityLabel(target)
        && (!Has(EffectTargetTypes.Component) || allComponents || target.Object.Components.Any(IsWanted))
        && (target.unit.OrNone() is not { } mind
            || (!Has(EffectTargetTypes.AlertState) || (targetAlertStates & mind.alertState) != 0)
            && (!Has(EffectTargetTypes.InAttackRange) || (at.Alive()
                    ? Attack.InRange(user.Transform.Position, at.Transform.Position, user.MainAttack, user)
                    : Attack.InRange(user, target, user.MainAttack))
                && IsInTheOpen(user, target, at.OrNone() ?? (Component)target)));

    /// <summary>Cover also protects who is near enough.</summary>
    static bool IsInTheOpen(Entity user, Entity target, Component at) => user.vision.OrNone() is not { } eyes
        || eyes.IsUnobstructed(user.Transform.Position, target, at.Transform.Position, eyes.range.Value);

    public bool ValidEntityLabel(Entity entity) =>
        !Has(EffectTargetTypes.Label) || (labels.Count == 0 || EntHasValidLabel(entity)) && !EntHasInvalidLabel(entity);

    bool EntHasValidLabel(Entity unit) => Carries(unit, labels, needsAll);
    bool EntHasInvalidLabel(Entity unit) => ignoreLabels.Count > 0 && Carries(unit, ignoreLabels, needsAllIgnore);

    static bool Carries(Entity unit, List<string> wanted, bool all)
    {
        foreach (var label in wanted)
            if (unit.HasLabel(label) != all)
                return !all;
        return all;
    }

    static bool IsInPlay([NotNullWhen(true)] Entity? unit) => unit.Alive() && !unit.isExiled && unit.Object.Active;

    static bool StandsOn(Entity unit, List<Tile> tiles)
    {
        foreach (var foot in unit.gridObjects)
            if (foot.OrNone()?.tile.OrNone() is { } tile && tiles.Contains(tile))
                return true;
        return false;
    }

    bool IsOnSide(Entity user, Entity other, bool isAlarmed) => Has(EffectTargetTypes.Friend) == Has(EffectTargetTypes.Enemy)
        || user.IsMyEnemy(other, assimilatedAlertTest && !isAlarmed) == Has(EffectTargetTypes.Enemy);

    bool HasLife(Entity unit) =>
        unit.IsAlive ? Has(EffectTargetTypes.IsAlive) || !Has(EffectTargetTypes.IsDead) : Has(EffectTargetTypes.IsDead);

    bool IsWanted(Component candidate)
    {
        for (var type = candidate.GetType(); type is not null; type = type.BaseType)
            if (type.Name == component || type.FullName == component)
                return true;
        return false;
    }
}
