/// <summary>Shows by the pointer what a tap would do.</summary>
public sealed class CursorManager : Component
{
    public Sprite? defaultCursor;
    public Sprite? attackHoverCursor;
    public Sprite? enterHidingCursor;
    public Sprite? cantEnterHidingCursor;

    /// <summary>None where the pointer is always the same.</summary>
    public static CursorManager? Instance { get; private set; }

    /// <summary>The unit whose attack preview the pointer is on.</summary>
    public AttackPreview? mostRecentAttackPreview { get; set; }

    protected override void OnCreate() => Instance = this;

    public void SetCursor(Sprite? _cursor) { }
    public void SetBackToDefaultCursor() => SetCursor(defaultCursor);
    public void SetToAttackIcon() => SetCursor(attackHoverCursor);
    public void SetToHideIcon(bool canHide) => SetCursor(canHide ? enterHidingCursor : cantEnterHidingCursor);
}
