/// <summary>The pointer, as the game draws it in place of the system's. A controller and keys move and press it too.</summary>
public sealed class TarnwickCursor : Component
{
    /// <summary>How near a moving view takes it to the edge of the picture, as a share of its height.</summary>
    const float margin = 0.03f;

    static TarnwickCursor? instance;

    /// <summary>The pointer is shown; off while a controller works a menu.</summary>
    public static bool isVisible = true;

    /// <summary>It comes to the mouse only with a click.</summary>
    public bool updateOnMouseClick;

    /// <summary>How far a stick or a key moves it in a sixtieth of a second, in pixels of a screen of 720 lines.</summary>
    public float cursorSensitivity = 15;

    /// <summary>Shows the pointer.</summary>
    public Picture? cursorImage;

    /// <summary>Outside a level a cutscene doesn't bring it back for a controller.</summary>
    public bool disableInMenusWhenUsingController = true;

    /// <summary>What it looks like until somebody says otherwise.</summary>
    public CursorInfo plainLook = new();

    CursorInfo? look;
    Vector2 position;

    /// <summary>On the floor, under a pointer that is steered; none over a button.</summary>
    Vector3? place;

    /// <summary>A stick or keys have moved it, and no mouse since.</summary>
    bool isSteered;

    /// <summary>Seconds since it was last at rest, and those that its way has counted.</summary>
    float steeredFor, movedFor;

    bool isPressing;

    /// <summary>Where keys and controller were in the last frame.</summary>
    SceneObject? chosen;

    /// <summary>None where the system's pointer does.</summary>
    public static TarnwickCursor? Instance => instance;

    /// <summary>Where the pointer is, in pixels from the lower left.</summary>
    public static Vector2 CursorPos => instance.Alive() ? instance.position : Input.Pointer;

    public static bool VirtualCursorEnabled
    {
        set => instance.OrNone()?.cursorImage.OrNone()?.Object.SetActive(value);
    }

    public CursorInfo Look => look ?? plainLook;

    public Vector2 RestrictedCursorPos
    {
        get => position;
        set => (position, place) = (value, null);
    }

    /// <summary>The pointer doesn't move. Locking brings it to the middle, once.</summary>
    public bool IsLocked
    {
        get;
        set
        {
            if (field = value)
                position = Middle;
        }
    }

    /// <summary>A controller works a menu, and has no use for it.</summary>
    public static bool StaysAwayInMenus =>
        PlayerBindings.IsController && !IsInLevel && instance.OrNone() is { disableInMenusWhenUsingController: true };

    static Vector2 Middle => new Vector2(Screen.Width, Screen.Height) / 2;
    static PlayerActions? Actions => PlayerBindings.Instance.OrNone()?.playerActions;
    static bool IsInLevel => LevelDataManager.Instance.Alive();

    /// <summary>Shows or hides the pointer for a player with a controller in hand; all others always see it.</summary>
    public static void DisplayControllerCursor(bool visible)
    {
        if (PlayerBindings.IsController)
            isVisible = visible;
    }

    public static void SetCursor(CursorInfo cursorInfo)
    {
        if (instance.Alive())
            instance.look = cursorInfo;
    }

    protected override void OnCreate()
    {
        if (!TheOne.FirstWins(ref instance, this))
            return;
        Object.Survive();
        position = Middle;
    }

    protected override void OnEnable()
    {
        Screen.ShowsPointer = false;
        Scenes.WhenActiveChanged.Add(OnSceneChanged);
        Input.WhenDeviceChanged.Add(OnDeviceChanged);
    }

    protected override void OnDisable()
    {
        Screen.ShowsPointer = true;
        Scenes.WhenActiveChanged.Remove(OnSceneChanged);
        Input.WhenDeviceChanged.Remove(OnDeviceChanged);
    }

    protected override void OnStep()
    {
        var way = Actions?.cursorMove.Value ?? Vector2.Zero;
        isSteered = isVisible && (PlayerBindings.IsController
            || Input.LastDevice == Device.Keyboard && (way != Vector2.Zero || isSteered && Input.Pointer == position));
        steeredFor = way == Vector2.Zero ? 0 : steeredFor + Time.SeenStep;
        // On a slow machine a tap would fly past its goal: the first frame of a press counts as a short one, and only the third
        // makes up for that.
        var time = movedFor == 0 ? MathF.Min(steeredFor, 1 / 60f) : movedFor <= 1 / 60f ? Time.SeenStep : steeredFor - movedFor;
        if (isSteered)
            Steer(way, time);
        else if (!PlayerBindings.IsController
            && (!updateOnMouseClick || Actions is { select.Released: true } or { selectConfirm.Released: true }))
            position = Input.Pointer;
        movedFor = way == Vector2.Zero ? 0 : movedFor + time;
        if (cursorImage.Alive())
            position = Vector2.Clamp(position, new(0, 1), new(Screen.Width - 1, Screen.Height));
        if (IsNeedless(way))
            Input.PutPointerAway();
        else if (isSteered || Input.IsPointerAway)
            Input.Steer(position);
        place = isSteered && IsInLevel && !Interface.IsPointerOver ? Camera.Main.OrNone()?.RayAt(position).AtHeight(0) : null;
        Press();
    }

    /// <summary>
    /// Whoever steps through a screen has no use for it, and it would lie on what he reads: until he moves it again. Over a load, or
    /// a film without a page over it, there is nothing to point at.
    /// </summary>
    bool IsNeedless(Vector2 way)
    {
        var hasStepped = Interface.Selected != chosen || Binding.Pressed() is not null && Actions is not { selectConfirm.Pressed: true };
        chosen = Interface.Selected;
        var hasAim = !IsInLevel ? FirstChoice.IsAnyOpen : Moment.Cover == Cover.Film ? WayBack.IsPageOpen : Moment.Cover > Cover.Dark;
        return PlayerBindings.IsKeyed && way == Vector2.Zero && !isPressing
            && (!hasAim || FirstChoice.IsAnyOpen && (hasStepped || Input.IsPointerAway));
    }

    void Steer(Vector2 way, float time)
    {
        StayInPlace();
        // A key knows no halfway: it begins slowly, so that a short press is a small step, and soon hurries.
        var pace = PlayerBindings.IsController ? 1 : MathF.Min(0.1f + (movedFor + time / 2) * 1.2f, 1) / MathF.Max(way.Length(), 1);
        position += way * pace * cursorSensitivity * Screen.Scale * (time * 60);
    }

    protected override void OnLateStep()
    {
        if (!cursorImage.Alive())
            return;
        var (sprite, hotSpot) = Look.controllerTex is not null && (PlayerBindings.IsController || Look.mouseTex is null)
            ? (Look.controllerTex, Look.controllerHotspot)
            : (Look.mouseTex, Look.mouseHotspot);
        cursorImage.enabled = sprite is not null && isVisible && !Input.IsPointerAway && Input.LastDevice != Device.Touch;
        if (sprite is null)
            return;
        cursorImage.Sprite = sprite;
        cursorImage.Rect.Pivot = new(hotSpot.X / sprite.Width, 1 - hotSpot.Y / sprite.Height);
        cursorImage.Rect.Position = new(position, 0);
    }

    /// <summary>Goes to a thing that keys have chosen, if they also move the pointer: whoever holds a mouse keeps his place.</summary>
    public void Follow(Transform thing)
    {
        if (isSteered)
            place = thing.Position with { Y = 0 };
    }

    /// <summary>
    /// The view glides to what is chosen. The next press is meant for the same thing, so the pointer comes along. Keys leave it
    /// on its tile also when they move the view; only the edge of the picture pushes it off.
    /// </summary>
    void StayInPlace()
    {
        var isGliding = CycleUnitsCam.Instance.OrNone() is { IsOverriding: true }
            || UnitFollowAtCommand.Instance.OrNone() is { IsOverriding: true };
        if (place is not { } floor || Camera.Main.OrNone() is not { } eye || PlayerBindings.IsController && !isGliding)
            return;
        var (seen, edge) = (eye.ToScreen(floor).AsVector2(), new Vector2(Screen.Height * margin));
        var near = Vector2.Clamp(seen, edge, new Vector2(Screen.Width, Screen.Height) - edge);
        if (near == seen || !PlayerBindings.IsController)
            position = near;
    }

    /// <summary>A selected element takes the button for itself.</summary>
    void Press()
    {
        if (isPressing ? Actions is not { selectConfirm.Held: true }
            : isVisible && Actions is { selectConfirm.Pressed: true } && !Interface.HasSubmitted)
            Input.SteerButton(isPressing = !isPressing);
    }

    static void OnSceneChanged(Scene _)
    {
        if (IsInLevel)
            DisplayControllerCursor(true);
    }

    static void OnDeviceChanged(Device device)
    {
        isVisible = device != Device.Controller || IsInLevel && TimeManager.Instance.OrNone()?.paused != true;
        // A keyboard keeps its place: it goes on typing in the field that the mouse has clicked.
        if (!IsInLevel
            && device is Device.Mouse or Device.Touch && Interface.Selected.OrNone()?.Get<InputField>().Alive() != true)
            Interface.Select(null);
    }
}
