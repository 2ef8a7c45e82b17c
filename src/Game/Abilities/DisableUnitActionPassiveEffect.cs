/// <summary>Which units a rule is for.</summary>
public enum UnitTypeEnum { Specific, Label, AnyFriendly, AnyEnemy, Any }

/// <summary>Forbids units to do things.</summary>
public sealed class DisableUnitActionPassiveEffect : PassiveEffect
{
    [GameSave] public DUAPEConfig config = new();

    public static bool IsActionDisabled(Entity _usingEnt, SceneObject? _action) =>
        PassiveEffectManager.Instance.passiveEffects.OfType<DisableUnitActionPassiveEffect>()
            .Any(effect => effect.enabled && effect.config.Holds(_usingEnt) && effect.config.Forbids(_action));
}

/// <summary>Who may not do what.</summary>
public sealed class DUAPEConfig
{
    [GameSave] public UnitTypeEnum unitType;
    [GameSave] public List<Entity> targets = [];

    /// <summary>Any one of them counts.</summary>
    [GameSave] public List<string> labels = [];
    [GameSave] public PassiveEffect.ActionScopeEnum actionScope;

    /// <summary>Templates of actions and abilities.</summary>
    [GameSave] public List<SceneObject> actions = [];

    /// <summary>What stays allowed when all else is forbidden.</summary>
    [GameSave] public List<SceneObject> exceptions = [];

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
