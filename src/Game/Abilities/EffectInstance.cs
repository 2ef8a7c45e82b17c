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

    /// <summary>The id by which a save finds it again.</summary>
    [GameSave] public string hash = "";

    public bool IsActive => duration < 0 || turnsRemaining > 0;
    public abstract AbilityEffect? SourceAbilityEffect { get; }
    public Transform? OriginTrans => targetGO.OrNone()?.Transform;

    /// <summary>What is in its area now.</summary>
    protected List<SceneObject> AreaTargets => AoE.Targets(User, OriginTrans);

    public virtual void Init(AbilityEffect source, Target target)
    {
        duration = turnsRemaining = source.duration;
        (User, AoE, targetGO, sourceAbility) = (source.User, source.AoE, target.targetGO, source.Ability);
        hash = TGUIDs.GetNewGUID("EIH_",
            id => EffectInstanceManager.Instance.effectInstances.Exists(other => other?.hash == id), 50);
        var side = User!.turn;
        tickTurn = source.tickTurn == AbilityEffect.TurnTick.User ? side
            : side == TurnManager.TurnType.Alien ? TurnManager.TurnType.Human
            : TurnManager.TurnType.Alien;
    }

    /// <summary>Brings back what a save doesn't keep.</summary>
    public virtual void OnPostLoad() { }

    /// <summary>One turn's work on one target.</summary>
    public virtual void ApplyEffect(SceneObject target) { }

    public virtual void RefreshActivation() => turnsRemaining = duration;

    /// <summary>Counts one more turn of its side.</summary>
    public virtual void OnTurnStart(TurnManager.TurnType turn)
    {
        if (duration < 0 || tickTurn != turn && tickTurn != TurnManager.TurnType.Any)
            return;
        turnsRemaining = Math.Max(0, turnsRemaining - 1);
        if (turnsRemaining == 0)
            Cancel();
    }

    /// <summary>Ends it and tells its unit.</summary>
    public virtual void Cancel()
    {
        EffectInstanceManager.Instance.OrNone()?.effectInstances.Remove(this);
        if (!sourceAbility.Alive())
            return;
        foreach (var effect in sourceAbility.AbilityEffects)
        {
            User.OrNone()?.events.onAbilityExpire.Raise(sourceAbility, sourceAbility, User!);
            effect.effectInstances.Remove(this);
        }
    }
}

/// <summary>Knows the effect that made it by its class.</summary>
public abstract class EffectInstance<T> : EffectInstance where T : AbilityEffect
{
    [GameSave] public T? abilityEffect;

    public override AbilityEffect? SourceAbilityEffect => abilityEffect.OrNone();

    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        abilityEffect = source as T;
    }
}
