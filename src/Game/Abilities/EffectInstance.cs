namespace Game.Abilities;

/// <summary>What an ability's effect has done to somebody, for as long as it lasts.</summary>
public abstract class EffectInstance
{
    /// <summary>Turns from its beginning; below 0 for ever.</summary>
    [GameSave] public int duration = -1;
    [GameSave] public int turnsRemaining;
    [GameSave] public Entity? User;
    [GameSave] public AoEConfig AoE = new();
    [GameSave] public SceneObject? targetGO;

    /// <summary>The units that it holds in its grip.</summary>
    [GameSave] public List<SceneObject> cachedEffectTargetGOs = [];

    /// <summary>The side whose turns it counts.</summary>
    [GameSave] public TurnManager.TurnType tickTurn;
    [GameSave] public Ability? sourceAbility;

    /// <summary>By which a save finds it again.</summary>
    [GameSave] public string hash = "";

    public bool IsActive => duration < 0 || turnsRemaining > 0;
    public abstract AbilityEffect? SourceAbilityEffect { get; }

    public void RefreshActivation() => turnsRemaining = duration;

    /// <summary>One more turn of its side.</summary>
    public virtual void OnTurnStart(TurnManager.TurnType _turn) => throw new NotImplementedException();

    /// <summary>Ends it and tells its unit.</summary>
    public virtual void Cancel() => throw new NotImplementedException();
}

/// <summary>Knows the effect that made it by its class.</summary>
public abstract class EffectInstance<T> : EffectInstance where T : AbilityEffect
{
    [GameSave] public T? abilityEffect;

    public override AbilityEffect? SourceAbilityEffect => abilityEffect.OrNone();
}
