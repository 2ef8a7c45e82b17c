namespace Game.Abilities;

/// <summary>Whose doings count, seen from the unit that has the ability. Its allies include itself.</summary>
[Flags]
public enum TriggerTargetTypes { User = 1, Ally = 2, Enemy = 4 }

/// <summary>Sets off the ability beside it when something happens. It listens from its first step.</summary>
public abstract class AbilityTrigger : Component
{
    readonly Listening listening = new();

    /// <summary>When it fires, for the description that an ability writes of itself.</summary>
    public virtual string PlainEnglish => "";

    /// <summary>The targets that it says it hands over, beside the user.</summary>
    public virtual TargetType[] ReturnedTargets => [];

    /// <summary>The unit that has the ability; set from <see cref="Init"/> on.</summary>
    public Entity User => ability.User!;

    protected Ability ability { get; private set; } = null!;

    protected static GlobalEventsManager Bus => GlobalEventsManager.Instance;

    public static bool IsValidTriggerTarget(TriggerTargetTypes types, Entity? user, SceneObject? target) =>
        IsValidEntityTarget(user, target) && IsValidTriggerTargetType(types, user!, target);

    /// <summary>Whether the target is a creature that is in play: no pile, no remains.</summary>
    public static bool IsValidEntityTarget(Entity? user, SceneObject? target) =>
        user.Alive() && target.OrNone()?.Get<Entity>().OrNone() is { isExiled: false } other && other.unit.Alive();

    public static bool IsValidTriggerTargetType(TriggerTargetTypes types, Entity user, SceneObject? target) =>
        target.OrNone()?.Get<Entity>().OrNone() is { } other
        && ((types & TriggerTargetTypes.User) != 0 && other == user
            || (types & (user.IsMyEnemy(other, true) ? TriggerTargetTypes.Enemy : TriggerTargetTypes.Ally)) != 0);

    protected override void OnCreate() => ability = Get<Ability>()!;
    protected override void OnFirstStep() => Run(Start());
    protected override void OnDestroy() => listening.End();

    /// <summary>Where it begins to <c>Listen</c>; only on a triggered ability.</summary>
    protected virtual void Init() { }

    /// <summary>Listens to a source until the trigger is destroyed.</summary>
    protected void Listen<T>(EventListBase<T> source, T handler) where T : Delegate => listening.Add(source, handler);

    /// <summary>Does something at once, or when the battle stands and its save has been read.</summary>
    protected void WhenLoaded(Action act) => Run(When(static () => !InitialisationManager.initialising, act));

    protected void Give(Ability? template, Entity? unit)
    {
        if (template.Alive())
            unit.OrNone()?.abilities.OrNone()?.AddAbility(ability.TemplateOf(template));
    }

    protected void TakeAway(Ability? template, Entity? unit)
    {
        if (template.Alive())
            unit.OrNone()?.abilities.OrNone()?.RemoveAbility(ability.TemplateOf(template));
    }

    /// <summary>Its event has come. While a lesson holds the user, the ability waits and isn't lost.</summary>
    public void OnTrigger(List<Target> targets)
    {
        if (User.Alive() && User.tutorialPause)
            Run(When(() => !User.tutorialPause, () => OnTriggerInternal(targets)));
        else
            OnTriggerInternal(targets);
    }

    /// <summary>Nothing holds its ability back now.</summary>
    public bool IsReadyFor(List<Target>? targets) => ability.IsUsableWithTargets(targets) && !User.isExiled
        && TurnManager.IsValidTurn(ability.triggerTurn)
        && !(ability.restrictions.HasFlag(Restrictions.EnemyNotInVision) && User.vision.OrNone()?.EnemiesInVision.Count > 0);

    void OnTriggerInternal(List<Target> targets)
    {
        if (User.OrNone() is not { } user)
            return;
        Log.Info($"{user} {user.IsAlive}");
        if (!IsReadyFor(targets))
            return;
        targets.Add(new Target(user.Object, TargetType.User));
        ability.OnActivate(targets);
    }

    IEnumerator Start() => When(() => ability.OrNone()?.User.Alive() == true, () =>
    {
        if (ability.abilityType != AbilityType.Triggered)
            return;
        Log.Info($"Init Called On Ability {this}");
        Init();
    });

    protected static IEnumerator When(Func<bool> holds, Action act)
    {
        while (!holds())
            yield return null;
        act();
    }
}
