/// <summary>Which units a rule is for.</summary>
public enum UnitTypeEnum { Specific, Label, AnyFriendly, AnyEnemy, Any }

/// <summary>Forbids units to do things.</summary>
public sealed class DisableUnitActionPassiveEffect : PassiveEffect
{
    [GameSave] public DUAPEConfig config = new();

    public static bool IsActionDisabled(Entity _usingEnt, SceneObject? _action)
    {
        foreach (var rule in PassiveEffectManager.Instance.passiveEffects)
            if (rule is DisableUnitActionPassiveEffect { enabled: true, config: var config }
                && config.Holds(_usingEnt) && config.Forbids(_action))
                return true;
        return false;
    }
}

/// <summary>Who may not do what.</summary>
public sealed class DUAPEConfig
{
    /// <summary>Which units.</summary>
    [GameSave] public UnitTypeEnum unitType;

    /// <summary>The very units, for Specific.</summary>
    [GameSave] public List<Entity> targets = [];

    /// <summary>Any one of them counts.</summary>
    [GameSave] public List<string> labels = [];

    /// <summary>Which of their actions and abilities.</summary>
    [GameSave] public PassiveEffect.ActionScopeEnum actionScope;

    /// <summary>Templates of actions and abilities.</summary>
    [GameSave] public List<SceneObject> actions = [];

    /// <summary>What stays allowed when all else is forbidden.</summary>
    [GameSave] public List<SceneObject> exceptions = [];

    /// <summary>The same rule: the lists that count for it hold the same, in the same order.</summary>
    public bool Matches(DUAPEConfig _other) => unitType == _other.unitType && actionScope == _other.actionScope
        && (unitType != UnitTypeEnum.Specific || targets.SequenceEqual(_other.targets))
        && (unitType != UnitTypeEnum.Label || labels.SequenceEqual(_other.labels))
        && (actionScope != PassiveEffect.ActionScopeEnum.SpecificActions || actions.SequenceEqual(_other.actions))
        && (actionScope != PassiveEffect.ActionScopeEnum.AllActionsExcept || exceptions.SequenceEqual(_other.exceptions));

    public bool Holds(Entity entity) => unitType switch
    {
        UnitTypeEnum.Specific => targets.Contains(entity),
        UnitTypeEnum.Label => entity.HasAnyLabel(labels),
        UnitTypeEnum.AnyFriendly => entity.faction == Faction.Alien,
        UnitTypeEnum.AnyEnemy => entity.faction != Faction.Alien,
        _ => true,
    };

    public bool Forbids(SceneObject? action) => actionScope switch
    {
        PassiveEffect.ActionScopeEnum.SpecificActions => action.Alive() && actions.Contains(action),
        PassiveEffect.ActionScopeEnum.AllActionsExcept => !action.Alive() || !exceptions.Contains(action),
        _ => true,
    };
}
