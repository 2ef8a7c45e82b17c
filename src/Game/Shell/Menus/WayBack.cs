/// <summary>
/// What Escape, and a controller's cancel, can lead back from. Only the topmost that wants the key hears it: chosen as it goes down and
/// told as it comes up, so that no key closes one thing and opens or closes another.
/// </summary>
public abstract class WayBack : Component
{
    static readonly List<WayBack> open = [];
    static WayBack? chosen;

    /// <summary>Something lies over the screen, and the key belongs to that.</summary>
    public static bool IsPageOpen => open.Exists(static way => !way.IsGround);

    protected static bool IsBackPressed => Input.Pressed(Key.Escape) || Input.Pressed(Key.PadEast);

    /// <summary>What opens the battle's menu closes it, too.</summary>
    protected static InputAction? MenuKey => PlayerBindings.Instance.OrNone()?.playerActions.pause;

    /// <summary>All pages lie over it, also those that were there before.</summary>
    protected virtual bool IsGround => false;

    /// <summary>Asked as the key goes down.</summary>
    protected virtual bool WantsKey => true;

    protected abstract void GoBack();

    protected override void OnEnable() => open.Insert(IsGround ? 0 : open.Count, this);

    /// <summary>What is left by another way has no more use for a key that is still down, though it may come back.</summary>
    protected override void OnDisable()
    {
        open.Remove(this);
        if (chosen == this)
            chosen = null;
    }

    /// <summary>The lowest listens for all. It does so late: who asks in this frame still finds open what the key closes.</summary>
    protected override void OnLateStep()
    {
        if (open[0] != this)
            return;
        if (!Input.IsCaptured && (IsBackPressed || MenuKey is { Pressed: true }))
            chosen = open.FindLast(static way => way.WantsKey);
        if (chosen.OrNone() is not { } way || Input.Held(Key.Escape) || Input.Held(Key.PadEast) || MenuKey is { Held: true })
            return;
        chosen = null;
        if (Transitions.AllowNewTransition)
            way.GoBack();
    }
}
