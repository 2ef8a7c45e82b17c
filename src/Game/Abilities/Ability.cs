namespace Game.Abilities;

/// <summary>
/// Something that a unit can do besides walking and striking: its effects, in their order.
/// </summary>
public sealed class Ability : GameBehaviour
{
    /// <summary>Its name, as a term.</summary>
    public string displayName = "";
    public AbilityType abilityType = AbilityType.Activated;

    /// <summary>A unit may hold several of it.</summary>
    public bool allowMultiple;

    /// <summary>One that nobody uses goes by itself, once nothing that it did lasts any more.</summary>
    public bool isBuff;

    /// <summary>Turns that are left until it can be used again.</summary>
    [GameSave] public int currentCooldown;

    /// <summary>Uses that are left in this turn.</summary>
    [GameSave] public int currentUseLimit;
    [GameSave] public bool hasBeenActivated;

    public Entity? user { get; private set; }

    /// <summary>Chosen ahead, for the group attack.</summary>
    public List<Target> targets { get; } = [];

    /// <summary>The player is choosing its target.</summary>
    public bool isPicking { get; private set; }

    public List<AbilityEffect> AbilityEffects => GetAll<AbilityEffect>();
    public bool IsEffectInUse => AbilityEffects.Exists(effect => effect.InUse);
    public bool InUse => isPicking || IsEffectInUse;
    public string DisplayName => LocaliseUtil.TextOrTerm(displayName);

    /// <summary>The template from which its unit has it.</summary>
    public Ability? Prefab => user.OrNone()?.abilities.OrNone()?.Instance2Prefab(this);

    /// <summary>Its unit and the rules of the battle allow it now.</summary>
    public bool IsUsable => user.OrNone() is { IsAlive: true } unit
        && Prefab.OrNone() is { } template && !unit.abilities!.IsAbilityDisabled(this)
        && !DisableUnitActionPassiveEffect.IsActionDisabled(unit, template.Object);

    protected override void OnCreate()
    {
        base.OnCreate();
        GlobalEventsManager.Instance.onStartTurn += OnTurnStart;
    }

    protected override void OnDestroy() => GlobalEventsManager.Instance.onStartTurn -= OnTurnStart;

    /// <summary>Ties it to its unit. One that always holds begins at once.</summary>
    public void Init(Entity _user)
    {
        user = _user;
        AbilityEffects.ForEach(effect => effect.Init(_user));
        if (abilityType == AbilityType.Passive && !hasBeenActivated)
            OnActivate([new Target(_user.Object, TargetType.User)]);
    }

    public void OnActivate(List<Target> _targets)
    {
        if (_targets.Count == 0 || !IsUsable)
        {
            HandleFinish();
            return;
        }
        hasBeenActivated = true;
        user!.events.onAbilityActivate.Raise(Prefab!, this, user);
        GlobalEventsManager.Instance.onAbilityActivate.Raise(Prefab!, this, user);
        Run(TakeEffect(_targets));
    }

    IEnumerator TakeEffect(List<Target> chosen)
    {
        foreach (var effect in AbilityEffects)
        {
            effect.OnPrepare();
            if (chosen.Find(target => target.targetType == effect.aoeConfig.origin) is { } target)
                yield return effect.OnActivate(target);
            effect.OnFinish();
        }
        HandleFinish();
    }

    /// <summary>Ends a use, and what it did.</summary>
    public void Cancel()
    {
        ClearAllEffectInstances();
        targets.Clear();
    }

    /// <summary>The use is over, however it went.</summary>
    public void HandleFinish()
    {
        if (user.Alive() && Prefab.OrNone() is { } template)
            user.events.onAbilityFinish.Raise(template, this, user);
        GlobalEventsManager.Instance.onAbilityEnd.Raise();
        targets.Clear();
    }

    public void ClearAllEffectInstances() => AbilityEffects.ForEach(effect => effect.ClearEffectInstances());

    void OnTurnStart(TurnManager.TurnType _turn)
    {
        if (isBuff && abilityType != AbilityType.Activated && !AbilityEffects.Exists(effect => effect.IsActive))
            user.OrNone()?.abilities.OrNone()?.RemoveAbilityInstance(this);
    }
}
