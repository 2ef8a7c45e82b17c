/// <summary>Tells whether a unit is in a room: at first, and whenever one of its walks has changed that.</summary>
public sealed class RoomCheckTrigger : Component
{
    /// <summary>Who is watched.</summary>
    public Entity? entityToCheck;

    /// <summary>The room that is watched.</summary>
    public Room? room;

    /// <summary>The first look, also after a load, finds it inside.</summary>
    public readonly EventList isInRoomInitial = new();

    /// <summary>The first look finds it outside.</summary>
    public readonly EventList notInRoomInitial = new();

    /// <summary>A walk from outside has ended inside.</summary>
    public readonly EventList enteredRoomEvent = new();

    /// <summary>A walk from inside has ended outside.</summary>
    public readonly EventList leftRoomEvent = new();

    [GameSave] bool inRoom;
    readonly Listening listening = new();

    bool IsInside => entityToCheck.OrNone()?.CurrentRoom == room;

    protected override void OnFirstStep()
    {
        if (!entityToCheck.Alive())
        {
            Log.Error($"{nameof(RoomCheckTrigger)} on {Name} has no {nameof(entityToCheck)}.");
            return;
        }
        listening.Add(entityToCheck.events.onMoveEnd, CheckIfInRoom);
        // Before the start nobody stands on a tile, and a save may still move the unit.
        if (InitialisationManager.initialising && InitialisationManager.Instance.OrNone() is { } start)
            listening.Add(start.onGameStartEvery, CheckIfInRoomInitial);
        else
            CheckIfInRoomInitial();
    }

    protected override void OnDestroy() => listening.End();

    public void CheckIfInRoomInitial() => ((inRoom = IsInside) ? isInRoomInitial : notInRoomInitial).Raise();

    public void CheckIfInRoom()
    {
        if (!Object.Active)
            listening.End();
        else if (IsInside && !inRoom)
            InRoomTriggered();
        else if (!IsInside && inRoom)
            NotInRoomTriggered();
    }

    public void InRoomTriggered()
    {
        inRoom = true;
        enteredRoomEvent.Raise();
    }

    public void NotInRoomTriggered()
    {
        inRoom = false;
        leftRoomEvent.Raise();
    }
}
