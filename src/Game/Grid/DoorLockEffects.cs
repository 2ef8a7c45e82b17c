/// <summary>Shows the objects named "Locked" or "Unlocked" below a door, as its lock is.</summary>
public sealed class DoorLockEffects : Component
{
    public void LockTest(bool shouldUnlock) => throw new NotImplementedException();
}
