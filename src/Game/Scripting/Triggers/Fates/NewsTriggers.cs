using Tarnwick.Saving;

/// <summary>Goes off when anybody of a side dies.</summary>
public sealed class UnitKilledTrigger : EnabledTrigger
{
    /// <summary>The sides that count.</summary>
    public Faction faction = Faction.Human;

    protected override void StartListening() => Listen(Bus.onEntityDeath, OnDeath);

    public void OnDeath(Entity _entity)
    {
        if (_entity.Alive() && _entity.IsWithin(faction))
            SetOffUnlessSpent();
    }
}

/// <summary>Goes off, once, when anybody is eaten.</summary>
public sealed class ConsumedTrigger : Trigger
{
    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        Listen(Bus.onEntityConsumed, OnBeenConsumed);
    }

    public void OnBeenConsumed(Entity _entity)
    {
        if (LoadLevelManager.loadingFromSlot || triggered)
            return;
        SetOffTrigger();
        onUpdate.Raise();
    }
}

/// <summary>Goes off when a human hears a sound or finds blood.</summary>
public sealed class EnemyReactTrigger : EnabledTrigger
{
    protected override void StartListening()
    {
        Listen(Bus.onSoundHeard, Trigger);
        Listen(Bus.onReactToblood, Trigger);
    }

    public void Trigger(Entity _entity)
    {
        if (_entity.HasLabel("Human"))
            SetOffIfActive();
    }
}

/// <summary>Goes off when a unit is upgraded, with whatever.</summary>
public sealed class UpgradeCheckTrigger : EnabledTrigger
{
    protected override void StartListening() => Listen(Bus.onEntityUpgrade, _ => SetOffIfActive());
}
