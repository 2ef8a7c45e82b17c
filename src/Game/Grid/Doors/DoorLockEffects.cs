/// <summary>Shows the objects named "Locked" or "Unlocked" below a door, as its lock is.</summary>
public sealed class DoorLockEffects : Component
{
    List<Transform> locked = [], unlocked = [];
    Door door = null!;

    protected override void OnCreate()
    {
        door = Get<Door>()!;
        var all = AllBelow<Transform>(inactive: true);
        locked = all.FindAll(transform => transform.Name == "Locked");
        unlocked = all.FindAll(transform => transform.Name == "Unlocked");
        door.onLocked.Add(() => LockTest(false));
        door.onUnlocked.Add(() => LockTest(true));
    }

    /// <summary>A door that never lets aliens pass always looks locked.</summary>
    public void LockTest(bool shouldUnlock)
    {
        var looksOpen = shouldUnlock && door.allowedFactions.HasFlag(Faction.Alien);
        foreach (var sign in locked.Living())
            sign.Object.SetActive(!looksOpen);
        foreach (var sign in unlocked.Living())
            sign.Object.SetActive(looksOpen);
    }
}
