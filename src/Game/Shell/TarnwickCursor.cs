/// <summary>The pointer, as the game draws it in place of the system's.</summary>
public sealed class TarnwickCursor : Component
{
    public Picture cursorImage = null!;

    /// <summary>None where the system's pointer does.</summary>
    public static TarnwickCursor? Instance { get; private set; }

    /// <summary>Off while a controller works a menu.</summary>
    public static bool isVisible = true;

    public CursorInfo Look { get; set; } = new();

    /// <summary>In pixels from the lower left.</summary>
    public static Vector2 CursorPos => Input.Pointer;

    /// <summary>Who has no controller in hand always sees the pointer.</summary>
    public static void DisplayControllerCursor(bool _show)
    {
        if (PlayerBindings.IsController)
            isVisible = _show;
    }

    protected override void OnCreate() => Instance = this;
    protected override void OnEnable() => Screen.ShowsPointer = false;
    protected override void OnDisable() => Screen.ShowsPointer = true;

    protected override void OnLateStep()
    {
        cursorImage.enabled = isVisible && Input.LastDevice != Device.Touch;
        cursorImage.Sprite = Look.mouseTex;
        cursorImage.Rect.Pivot = Look.mouseHotspot / 100;
        cursorImage.Rect.Position = new(CursorPos, 0);
    }
}
