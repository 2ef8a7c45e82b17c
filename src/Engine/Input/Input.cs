namespace Engine;

/// <summary>A finger on the screen, in pixels from the lower left.</summary>
public readonly record struct Touch(int Finger, Vector2 Point);

/// <summary>What the player's devices say in this frame: the same answer for the whole frame, in every step of it.</summary>
public static class Input
{
    const float RepeatAfter = 0.4f, RepeatEvery = 0.04f;

    static readonly float[] now = new float[Controls.Count], before = new float[Controls.Count], heldFor = new float[Controls.Count];
    static readonly List<Touch> touches = [];
    static readonly List<char> typed = [];
    static Vector2 pointerBefore, pressedAt;
    static bool mayBeTap;

    /// <summary>The pointer, or the first finger, in pixels from the lower left.</summary>
    public static Vector2 Pointer { get; private set; }

    public static Vector2 PointerMove => Pointer - pointerBefore;

    /// <summary>Notches turned in this frame, away from the player positive.</summary>
    public static float Wheel => Value(Control.WheelUp) - Value(Control.WheelDown);

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>The characters typed in this frame.</summary>
    public static IReadOnlyList<char> Typed => typed;

    /// <summary>What the player used last. A mouse that merely moves counts only after a controller.</summary>
    public static Device LastDevice { get; private set; }

    public static Action<Device>? WhenDeviceChanged;

    /// <summary>
    /// The player pressed and let go at one place, with the left button or one finger. Each such click is one tap, however
    /// fast they come. The interface has had its share of it already.
    /// </summary>
    public static Action<Vector2>? WhenTapped;

    /// <summary>0 to 1; more for a fast wheel.</summary>
    public static float Value(Control control) => now[(int)control];
    internal static float ValueBefore(Control control) => before[(int)control];

    public static bool Held(Control control) => IsDown(now[(int)control]);
    public static bool Pressed(Control control) => Held(control) && !IsDown(before[(int)control]);
    public static bool Released(Control control) => !Held(control) && IsDown(before[(int)control]);

    /// <summary>Pressed, and then again and again while it is held, as when typing.</summary>
    public static bool Repeats(Control control)
    {
        var (time, step) = (heldFor[(int)control], Time.RealStep);
        return Pressed(control) || Held(control) && time >= RepeatAfter
            && MathF.Floor((time - RepeatAfter) / RepeatEvery) > MathF.Floor((time - step - RepeatAfter) / RepeatEvery);
    }

    internal static bool PointerHeld => Held(Control.MouseLeft) || Held(Control.Finger);
    internal static bool PointerPressed => Pressed(Control.MouseLeft) || Pressed(Control.Finger);
    internal static bool PointerReleased => Released(Control.MouseLeft) || Released(Control.Finger);

    internal static void Step()
    {
        now.CopyTo(before, 0);
        now[(int)Control.WheelUp] = now[(int)Control.WheelDown] = 0;
        pointerBefore = Pointer;
        typed.Clear();
        Signals.Take();
        for (var i = 0; i < now.Length; i++)
            heldFor[i] = IsDown(now[i]) && IsDown(before[i]) ? heldFor[i] + Time.RealStep : 0;

        if (PointerPressed)
            (pressedAt, mayBeTap) = (Pointer, true);
        // A finger trembles, and a second one makes it a gesture.
        if (Vector2.Distance(Pointer, pressedAt) > Screen.Height * 0.015f || touches.Count > 1)
            mayBeTap = false;
        if (PointerReleased && mayBeTap)
            WhenTapped?.Invoke(Pointer);
    }

    internal static void Change(Control control, float value)
    {
        now[(int)control] = value;
        if (IsDown(value))
            Use(Controls.DeviceOf(control));
    }

    internal static void Point(Vector2 at)
    {
        if (at != Pointer && LastDevice is Device.Controller or Device.None)
            Use(Device.Mouse);
        Pointer = at;
    }

    internal static void Write(char character) => typed.Add(character);

    /// <summary>A finger at a place, or lifted.</summary>
    internal static void Feel(int finger, Vector2? at)
    {
        var index = touches.FindIndex(touch => touch.Finger == finger);
        if (at is not { } point)
        {
            if (index >= 0)
                touches.RemoveAt(index);
        }
        else if (index < 0)
            touches.Add(new(finger, point));
        else
            touches[index] = new(finger, point);
        if (touches.Count > 0)
            Pointer = touches[0].Point;
        Change(Control.Finger, touches.Count > 0 ? 1 : 0);
    }

    internal static void Reset()
    {
        Signals.Reset();
        Array.Clear(now);
        Array.Clear(before);
        Array.Clear(heldFor);
        touches.Clear();
        typed.Clear();
        Pointer = pointerBefore = default;
        LastDevice = Device.None;
        WhenDeviceChanged = null;
        WhenTapped = null;
    }

    static bool IsDown(float value) => value >= InputAction.UsualThreshold;

    static void Use(Device device)
    {
        if (LastDevice == device)
            return;
        LastDevice = device;
        WhenDeviceChanged?.Invoke(device);
    }
}
