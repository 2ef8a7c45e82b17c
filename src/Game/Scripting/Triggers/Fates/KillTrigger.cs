/// <summary>Goes off when all its targets are dead.</summary>
public sealed class KillTrigger : Trigger
{
    public List<Entity> targetEntities = [];

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!triggered)
            GlobalEventsManager.Instance.onEntityDeath += OnDeath;
    }

    protected override void OnDisable() => GlobalEventsManager.Instance.onEntityDeath -= OnDeath;

    void OnDeath(Entity _entity)
    {
        if (targetEntities.Contains(_entity) && !targetEntities.Living().Exists(target => target.IsAlive))
            SetOffTrigger();
    }
}
