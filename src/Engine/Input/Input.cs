namespace Engine;

/// <summary>A finger on the screen, in pixels from the lower left.</summary>
public readonly record struct Touch(int Finger, Vector2 Point);

/// <summary>What the player's devices say in this frame: the same answer for the whole frame, in every step of it.</summary>
public static class Input
{
    const float RepeatAfter = 0.4f, RepeatEvery = 0.04f;

    static readonly float[] now = new float[Keys.Count], before = new float[Keys.Count], heldFor = new float[Keys.Count];
    static readonly List<Touch> touches = [];
    static readonly List<char> typed = [];
    static Vector2 pointerBefore, pressedAt, mouse;
    static bool mayBeTap;

    /// <summary>The pointer, or the first finger, in pixels from the lower left.</summary>
    public static Vector2 Pointer { get; private set; }

    public static Vector2 PointerMove => Pointer - pointerBefore;

    /// <summary>Notches turned in this frame, away from the player positive.</summary>
    public static float Wheel => Value(Key.WheelUp) - Value(Key.WheelDown);

    /// <summary>An axis that content names; an unknown one reads 0.</summary>
    public static float Axis(string name) => name switch
    {
        "Mouse ScrollWheel" => Wheel,
        "Mouse X" => PointerMove.X / 10,
        "Mouse Y" => PointerMove.Y / 10,
        "Horizontal" => Math.Max(Value(Key.D), Value(Key.Right)) - Math.Max(Value(Key.A), Value(Key.Left)),
        "Vertical" => Math.Max(Value(Key.W), Value(Key.Up)) - Math.Max(Value(Key.S), Value(Key.Down)),
        _ => 0,
    };

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>The characters typed in this frame.</summary>
    public static IReadOnlyList<char> Typed => typed;

    /// <summary>What the player used last. A mouse that merely moves counts only after a controller.</summary>
    public static Device LastDevice { get; private set; }

    /// <summary>What the controller calls itself.</summary>
    public static string ControllerName
    {
        get;
        internal set
        {
            field = value;
            WhenSignsChanged.Raise();
        }
    } = "Controller";

    /// <summary>Somebody listens for a key to bind: meanwhile neither actions nor the interface hear any.</summary>
    public static bool IsCaptured { get; set; }

    public static readonly EventList<Device> WhenDeviceChanged = new();

    /// <summary>Keys or buttons may bear other signs: a controller was plugged in, or the keyboard writes another language.</summary>
    public static readonly EventList WhenSignsChanged = new();

    /// <summary>
    /// The player pressed and let go at one place, with the left button or one finger. Each such click is one tap, however
    /// fast they come. The interface has had its share of it already.
    /// </summary>
    public static readonly EventList<Vector2> WhenTapped = new();

    /// <summary>The left button went down, or one more finger, at this place; whatever becomes of it.</summary>
    public static readonly EventList<Vector2> WhenPressed = new();

    /// <summary>How far a key is moved, from 0 to 1; more for a fast wheel.</summary>
    public static float Value(Key key) => now[(int)key];
    internal static float ValueBefore(Key key) => before[(int)key];

    public static bool Held(Key key) => IsDown(now[(int)key]);
    public static bool Pressed(Key key) => Held(key) && !IsDown(before[(int)key]);
    public static bool Released(Key key) => !Held(key) && IsDown(before[(int)key]);

    /// <summary>How often a key counts in this frame that is pressed and then held, as when typing.</summary>
    public static int Repeats(Key key)
    {
        var time = heldFor[(int)key];
        return Pressed(key) ? 1 : Held(key) ? Beats(time) - Beats(time - Time.SeenStep) : 0;

        static int Beats(float time) => time < RepeatAfter ? 0 : 1 + (int)((time - RepeatAfter) / RepeatEvery);
    }

    /// <summary>The pointer is over nothing, wherever it lies, until it is moved or a mouse is pressed.</summary>
    public static bool IsPointerAway { get; private set; }

    public static void PutPointerAway() => IsPointerAway = true;

    /// <summary>Moves the pointer for a player who has no mouse in hand. It stays there until the mouse moves.</summary>
    public static void Steer(Vector2 to) => (Pointer, IsPointerAway) = (to, false);

    /// <summary>Works the left button for a player who has no mouse in hand, from the next frame on.</summary>
    public static void SteerButton(bool isDown) => Signals.StandIn(isDown);

    public static bool PointerHeld => Held(Key.MouseLeft) || Held(Key.Finger);
    public static bool PointerPressed => Pressed(Key.MouseLeft) || Pressed(Key.Finger);
    public static bool PointerReleased => Released(Key.MouseLeft) || Released(Key.Finger);

    /// <summary>The press that is held has done what it was for: it is no tap, and holds nothing that comes up under it.</summary>
    public static void SpendPress()
    {
        mayBeTap = false;
        Pointing.SpendPress();
    }

    /// <summary>Farther than a finger trembles.</summary>
    internal static bool HasMovedFrom(Vector2 place) => Vector2.Distance(Pointer, place) > Screen.Height * 0.015f;

    internal static void Step()
    {
        now.CopyTo(before, 0);
        now[(int)Key.WheelUp] = now[(int)Key.WheelDown] = 0;
        pointerBefore = Pointer;
        typed.Clear();
        Signals.Take();
        for (var i = 0; i < now.Length; i++)
            heldFor[i] = IsDown(now[i]) && IsDown(before[i]) ? heldFor[i] + Time.SeenStep : 0;

        if (Pressed(Key.MouseLeft))
            WhenPressed.Raise(Pointer);
        if (IsCaptured)
            return;
        Interface.Step();
        if (PointerPressed)
            (pressedAt, mayBeTap) = (Pointer, true);
        // A second finger makes it a gesture.
        if (HasMovedFrom(pressedAt) || touches.Count > 1)
            mayBeTap = false;
        if (PointerReleased && mayBeTap)
            WhenTapped.Raise(Pointer);
    }

    internal static void Change(Key key, float value, bool isStandIn = false)
    {
        now[(int)key] = key is Key.WheelUp or Key.WheelDown ? now[(int)key] + value : value;
        if (!IsDown(value) || isStandIn)
            return;
        // A click means the place where the mouse rests.
        if (Keys.DeviceOf(key) == Device.Mouse)
            Steer(mouse);
        Use(Keys.DeviceOf(key));
    }

    internal static void Point(Vector2 at)
    {
        // A mouse that rests is reported too, and must not take the pointer back from a controller.
        if (at == mouse)
            return;
        if (LastDevice is Device.Controller or Device.None)
            Use(Device.Mouse);
        Steer(mouse = at);
    }

    internal static void Write(char character) => typed.Add(character);

    /// <summary>Notes where a finger is, or that it was lifted.</summary>
    internal static void Feel(int finger, Vector2? at)
    {
        var index = touches.FindIndex(touch => touch.Finger == finger);
        if (at is not { } point)
        {
            if (index >= 0)
                touches.RemoveAt(index);
        }
        else if (index < 0)
        {
            touches.Add(new(finger, point));
            WhenPressed.Raise(point);
        }
        else
            touches[index] = new(finger, point);
        if (touches.Count > 0)
            Steer(touches[0].Point);
        Change(Key.Finger, touches.Count > 0 ? 1 : 0);
    }

    internal static void Reset()
    {
        Signals.Reset();
        KeyNames.Reset();
        Array.Clear(now);
        Array.Clear(before);
        Array.Clear(heldFor);
        touches.Clear();
        typed.Clear();
        Steer(pointerBefore = mouse = default);
        WhenSignsChanged.Clear();
        (ControllerName, IsCaptured) = ("Controller", false);
        LastDevice = Device.None;
        WhenDeviceChanged.Clear();
        WhenTapped.Clear();
        WhenPressed.Clear();
    }

    static bool IsDown(float value) => value >= InputAction.UsualThreshold;

    static void Use(Device device)
    {
        if (LastDevice == device)
            return;
        LastDevice = device;
        WhenDeviceChanged.Raise(device);
    }
}
