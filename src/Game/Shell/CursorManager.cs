/// <summary>A look of the pointer.</summary>
public sealed class CursorInfo
{
    public Sprite? mouseTex;

    /// <summary>The point of the picture that points, in hundredths from its lower left corner.</summary>
    public Vector2 mouseHotspot;
}

/// <summary>Shows by the pointer what a tap would do.</summary>
public sealed class CursorManager : Component
{
    public CursorInfo? defaultCursor;
    public CursorInfo? attackHoverCursor;
    public CursorInfo? enterHidingCursor;
    public CursorInfo? cantEnterHidingCursor;

    /// <summary>None where the pointer is always the same.</summary>
    public static CursorManager? Instance { get; private set; }

    /// <summary>The unit whose attack preview the pointer is on.</summary>
    public AttackPreview? mostRecentAttackPreview { get; set; }

    protected override void OnCreate() => Instance = this;
    protected override void OnFirstStep() => SetBackToDefaultCursor();

    public void SetCursor(CursorInfo? _cursor)
    {
        if (TarnwickCursor.Instance.Alive() && (_cursor ?? defaultCursor) is { } cursor)
            TarnwickCursor.Instance.Look = cursor;
    }

    public void SetBackToDefaultCursor() => SetCursor(defaultCursor);
    public void SetToAttackIcon() => SetCursor(attackHoverCursor);
    public void SetToHideIcon(bool canHide) => SetCursor(canHide ? enterHidingCursor : cantEnterHidingCursor);
}
