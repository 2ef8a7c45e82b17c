namespace Engine;

/// <summary>The kinds of device that a player holds.</summary>
public enum Device { None, Controller, Keyboard, Mouse, Touch }

/// <summary>Everything on a device that can be pressed, by the names that content binds actions to.</summary>
public enum Key
{
    None,

    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Zero, One, Two, Three, Four, Five, Six, Seven, Eight, Nine,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Up, Down, Left, Right, PageUp, PageDown, Home, End, Insert, Delete,
    Space, Enter, Escape, Tab, Backspace,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt,
    Comma, Period, Minus, Equal, Slash, Backslash, Semicolon, Apostrophe, Grave, LeftBracket, RightBracket,
    Kp0, Kp1, Kp2, Kp3, Kp4, Kp5, Kp6, Kp7, Kp8, Kp9, KpAdd, KpSubtract, KpMultiply, KpDivide, KpDecimal, KpEnter,

    MouseLeft, MouseRight, MouseMiddle, MouseBack, MouseForward, WheelUp, WheelDown,

    /// <summary>The first finger on the screen.</summary>
    Finger,

    /// <summary>The controller's four round buttons, by where they lie.</summary>
    PadSouth, PadEast, PadWest, PadNorth,
    PadUp, PadDown, PadLeft, PadRight, PadStart, PadSelect,
    LeftBumper, RightBumper, LeftTrigger, RightTrigger, LeftStick, RightStick,
    LeftStickUp, LeftStickDown, LeftStickLeft, LeftStickRight,
    RightStickUp, RightStickDown, RightStickLeft, RightStickRight,
}

static class Keys
{
    public static readonly int Count = Enum.GetValues<Key>().Length;

    public static Device DeviceOf(Key key) => key switch
    {
        Key.None => Device.None,
        < Key.MouseLeft => Device.Keyboard,
        < Key.Finger => Device.Mouse,
        Key.Finger => Device.Touch,
        _ => Device.Controller,
    };
}
