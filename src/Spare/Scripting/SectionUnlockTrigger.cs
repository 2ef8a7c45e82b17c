using ZORV_HORDE.Environment;

/// <summary>Goes off when a further section of the wave map opens.</summary>
public sealed class SectionUnlockTrigger : EnabledTrigger
{
    protected override void StartListening() => Listen(Bus.onSideUnlocked, UnlockSide);

    public void UnlockSide(Side side)
    {
        if (side.Alive())
            SetOffTrigger();
    }
}
