using Game.Abilities;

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

/// <summary>Holds when one of some units passes a test.</summary>
public abstract class UnitCondition : Condition
{
    /// <summary>How the units are chosen: Specific or Label.</summary>
    public UnitTypeEnum unitType;

    /// <summary>The units, when they are Specific.</summary>
    public List<Entity> testEnts = [];

    /// <summary>The units have one of these, when they go by Label.</summary>
    public List<string> labels = [];

    public override bool IsValidCondition => unitType.Choose(testEnts, labels).Exists(Passes);

    protected abstract bool Passes(Entity unit);
}

/// <summary>Holds when one of the units has an ability.</summary>
public sealed class HasAbilityCondition : UnitCondition
{
    /// <summary>The unit that set off the trigger is asked first; without such a unit the answer is no.</summary>
    public bool useUnitEventTrigger;

    /// <summary>The trigger whose unit is asked first.</summary>
    public UnitEventTrigger? unitEventTrigger;

    /// <summary>The ability's template.</summary>
    public Ability? ab;

    public override bool IsValidCondition => !useUnitEventTrigger
        ? base.IsValidCondition
        : unitEventTrigger.OrNone()?.UnitTriggerEvent?.TriggeringEntity.OrNone() is { } unit
            && (Passes(unit) || base.IsValidCondition);

    protected override bool Passes(Entity unit) => ab.Alive() && unit.abilities.Alive() && unit.abilities.HasAbility(ab);
}

/// <summary>Holds when one of the units stands in one of the rooms.</summary>
public sealed class InRoomCondition : UnitCondition
{
    /// <summary>The rooms in which one of the units must stand.</summary>
    public List<Room> rooms = [];

    protected override bool Passes(Entity unit) => unit.CurrentRoom.OrNone() is { } room && rooms.Contains(room);
}

/// <summary>Holds when one of some objectives has a status.</summary>
public sealed class ObjectiveStateCondition : Condition
{
    /// <summary>The objectives of which one must have the status.</summary>
    public List<Objective> objectives = [];

    /// <summary>The status that one of the objectives must have.</summary>
    public ObjectiveStatus checkStatus;

    public override bool IsValidCondition => objectives.Living().Exists(objective => objective.CurrentStatus == checkStatus);
}
