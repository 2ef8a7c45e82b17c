/// <summary>Holds when one of the units stands in one of the rooms.</summary>
public sealed class InRoomCondition : UnitCondition
{
    /// <summary>The rooms in which one of the units must stand.</summary>
    public List<Room> rooms = [];

    protected override bool Passes(Entity unit) => unit.CurrentRoom.OrNone() is { } room && rooms.Contains(room);
}
