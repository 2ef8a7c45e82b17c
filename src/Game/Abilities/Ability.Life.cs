using Game.Abilities.Effects;

namespace Game.Abilities;

// An ability among its unit's things, from turn to turn.
public sealed partial class Ability
{
    readonly Listening listening = new();
    List<AbilityEffect> abilityEffects = [];
    Entity? user;
    bool isBound;

    /// <summary>The unit that has it; none for a template. A save brings an instance to its place before it is bound.</summary>
    public Entity? User => user.Alive() ? user : user = Above<Entity>(inactive: true);

    /// <summary>The template under which its unit lists it; none once it has been taken away.</summary>
    public Ability? Prefab => User.OrNone()?.abilities.OrNone()?.Instance2Prefab(this);

    /// <summary>The template by which events name it, also when it has just removed itself.</summary>
    internal Ability Template { get => field.OrNone() ?? this; private set; }

    /// <summary>Its effects: those beside it; only when there are none, those below it.</summary>
    public List<AbilityEffect> AbilityEffects
    {
        get
        {
            if (abilityEffects.Count == 0)
                abilityEffects = GetAll<AbilityEffect>() is [_, ..] own ? own : AllBelow<AbilityEffect>(Object.IsTemplate);
            return abilityEffects;
        }
    }

    /// <summary>The first of its effects that shows an area.</summary>
    public AoERangeEffect? aoeRangeEff { get; private set; }

    /// <summary>
    /// How many of its effects are at work. They keep the count: whether anybody is busy is asked many times in a frame.
    /// </summary>
    internal int EffectsInUse { get; set; }

    public bool IsEffectInUse => EffectsInUse > 0;
    public bool InUse => isPicking || IsEffectInUse;
    public bool IsBuff => isBuff && abilityType != AbilityType.Activated;
    public bool IsDebuff => isDebuff && abilityType != AbilityType.Activated;

    /// <summary>
    /// It is listed among the passives. What a human could do is listed there too: the player sees no bar of his.
    /// </summary>
    public bool ShouldDisplayInPassives => shouldDisplayInPassives
        && (abilityType != AbilityType.Activated || User.OrNone()?.commands.OrNone() is not { isControllable: true });

    /// <summary>The most turns that are left of anything that it did; -1 for nothing.</summary>
    public int HighestTurnsRemaining
    {
        get
        {
            var highest = -1;
            foreach (var effect in AbilityEffects)
                foreach (var instance in effect.effectInstances)
                    highest = Math.Max(highest, instance?.turnsRemaining ?? -1);
            return highest;
        }
    }

    /// <summary>The targets that a use brings its effects.</summary>
    public TargetType[] AvailableTargets => abilityType switch
    {
        AbilityType.Triggered => [TargetType.User, .. Get<AbilityTrigger>().OrNone()?.ReturnedTargets ?? []],
        AbilityType.Activated when IsAimed => [TargetType.User, TargetType.PickTarget, TargetType.CursorTile],
        _ => [TargetType.User],
    };

    protected override void OnCreate()
    {
        base.OnCreate();
        currentUseLimit = useLimit;
        listening.Add(GlobalEventsManager.Instance.onStartTurn, OnTurnStart);
    }

    protected override void OnDisable() => BreakOff();
    protected override void OnDestroy() => listening.End();

    /// <summary>Ties it to its unit, and again after every load. One that always holds begins at once.</summary>
    public void Init(Entity user)
    {
        this.user = user;
        Template = Prefab.OrNone() ?? Template;
        if (!isBound)
            listening.Add(user.events.onDeselected, OnEndPreview);
        isBound = true;
        AbilityEffects.ForEach(effect => effect.Init(user));
        aoeRangeEff = AbilityEffects.Find(static effect => effect is AoERangeEffect) as AoERangeEffect;
        if (abilityType == AbilityType.Passive && !hasBeenActivated)
            OnActivate([new Target(user.Object, TargetType.User)]);
    }

    /// <summary>Puts a copy of an effect's object below it. It runs only in an ability that had no effects so far.</summary>
    public void AddAbilityEffect(AbilityEffect effect)
    {
        foreach (var copy in effect.Object.Copy(Object).GetAll<AbilityEffect>())
            if (User.Alive())
                copy.Init(User);
    }

    public void ClearAllEffectInstances() => AbilityEffects.ForEach(static effect => effect.ClearEffectInstances());
    public void ClearActivatedFlag() => hasBeenActivated = false;

    /// <summary>A lesson draws the eye to its button.</summary>
    public void StartShimmer() => UIEffects.Instance.OrNone()?.StartShimmer(Object);
    public void StopShimmer() => UIEffects.Instance.OrNone()?.StopShimmer(Object);

    /// <summary>Nothing of it lasts any more: its unit loses it as a turn starts.</summary>
    internal bool HasRunOut => (IsBuff || IsDebuff) && !AbilityEffects.Exists(static effect => effect.IsActive);

    /// <summary>A reference to itself, in a copy, means its template.</summary>
    internal Ability TemplateOf(Ability named) => named == this ? Template : named;

    void OnTurnStart(TurnManager.TurnType turn)
    {
        if (User.OrNone() is not { } unit)
            return;
        if (HasRunOut)
            unit.abilities.OrNone()?.RemoveAbilityInstance(this);
        if (turn == unit.turn)
            (currentCooldown, currentUseLimit) = (Math.Max(0, currentCooldown - 1), useLimit);
    }
}
