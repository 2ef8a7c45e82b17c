namespace Game.Abilities;

/// <summary>One step of an ability.</summary>
public abstract class AbilityEffect : GameBehaviour
{
    /// <summary>Whose turns count, seen from the unit that has the ability.</summary>
    public enum TurnTick { User, Opponent }

    /// <summary>Where it works: its origin says on which of the chosen targets.</summary>
    public readonly AoEConfig aoeConfig = new();

    /// <summary>For how many turns it lasts; below 0 for ever.</summary>
    public int duration;
    public TurnTick tickTurn = TurnTick.Opponent;

    /// <summary>The camera goes to the user first.</summary>
    public bool cameraPan;

    /// <summary>What it has done that still lasts, the newest first.</summary>
    [GameSave] public List<EffectInstance> effectInstances = [];

    // Not for the records of the classes below: each ability brings its effects their unit anew.
    [GameSave] Entity? user;
    int running;

    public Entity? User => user;
    public Ability? Ability => Get<Ability>();
    public bool InUse => running > 0;

    /// <summary>Something that it did still lasts.</summary>
    public bool IsActive => effectInstances.Exists(instance => instance.IsActive);

    public virtual void Init(Entity _user) => user = _user;

    public virtual void OnPrepare()
    {
        running++;
        Tell(user.OrNone()?.events.onAbilityEffectBegin);
    }

    public virtual IEnumerator OnActivate(Target _target) { yield break; }

    public virtual void OnFinish()
    {
        running--;
        Tell(user.OrNone()?.events.onAbilityEffectEnd);
    }

    void Tell(EventList<Ability, Ability, AbilityEffect>? listeners)
    {
        if (Ability.OrNone() is { } ability && ability.Prefab.OrNone() is { } template)
            listeners?.Raise(template, ability, this);
    }

    protected void AddEffectInstance(EffectInstance instance, Target target)
    {
        effectInstances.Insert(0, instance);
        EffectInstanceManager.Instance.effectInstances.Insert(0, instance);
        instance.Init(this, target);
    }

    public void ClearEffectInstances()
    {
        while (effectInstances.Count > 0)
            effectInstances[0].Cancel();
    }
}
