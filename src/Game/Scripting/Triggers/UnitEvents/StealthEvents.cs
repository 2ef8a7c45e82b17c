using Game;

public sealed class UnitEventTriggerSees : UnitEventTriggerBase
{
    /// <summary>How the seen unit is chosen: friends and enemies are those of who sees.</summary>
    public UnitTypeEnum canSeeType;

    /// <summary>Who must be seen, when it is Specific.</summary>
    public List<Entity> canSeeEnts = [];

    /// <summary>The seen unit has one of these, when it goes by Label.</summary>
    [UnitLabel] public List<string> canSeeLabels = [];

    /// <summary>Bodies don't count.</summary>
    public bool aliveTriggerOnly = true;

    public override void SetUpTrigger() => uet.Listen(Bus.onEnterVision, OnSight);
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onEnterVision, seen => OnSight(unit, seen));

    void OnSight(Entity seer, Entity seen) =>
        HappenedIf(seer.Alive() && seen.Alive() && (seen.IsAlive || !aliveTriggerOnly) && Admits(seer, seen), seer);

    bool Admits(Entity seer, Entity seen) => canSeeType switch
    {
        UnitTypeEnum.Specific => canSeeEnts.Contains(seen),
        UnitTypeEnum.Label => seen.HasAnyLabel(canSeeLabels),
        UnitTypeEnum.AnyFriendly => !seer.IsMyEnemy(seen, _assimilateAlertTest: true),
        UnitTypeEnum.AnyEnemy => seer.IsMyEnemy(seen, _assimilateAlertTest: true),
        _ => canSeeType == UnitTypeEnum.Any,
    };
}

public sealed class UnitEventTriggerChangesAlertState : UnitEventTriggerBase
{
    /// <summary>The state that the unit leaves.</summary>
    public Unit.AlertState fromState;

    /// <summary>The state to which the unit comes.</summary>
    public Unit.AlertState toState;

    public override void SetUpTrigger() => uet.Listen(Bus.onAlertStateChange, OnChange);
    protected override void Watch(Entity unit) =>
        uet.Listen(unit.events.onAlertStateChange, (old, now) => OnChange(unit, old, now));

    void OnChange(Entity unit, Unit.AlertState old, Unit.AlertState now) => HappenedIf(old == fromState && now == toState, unit);
}

public abstract class UnitEventTriggerHiding : UnitEventTriggerBase
{
    /// <summary>The spot that counts; any, when left empty.</summary>
    public HidingSpot? hs;

    protected void At(HidingSpot spot, Entity? unit) => HappenedIf(!hs.Alive() || hs == spot, unit);
}

public sealed class UnitEventTriggerEnterHiding : UnitEventTriggerHiding
{
    public override void SetUpTrigger() => uet.Listen(Bus.onHidingSpotEnter, spot => At(spot, spot.occupier));
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onEnterHidingSpot, spot => At(spot, unit));
}

public sealed class UnitEventTriggerExitHiding : UnitEventTriggerHiding
{
    public override void SetUpTrigger() => uet.Listen(Bus.onHidingSpotExit, spot => At(spot, spot.occupier));
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onExitHidingSpot, spot => At(spot, unit));
}

public sealed class UnitEventTriggerMovedTiles : UnitEventTriggerBase
{
    /// <summary>The number with which the tiles are compared that the unit has walked in this turn.</summary>
    public int targetTiles;

    /// <summary>How the tiles are compared with the number.</summary>
    public HealthValueTrigger.Operator op;

    public override void SetUpTrigger() => uet.Listen(Bus.onEntityReachedTile, (unit, _, _) => OnStep(unit));
    public override void SetUpTrigger(List<Entity> entities) => base.SetUpTrigger(entities.Living());

    protected override void Watch(Entity unit) =>
        uet.Listen(unit.movement.tilesMovedThisTurn.onValueChanged, (_, _) => OnStep(unit));

    void OnStep(Entity unit) => HappenedIf(unit.Alive() && op.Holds(unit.movement.tilesMovedThisTurn.Value, targetTiles), unit);
}
