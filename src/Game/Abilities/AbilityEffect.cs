namespace Game.Abilities;

/// <summary>One step of an ability: when it runs, where it works, and what of it lasts.</summary>
public abstract partial class AbilityEffect : GameBehaviour
{
    /// <summary>Whose turns count, seen from the unit that has the ability.</summary>
    public enum TurnTick { User, Opponent }

    /// <summary>Whether an attack costs what it always does.</summary>
    public enum CostMode { Default, Custom }

    /// <summary>Seconds for which the camera may hold up an ability.</summary>
    const float cameraPatience = 5;

    /// <summary>The next effect starts only when this one has ended.</summary>
    public bool waitForFinish;

    /// <summary>Seconds before it acts.</summary>
    public float delay;

    /// <summary>It works where the effect before it does, if there is one.</summary>
    public bool usePreviousAoE = true;

    /// <summary>Where it works, if not where the effect before it does: the origin says on which target of a use.</summary>
    public readonly AoEConfig aoeConfig = new();

    /// <summary>For how many turns it lasts; below 0 for ever.</summary>
    public int duration;

    /// <summary>At whose turns' starts the turns of its duration are counted.</summary>
    public TurnTick tickTurn = TurnTick.Opponent;

    /// <summary>The camera goes to the user first, if that is a human.</summary>
    public bool cameraPan;

    /// <summary>What it has done that still lasts, the newest first.</summary>
    [GameSave] public List<EffectInstance> effectInstances = [];

    // Not for the records of the classes below: each ability brings its effects their unit anew.
    [GameSave] Entity? user;
    Ability? ability;
    int totalAbilitiesInUse;

    /// <summary>The ability that it belongs to: beside it, or above it.</summary>
    public Ability? Ability => ability.Alive() ? ability : ability = Above<Ability>(inactive: true);
    public Entity? User => user.Alive() ? user : Ability.OrNone()?.User;
    public bool InUse => totalAbilitiesInUse > 0;

    /// <summary>Something that it did still lasts.</summary>
    public bool IsActive => effectInstances.Exists(static instance => instance?.IsActive == true);

    /// <summary>Where it works: its own area, or that of the nearest effect before it that has one.</summary>
    public AoEConfig AoE
    {
        get
        {
            AoEConfig? area = null;
            for (var i = 0; i < Object.Components.Count; i++)
                if (Object.Components[i] is AbilityEffect effect)
                {
                    if (area is null || !effect.usePreviousAoE)
                        area = effect.aoeConfig;
                    if (effect == this)
                        return area;
                }
            return aoeConfig;
        }
    }

    /// <summary>It brings the camera itself, by <see cref="WithCamera"/>.</summary>
    public virtual bool HasManualCameraPan => false;
    public virtual bool ForceDefaultCameraPan => false;
    public bool UseDefaultCameraPan => cameraPan && (!HasManualCameraPan || ForceDefaultCameraPan);

    public virtual bool IsUsable => IsUsableWithTargets(null);
    public virtual bool IsUsableWithTargets(List<Target>? targets) => true;

    /// <summary>Why it isn't usable, when it isn't: a term.</summary>
    public virtual string WhyNot => "ui/abilities/not_now";

    /// <summary>Ties it to its user; called again after every load.</summary>
    public virtual void Init(Entity user) => this.user = user;

    /// <summary>Shows what it would do, while the player holds the ability's button.</summary>
    public virtual void OnPreview() { }
    public virtual void OnEndPreview() { }

    /// <summary>Aimed at this, it would do what the player expects.</summary>
    public virtual bool CanBeAimedAt(SceneObject target) => true;

    /// <summary>Why it can't be aimed at a target, when it can't: a term.</summary>
    public virtual string WhyNotThere => "ui/battle/nothing_there";

    /// <summary>It would change something for the unit now.</summary>
    public virtual bool WorksOn(Entity unit) => false;

    public virtual void OnBeginPickTargets() { }

    /// <param name="target">None when the pointer rests on something that can't be picked.</param>
    public virtual void OnChangePickTarget(SceneObject? target) { }
    public virtual void OnEndPickTargets() { }

    public virtual void OnPrepare()
    {
        Count(totalAbilitiesInUse + 1);
        Tell(user.OrNone()?.events.onAbilityEffectBegin);
    }

    /// <summary>Its work, on the first target of the use that its area has for its origin.</summary>
    public virtual IEnumerator OnActivate(Target target) { yield break; }

    public virtual void OnFinish()
    {
        Count(totalAbilitiesInUse - 1);
        Tell(user.OrNone()?.events.onAbilityEffectEnd);
    }

    protected override void OnDisable() => Count(0);

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        foreach (var instance in effectInstances.ToArray())
            instance?.OnPostLoad();
    }

    /// <summary>All that its filter accepts in its area around a target; nothing when the target is gone.</summary>
    public List<SceneObject> TargetsAround(Target target) => AoE.Targets(User, target.targetGO.OrNone()?.Transform);

    /// <summary>The units in its area around a target. Who is gone by the time its turn comes is passed over.</summary>
    public IEnumerable<Entity> UnitsAround(Target target)
    {
        foreach (var found in TargetsAround(target))
            if (found.OrNone()?.Get<Entity>().OrNone() is { } unit)
                yield return unit;
    }

    public void AddEffectInstance(EffectInstance instance, Target target)
    {
        effectInstances.Insert(0, instance);
        EffectInstanceManager.Instance.effectInstances.Insert(0, instance);
        instance.Init(this, target);
    }

    public void ClearEffectInstances()
    {
        foreach (var instance in effectInstances.ToArray())
            // One may end another.
            if (effectInstances.Contains(instance))
                instance?.Cancel();
        effectInstances.Clear();
    }

    public void RefreshEffectInstances() => effectInstances.ForEach(static instance => instance?.RefreshActivation());

    /// <summary>Brings the camera to the user, if <see cref="cameraPan"/> says so, and holds it for these steps.</summary>
    public IEnumerator WithCamera(IEnumerator? steps)
    {
        var camera = TrackingCam.Instance;
        var track = cameraPan && User.Alive()
            ? camera.OrNone()?.BeginTracking(User, User.Transform, $"{GetType().Name}\n{Name}")
            : null;
        try
        {
            if (track is not null && camera.IsPanning(track))
                yield return Wait.Until(() => !camera.Alive() || !camera.IsPanning(track),
                    cameraPatience, "the camera to reach a unit");
            if (steps is not null)
                yield return steps;
        }
        finally
        {
            camera.OrNone()?.EndTracking(track);
        }
    }

    /// <summary>A copy's reference to its own template has become the copy: this gives the template back.</summary>
    protected Ability TemplateOf(Ability ability) => Ability.Alive() ? Ability.TemplateOf(ability) : ability;

    /// <summary>Its ability was switched off: every run of it ends here.</summary>
    internal void BreakOff()
    {
        StopRoutines();
        Count(Math.Min(totalAbilitiesInUse, 1));
        OnFinish();
    }

    void Count(int uses)
    {
        uses = Math.Max(0, uses);
        if (Ability.Alive())
            Ability.EffectsInUse += uses - totalAbilitiesInUse;
        totalAbilitiesInUse = uses;
    }

    void Tell(EventList<Ability, Ability, AbilityEffect>? listeners)
    {
        if (Ability.OrNone() is { } owner)
            listeners?.Raise(owner.Template, owner, this);
    }
}
