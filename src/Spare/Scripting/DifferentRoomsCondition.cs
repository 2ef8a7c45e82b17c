/// <summary>Holds when the unit that set off one trigger is in another room than the killer whom a second has found.</summary>
public sealed class DifferentRoomsCondition : Condition
{
    /// <summary>Names the unit.</summary>
    public UnitEventTrigger? firstEntityEventTrigger;

    /// <summary>Waits for a death, and names the killer.</summary>
    public UnitEventTrigger? secondEntityEventTrigger;

    public override bool IsValidCondition =>
        firstEntityEventTrigger.OrNone()?.UnitTriggerEvent?.TriggeringEntity.OrNone() is { } unit
        && secondEntityEventTrigger.OrNone()?.DiesTrigger.AttackingEntity.OrNone() is { } killer
        && unit.CurrentRoom != killer.CurrentRoom;
}
