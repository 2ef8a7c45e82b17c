/// <summary>What the player's device says to the battle.</summary>
public sealed class PlayerBindings : Component
{
    static PlayerBindings? instance;

    /// <summary>What the player can do, by name, and what does it.</summary>
    public ActionSet playerActions = new();

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static PlayerBindings Instance => instance!;

    /// <summary>The last thing pressed was on a controller.</summary>
    public static bool IsController => Input.LastDevice == Device.Controller;

    /// <summary>The player let go, in this frame, of what marks a target for the group attack.</summary>
    public static bool GroupAttackSetupReleased =>
        instance.OrNone()?.playerActions["Group Attack Hotkey"].Released == true;

    protected override void OnCreate() => TheOne.FirstWins(ref instance, this);
}
