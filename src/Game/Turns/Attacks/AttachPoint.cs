namespace Game;

public enum AttachPointPosition
{
    None = -1,
    Base = 0,
    Middle = 1000,
    GunMuzzle_0 = 2000,
    GunMuzzle_1 = 2001,
    Head = 3000,
    HandLeftPalm_0 = 4000,
    HandLeftPalm_1 = 4001,
    HandRightPalm_0 = 4100,
    HandRightPalm_1 = 4101,
    VFX_0 = 4102,
    VFX_1 = 4103,
}

/// <summary>A place on a figure where effects can hang.</summary>
public sealed class AttachPoint : Component
{
    public AttachPointPosition pointPosition;
}
