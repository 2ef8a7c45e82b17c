// The kinds that have no settings: that it happened is enough.

public sealed class UnitEventTriggerSpawns : UnitEventTriggerBase
{
    /// <summary>
    /// The bus names the unit, so Happened takes it directly, and the base still sifts it by life,
    /// side or label.
    /// </summary>
    public override void SetUpTrigger() => uet.Listen(Bus.onEntitySpawned, Happened);
    /// <summary>
    /// The unit's own event brings no unit, so the lambda hands on the watched one.
    /// </summary>
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onSpawn, () => Happened(unit));
}

public sealed class UnitEventTriggerIsSelected : UnitEventTriggerBase
{
    public override void SetUpTrigger() => uet.Listen(Bus.onEntitySelected, Happened);
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onSelected, () => Happened(unit));
}

public sealed class UnitEventTriggerIsDeselected : UnitEventTriggerBase
{
    public override void SetUpTrigger() => uet.Listen(Bus.onEntityDeselected, Happened);
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onDeselected, () => Happened(unit));
}

public sealed class UnitEventTriggerIsConsumed : UnitEventTriggerBase
{
    public override void SetUpTrigger() => uet.Listen(Bus.onEntityConsumed, Happened);
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onConsumed, () => Happened(unit));
}

public sealed class UnitEventTriggerIsExiled : UnitEventTriggerBase
{
    /// <summary>
    /// While aliveOnly is true, as it is by default, the base drops a unit that is not alive, so
    /// Check asks for false with this kind.
    /// </summary>
    public override void SetUpTrigger() => uet.Listen(Bus.onEntityExiled, Happened);
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onExile, () => Happened(unit));
}

public sealed class UnitEventTriggerHearsSound : UnitEventTriggerBase
{
    public override void SetUpTrigger() => uet.Listen(Bus.onSoundHeard, Happened);
    /// <summary>
    /// The three values that come with the event are ignored.
    /// </summary>
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onSoundHeard, (_, _, _) => Happened(unit));
}

public sealed class UnitEventTriggerStartTurn : UnitEventTriggerBase
{
    /// <summary>
    /// Listens to nothing, so it goes off only for Specific units, which are set up through Watch;
    /// Check reports other choices.
    /// </summary>
    public override void SetUpTrigger() => Log.Info("START TURN TRIGGER DOES NOT SUPPORT LABELS AT THIS POINT.");
    protected override void Watch(Entity unit) => uet.Listen(unit.events.onTurnStart, () => Happened(unit));
}

public abstract class UnitEventTriggerHealth(int sign) : UnitEventTriggerBase
{
    public override void SetUpTrigger() => uet.Listen(Bus.onHealthChanged, OnChange);

    /// <summary>
    /// The health value tells only old and new, so the lambda adds the unit.
    /// </summary>
    protected override void Watch(Entity unit) =>
        uet.Listen(unit.health.data.onValueChanged, (old, now) => OnChange(old, now, unit));

    /// <summary>
    /// From 10 to 7 the sign is -1, a loss; an unchanged value gives 0 and matches neither kind.
    /// </summary>
    void OnChange(int old, int now, Entity unit) => HappenedIf(Math.Sign(now - old) == sign, unit);
}

public sealed class UnitEventTriggerGainsHealth() : UnitEventTriggerHealth(sign: 1);

public sealed class UnitEventTriggerLosesHealth() : UnitEventTriggerHealth(sign: -1);
