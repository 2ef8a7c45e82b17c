namespace Game.Abilities;

/// <summary>One step of an ability.</summary>
public abstract class AbilityEffect : GameBehaviour
{
    /// <summary>For how many turns it lasts; below 0 for ever.</summary>
    public int duration;

    /// <summary>The camera goes to the user first.</summary>
    public bool cameraPan;

    /// <summary>What it has done that still lasts, the newest first.</summary>
    [GameSave] public List<EffectInstance> effectInstances = [];

    // Not for the records of the classes below: each ability brings its effects their unit anew.
    [GameSave] Entity? user;
    int running;

    public Entity? User => user;
    public bool InUse => running > 0;

    public virtual void Init(Entity _user) => user = _user;
    public virtual void OnPrepare() => running++;
    public virtual IEnumerator OnActivate(Target _target) { yield break; }
    public virtual void OnFinish() => running--;

    public void ClearEffectInstances()
    {
        while (effectInstances.Count > 0)
            effectInstances[0].Cancel();
    }
}
