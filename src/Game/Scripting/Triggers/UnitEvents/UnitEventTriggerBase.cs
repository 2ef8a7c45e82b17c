/// <summary>Watches one kind of event for a <see cref="UnitEventTrigger"/>: at each listed unit, or on the bus for all.</summary>
public abstract class UnitEventTriggerBase
{
    protected UnitEventTrigger uet { get; private set; } = null!;

    /// <summary>The last unit that came as far as the choice of units, whether that took it or not.</summary>
    public Entity? TriggeringEntity { get; private set; }

    protected static GlobalEventsManager Bus => GlobalEventsManager.Instance;

    public void Init(UnitEventTrigger owner) => uet = owner;

    public virtual void SetUpTrigger(List<Entity> entities)
    {
        foreach (var unit in entities)
            if (unit.Alive())
                Watch(unit);
            else
                Log.Error($"UnitEventTrigger on gameobject: {uet.Name} has a blank entry");
    }

    /// <summary>Listens on the bus, for all units.</summary>
    public abstract void SetUpTrigger();

    /// <summary>Listens to this unit alone.</summary>
    protected abstract void Watch(Entity unit);

    protected void Happened(Entity? unit) => HappenedIf(true, unit);

    protected void HappenedIf(bool counts, Entity? unit)
    {
        if (counts && uet.AllowTrigger)
            DefaultSetOffTrigger(unit);
    }

    public void DefaultSetOffTrigger(Entity? entity)
    {
        if (!entity.Alive() || uet.aliveOnly && !entity.IsAlive)
            return;
        TriggeringEntity = entity;
        if (IsChosen(entity))
            uet.SetOffTrigger();
    }

    bool IsChosen(Entity unit) => uet.unitType switch
    {
        UnitTypeEnum.Specific or UnitTypeEnum.Any => true,
        UnitTypeEnum.Label => unit.PassesLabels(uet.targetLabels),
        UnitTypeEnum.AnyFriendly => unit.faction == Faction.Alien,
        UnitTypeEnum.AnyEnemy => unit.faction != Faction.Alien,
        _ => false,
    };
}
