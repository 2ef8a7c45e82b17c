/// <summary>Which units a rule is for.</summary>
public enum UnitTypeEnum { Specific, Label, AnyFriendly, AnyEnemy, Any }

/// <summary>Forbids units to do things.</summary>
public sealed class DisableUnitActionPassiveEffect : PassiveEffect
{
    [GameSave] public DUAPEConfig config = new();

    public static bool IsActionDisabled(Entity _usingEnt, SceneObject? action)
    {
        foreach (var rule in PassiveEffectManager.Instance.passiveEffects)
            if (rule is DisableUnitActionPassiveEffect { enabled: true, config: var config }
                && config.Holds(_usingEnt) && config.Forbids(action))
                return true;
        return false;
    }
}

/// <summary>Who may not do what.</summary>
public sealed class DUAPEConfig
{
    /// <summary>Which units the rule is for.</summary>
    [GameSave] public UnitTypeEnum unitType;

    /// <summary>The units that the rule is for, with the unit type Specific.</summary>
    [GameSave] public List<Entity> targets = [];

    /// <summary>The rule is for units with any of these labels, with the unit type Label.</summary>
    [GameSave, UnitLabel] public List<string> labels = [];

    /// <summary>Which of the units' actions and abilities are forbidden.</summary>
    [GameSave] public PassiveEffect.ActionScopeEnum actionScope;

    /// <summary>The templates of the forbidden actions and abilities, with the scope SpecificActions.</summary>
    [GameSave] public List<SceneObject> actions = [];

    /// <summary>The templates of what stays allowed, with the scope AllActionsExcept.</summary>
    [GameSave] public List<SceneObject> exceptions = [];

    /// <summary>Whether the other says the same: the lists that count for the rule hold the same, in the same order.</summary>
    public bool Matches(DUAPEConfig other) => unitType == other.unitType && actionScope == other.actionScope
        && (unitType != UnitTypeEnum.Specific || targets.SequenceEqual(other.targets))
        && (unitType != UnitTypeEnum.Label || labels.SequenceEqual(other.labels))
        && (actionScope != PassiveEffect.ActionScopeEnum.SpecificActions || actions.SequenceEqual(other.actions))
        && (actionScope != PassiveEffect.ActionScopeEnum.AllActionsExcept || exceptions.SequenceEqual(other.exceptions));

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
