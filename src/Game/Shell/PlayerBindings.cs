/// <summary>What the player's device says to the battle.</summary>
public sealed class PlayerBindings : Component
{
    /// <summary>The last thing pressed was on a controller.</summary>
    public static bool IsController { get; set; }

    /// <summary>The player let go, in this frame, of what marks a target for the group attack.</summary>
    public static bool GroupAttackSetupReleased { get; set; }
}
