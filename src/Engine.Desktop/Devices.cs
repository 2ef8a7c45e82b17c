using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>Passes on what the player does on keyboard, mouse and controllers.</summary>
static class Devices
{
    static readonly (Key Key, KeyboardKey Button)[] keys = [.. Enum.GetValues<Key>()
        .Where(key => Keys.DeviceOf(key) == Device.Keyboard)
        .Select(key => (key, Enum.Parse<KeyboardKey>(key.ToString())))];

    static readonly (Key Key, MouseButton Button)[] mouse =
    [
        (Key.MouseLeft, MouseButton.Left), (Key.MouseRight, MouseButton.Right), (Key.MouseMiddle, MouseButton.Middle),
        (Key.MouseBack, MouseButton.Back), (Key.MouseForward, MouseButton.Forward),
    ];

    static readonly (Key Key, GamepadButton Button)[] pad =
    [
        (Key.PadSouth, GamepadButton.RightFaceDown), (Key.PadEast, GamepadButton.RightFaceRight),
        (Key.PadWest, GamepadButton.RightFaceLeft), (Key.PadNorth, GamepadButton.RightFaceUp),
        (Key.PadUp, GamepadButton.LeftFaceUp), (Key.PadDown, GamepadButton.LeftFaceDown),
        (Key.PadLeft, GamepadButton.LeftFaceLeft), (Key.PadRight, GamepadButton.LeftFaceRight),
        (Key.PadStart, GamepadButton.MiddleRight), (Key.PadSelect, GamepadButton.MiddleLeft),
        (Key.LeftBumper, GamepadButton.LeftTrigger1), (Key.RightBumper, GamepadButton.RightTrigger1),
        (Key.LeftStick, GamepadButton.LeftThumb), (Key.RightStick, GamepadButton.RightThumb),
    ];

    static readonly (Key Low, Key High, GamepadAxis Axis)[] sticks =
    [
        (Key.LeftStickLeft, Key.LeftStickRight, GamepadAxis.LeftX), (Key.LeftStickUp, Key.LeftStickDown, GamepadAxis.LeftY),
        (Key.RightStickLeft, Key.RightStickRight, GamepadAxis.RightX), (Key.RightStickUp, Key.RightStickDown, GamepadAxis.RightY),
    ];

    static readonly Dictionary<Key, float> known = [];
    static bool hasFocus = true, hasPad;

    public static void Read()
    {
        KeySigns.Follow();
        LostKeys.LetGo();
        ReadMouse();
        // Ahead of the keys: one that was pressed and let go in a slow frame holds back what follows, and Enter would be heard
        // without the letters before it.
        for (var character = GetCharPressed(); character != 0; character = GetCharPressed())
            if (character <= char.MaxValue)
                Signals.Type((char)character);
        // A key can go down and up again within one slow frame; the library remembers that of keys, not of buttons.
        for (var pressed = GetKeyPressed(); pressed != 0; pressed = GetKeyPressed())
            foreach (var (key, button) in keys)
                if ((int)button == pressed)
                {
                    Tell(key, 0);
                    Tell(key, 1);
                }
        foreach (var (key, button) in keys)
            Tell(key, IsKeyDown(button) ? 1 : 0);
        ReadPad();
        if (hasFocus != IsWindowFocused())
            Loop.Focus(hasFocus = !hasFocus);
    }

    static void ReadMouse()
    {
        while (ButtonEvents.TryTake(out var click))
        {
            Point(click.At);
            Tell(click.Key, click.IsDown ? 1 : 0);
        }
        Point(GetMousePosition());
        if (ButtonEvents.AreHeard)
            return;
        foreach (var (key, button) in mouse)
            Tell(key, IsMouseButtonDown(button) ? 1 : 0);
        if (GetMouseWheelMove() is var notches && notches != 0)
            Signals.Set(notches > 0 ? Key.WheelUp : Key.WheelDown, MathF.Abs(notches));

        // Some displays have several pixels to each of the points in which they tell places.
        static void Point(Vector2 fromUpperLeft)
        {
            var pixel = fromUpperLeft * new Vector2(GetRenderWidth(), GetRenderHeight()) / Vector2.Max(new(GetScreenWidth(), GetScreenHeight()), Vector2.One);
            Signals.Point(new(pixel.X, Screen.Height - pixel.Y));
        }
    }

    static void ReadPad()
    {
        if (hasPad != IsGamepadAvailable(0) && (hasPad = !hasPad))
            Input.ControllerName = GetGamepadName_(0);
        if (!hasPad)
            return;
        foreach (var (key, button) in pad)
            Tell(key, IsGamepadButtonDown(0, button) ? 1 : 0);
        foreach (var (low, high, axis) in sticks)
        {
            var moved = GetGamepadAxisMovement(0, axis);
            Tell(low, Beyond(-moved));
            Tell(high, Beyond(moved));
        }
        // Triggers rest at -1.
        Tell(Key.LeftTrigger, Beyond((GetGamepadAxisMovement(0, GamepadAxis.LeftTrigger) + 1) / 2));
        Tell(Key.RightTrigger, Beyond((GetGamepadAxisMovement(0, GamepadAxis.RightTrigger) + 1) / 2));

        // Sticks never come to rest quite in the middle.
        static float Beyond(float moved) => moved < 0.15f ? 0 : MathF.Min((moved - 0.15f) / 0.85f, 1);
    }

    static void Tell(Key key, float value)
    {
        if (known.GetValueOrDefault(key) == value)
            return;
        known[key] = value;
        Signals.Set(key, value);
    }
}
