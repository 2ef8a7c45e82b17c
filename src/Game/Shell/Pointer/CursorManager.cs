using Tarnwick;

/// <summary>A look of the pointer.</summary>
public sealed class CursorInfo
{
    /// <summary>Its picture.</summary>
    public Sprite? mouseTex;

    /// <summary>Another one for a player with a controller.</summary>
    public Sprite? controllerTex;

    /// <summary>The pixel of each picture that points, from its upper left corner.</summary>
    public Vector2 mouseHotspot, controllerHotspot;

    public int width => (mouseTex ?? controllerTex)?.Width ?? 0;
    public int height => (mouseTex ?? controllerTex)?.Height ?? 0;
}

/// <summary>Shows by the pointer what a tap would do.</summary>
public sealed class CursorManager : Component
{
    /// <summary>The pointer over a unit that would be struck.</summary>
    public CursorInfo? attackHoverCursor;

    /// <summary>The pointer over a way in that is open, and over one that is not.</summary>
    public CursorInfo? enterHidingCursor, cantEnterHidingCursor;

    /// <summary>The pointer everywhere else.</summary>
    public CursorInfo? defaultCursor;

    /// <summary>The pointer while an ability is aimed: on a target, and beside all targets.</summary>
    public CursorInfo? abilityTargettingCursor, abilityTargettingTransparentCursor;

    /// <summary>What a further tap on the thing that is pointed at would do.</summary>
    CursorInfo? promise;

    /// <summary>None outside a battle.</summary>
    public static CursorManager? Instance { get; private set; }

    /// <summary>The unit whose attack preview the pointer is on.</summary>
    public AttackPreview? mostRecentAttackPreview { get; set; }

    /// <summary>None means the default look.</summary>
    public static void SetCursor(CursorInfo? cursorInfo)
    {
        Instance.OrNone()?.promise = null;
        if ((cursorInfo ?? Instance.OrNone()?.defaultCursor) is { } look)
            TarnwickCursor.SetCursor(look);
    }

    public static void SetCursor(Sprite? texture, Vector2 hotSpot) =>
        SetCursor(texture is null ? null : new CursorInfo { mouseTex = texture, mouseHotspot = hotSpot });

    public void SetBackToDefaultCursor() => SetCursor(defaultCursor);
    public void SetToAttackIcon() => Promise(attackHoverCursor);
    public void SetToHideIcon(bool canHide) => Promise(canHide ? enterHidingCursor : cantEnterHidingCursor);

    protected override void OnCreate() => Instance = this;
    protected override void OnFirstStep() => SetBackToDefaultCursor();

    void Promise(CursorInfo? look)
    {
        SetCursor(look);
        promise = look;
    }

    /// <summary>Beside the thing a tap would mean something else, though that is still pointed at.</summary>
    protected override void OnStep()
    {
        if (promise is { } look && defaultCursor is { } plain)
            TarnwickCursor.SetCursor(FindInteractableObjects.Instance.OrNone() is { IsOnInteractable: false } ? plain : look);
    }

    // The pointer outlives the battle.
    protected override void OnDestroy() => SetBackToDefaultCursor();
}
