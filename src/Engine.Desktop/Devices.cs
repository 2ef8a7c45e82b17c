using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>Passes on what the player does on keyboard, mouse and controllers.</summary>
static class Devices
{
    static readonly (Control Control, KeyboardKey Key)[] keys = [.. Enum.GetValues<Control>()
        .Where(control => Controls.DeviceOf(control) == Device.Keyboard)
        .Select(control => (control, Enum.Parse<KeyboardKey>(control.ToString())))];

    static readonly (Control Control, MouseButton Button)[] mouse =
    [
        (Control.MouseLeft, MouseButton.Left), (Control.MouseRight, MouseButton.Right), (Control.MouseMiddle, MouseButton.Middle),
        (Control.MouseBack, MouseButton.Back), (Control.MouseForward, MouseButton.Forward),
    ];

    static readonly (Control Control, GamepadButton Button)[] pad =
    [
        (Control.PadSouth, GamepadButton.RightFaceDown), (Control.PadEast, GamepadButton.RightFaceRight),
        (Control.PadWest, GamepadButton.RightFaceLeft), (Control.PadNorth, GamepadButton.RightFaceUp),
        (Control.PadUp, GamepadButton.LeftFaceUp), (Control.PadDown, GamepadButton.LeftFaceDown),
        (Control.PadLeft, GamepadButton.LeftFaceLeft), (Control.PadRight, GamepadButton.LeftFaceRight),
        (Control.PadStart, GamepadButton.MiddleRight), (Control.PadSelect, GamepadButton.MiddleLeft),
        (Control.LeftBumper, GamepadButton.LeftTrigger1), (Control.RightBumper, GamepadButton.RightTrigger1),
        (Control.LeftStick, GamepadButton.LeftThumb), (Control.RightStick, GamepadButton.RightThumb),
    ];

    static readonly (Control Low, Control High, GamepadAxis Axis)[] sticks =
    [
        (Control.LeftStickLeft, Control.LeftStickRight, GamepadAxis.LeftX), (Control.LeftStickUp, Control.LeftStickDown, GamepadAxis.LeftY),
        (Control.RightStickLeft, Control.RightStickRight, GamepadAxis.RightX), (Control.RightStickUp, Control.RightStickDown, GamepadAxis.RightY),
    ];

    static readonly Dictionary<Control, float> known = [];

    public static void Read()
    {
        // The library counts from the upper left.
        var pointer = GetMousePosition();
        Signals.Point(new(pointer.X, Screen.Height - pointer.Y));
        foreach (var (control, key) in keys)
            Tell(control, IsKeyDown(key) ? 1 : 0);
        foreach (var (control, button) in mouse)
            Tell(control, IsMouseButtonDown(button) ? 1 : 0);
        if (GetMouseWheelMove() is var notches && notches != 0)
            Signals.Set(notches > 0 ? Control.WheelUp : Control.WheelDown, MathF.Abs(notches));
        for (var character = GetCharPressed(); character != 0; character = GetCharPressed())
            if (character <= char.MaxValue)
                Signals.Type((char)character);
        ReadPad();
    }

    static void ReadPad()
    {
        if (!IsGamepadAvailable(0))
            return;
        foreach (var (control, button) in pad)
            Tell(control, IsGamepadButtonDown(0, button) ? 1 : 0);
        foreach (var (low, high, axis) in sticks)
        {
            var moved = GetGamepadAxisMovement(0, axis);
            Tell(low, Beyond(-moved));
            Tell(high, Beyond(moved));
        }
        // Triggers rest at -1.
        Tell(Control.LeftTrigger, Beyond((GetGamepadAxisMovement(0, GamepadAxis.LeftTrigger) + 1) / 2));
        Tell(Control.RightTrigger, Beyond((GetGamepadAxisMovement(0, GamepadAxis.RightTrigger) + 1) / 2));

        // Sticks never come to rest quite in the middle.
        static float Beyond(float moved) => moved < 0.15f ? 0 : MathF.Min((moved - 0.15f) / 0.85f, 1);
    }

    static void Tell(Control control, float value)
    {
        if (known.GetValueOrDefault(control) == value)
            return;
        known[control] = value;
        Signals.Set(control, value);
    }
}
