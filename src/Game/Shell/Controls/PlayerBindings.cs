/// <summary>Owns the player's actions for the whole run. What is bound anew lasts until it is disabled.</summary>
public sealed class PlayerBindings : Component
{
    static PlayerBindings? instance;

    /// <summary>The file that fills the actions' slots.</summary>
    public ActionSet? controls;

    public PlayerActions playerActions { get; private set; } = new();

    /// <summary>None in a scene that was opened by itself and has no owner: who may run there asks <c>Alive()</c>.</summary>
    public static PlayerBindings Instance => instance!;

    /// <summary>The last thing pressed was on a controller.</summary>
    public static bool IsController => Input.LastDevice == Device.Controller;

    /// <summary>The last thing pressed was on a keyboard or controller, which step from control to control.</summary>
    public static bool IsKeyed => Input.LastDevice is Device.Keyboard or Device.Controller;

    /// <summary>The player let go, in this frame, of what marks a target for the group attack.</summary>
    public static bool GroupAttackSetupReleased => instance.OrNone()?.playerActions.groupAttackSetup.Released == true;

    /// <summary>The action of that name; none for an unknown name, and without an owner.</summary>
    public static InputAction? GetAction(string name) =>
        instance.Alive() && instance.playerActions.Has(name) ? instance.playerActions[name] : null;

    /// <summary>The action whose keys a text shows for a name: on a controller one button both selects and commands.</summary>
    public static InputAction? ShownAction(string name) =>
        GetAction(IsController && name is "Issue Command" or "Select" ? "Select/Confirm" : name);

    protected override void OnCreate()
    {
        if (TheOne.FirstWins(ref instance, this))
            Object.Survive();
    }

    protected override void OnEnable()
    {
        playerActions = PlayerActions.CreateDefaultBindings();
        if (controls is not null)
            playerActions.BindLike(controls);
        Input.WhenSignsChanged.Add(LocaliseUtil.Relocalise);
    }

    protected override void OnDisable()
    {
        Input.WhenSignsChanged.Remove(LocaliseUtil.Relocalise);
        foreach (var action in playerActions.All)
            action.Bindings.Clear();
    }
}
