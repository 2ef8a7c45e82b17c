/// <summary>Lets Escape, and a controller's cancel, press a page's way back. Of several open pages only the last one hears it.</summary>
public sealed class CloseOnCancel : Component
{
    static readonly List<CloseOnCancel> open = [];

    /// <summary>The page's way back.</summary>
    public Button? button;

    bool isKeyDown;

    /// <summary>What opens the battle's menu closes it, too.</summary>
    static InputAction? Opener => PlayerBindings.Instance.OrNone()?.playerActions.pause;

    /// <summary>The key belongs to a page, and not to the screen below it.</summary>
    public static bool IsAnyOpen => open.Count > 0;

    protected override void OnEnable()
    {
        isKeyDown = false;
        open.Add(this);
    }

    protected override void OnDisable() => open.Remove(this);

    /// <summary>
    /// Listens for the release, and late: the pause menu listens to the same one, and must still find itself covered.
    /// </summary>
    protected override void OnLateStep()
    {
        if (Input.Pressed(Key.Escape) || Input.Pressed(Key.PadEast) || Opener is { Pressed: true })
            isKeyDown = open[^1] == this;
        if (!isKeyDown || Input.Held(Key.Escape) || Input.Held(Key.PadEast) || Opener is { Held: true })
            return;
        isKeyDown = false;
        if (Transitions.AllowNewTransition)
            button.OrNone()?.Click();
    }
}
