/// <summary>Holds when one of some objectives has a status.</summary>
public sealed class ObjectiveStateCondition : Condition
{
    /// <summary>The objectives of which one must have the status.</summary>
    public List<Objective> objectives = [];

    /// <summary>The status that one of the objectives must have.</summary>
    public ObjectiveStatus checkStatus;

    public override bool IsValidCondition => objectives.Living().Exists(objective => objective.CurrentStatus == checkStatus);
}

/// <summary>Holds when one of some units passes a test.</summary>
public abstract class UnitCondition : Condition
{
    /// <summary>How the units are chosen: Specific or Label.</summary>
    public UnitTypeEnum unitType;

    /// <summary>The units, when they are Specific.</summary>
    public List<Entity> testEnts = [];

    /// <summary>The units have one of these, when they go by Label.</summary>
    [UnitLabel] public List<string> labels = [];

    public override bool IsValidCondition => unitType.Choose(testEnts, labels).Exists(Passes);

    protected abstract bool Passes(Entity unit);
}

/// <summary>Holds when one of the units stands in one of the rooms.</summary>
public sealed class InRoomCondition : UnitCondition
{
    /// <summary>The rooms in which one of the units must stand.</summary>
    public List<Room> rooms = [];

    protected override bool Passes(Entity unit) => unit.CurrentRoom.OrNone() is { } room && rooms.Contains(room);
}
