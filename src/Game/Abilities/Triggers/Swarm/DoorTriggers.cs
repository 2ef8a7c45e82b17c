namespace Game.Abilities.Triggers;

/// <summary>Answers its user's coming to a locked door, or going from it.</summary>
public abstract class DoorTrigger : AbilityTrigger
{
    protected override void Init() => Listen(Bus.onEntityAtDoor, (unit, door, atDoor) =>
    {
        if (unit == User && door.Alive() && door.isLocked)
            OnDoorReach(door, atDoor);
    });

    protected abstract void OnDoorReach(Door door, bool atDoor);

    protected static string Describe(string deed) =>
        $"Triggers when user {deed} a door and check if its locked then add unlock door ability in ability bar";
}

public sealed class OnDoorReachTrigger : DoorTrigger
{
    public override string PlainEnglish => Describe("come near");

    protected override void OnDoorReach(Door door, bool atDoor)
    {
        if (!atDoor)
            return;
        Log.Info($"DOOR REACHED BY {User.Name} {User.Name} {door.Name}");
        OnTrigger([]);
    }
}

/// <summary>
/// Answers its user's going from a locked door, also when that is unlocked before: an open door would never tell of it.
/// </summary>
public sealed class OnDoorAwayTrigger : DoorTrigger
{
    Door? _lastDoor;

    public override string PlainEnglish => Describe("go away from");

    protected override void Init()
    {
        base.Init();
        // A save keeps what the unit got for coming to its door, but not that it came.
        WhenLoaded(() =>
        {
            if (User.CurrentTile.OrNone()?.linkedDoor.OrNone() is { isLocked: true } door)
                Remember(door);
        });
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Remember(null);
    }

    protected override void OnDoorReach(Door door, bool atDoor)
    {
        if (atDoor)
            Remember(door);
        else if (door == _lastDoor)
            Leave();
    }

    void Remember(Door? door)
    {
        _lastDoor.OrNone()?.onUnlocked.Remove(Leave);
        _lastDoor = door;
        door.OrNone()?.onUnlocked.Add(Leave);
    }

    void Leave()
    {
        Log.Info($"DOOR AWAY BY {User.Name} {User.Name}");
        Remember(null);
        OnTrigger([]);
    }
}
