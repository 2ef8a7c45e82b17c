using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Every press and release of a mouse button under X11, and every notch of its wheel. The drawing library keeps only the last
/// of each, so a tap on a touchpad can begin and end between two looks at it. We listen where Xlib unpacks what the display sends.
/// </summary>
static unsafe partial class ButtonEvents
{
    const int Press = 4, Release = 5;

    static readonly ConcurrentQueue<(Key Key, bool IsDown, Vector2 At)> heard = [];
    static delegate* unmanaged<nint, ButtonEvent*, nint, int> unpack;

    /// <summary>Events are heard; on other systems they aren't, and the buttons' states must do.</summary>
    public static bool AreHeard { get; private set; }

    /// <summary>The window's connection to X11; 0 on other systems.</summary>
    public static nint Display { get; private set; }

    /// <summary>Begins to listen, for the window that has just opened.</summary>
    public static void Listen()
    {
        heard.Clear();
        (AreHeard, Display) = (false, 0);
        try
        {
            Display = OperatingSystem.IsLinux() && Environment.Is64BitProcess ? glXGetCurrentDisplay() : 0;
            if (Display == 0)
                return;
            // Xlib unpacks both kinds with one function.
            unpack = XESetWireToEvent(Display, Press, &Hear);
            XESetWireToEvent(Display, Release, &Hear);
            AreHeard = true;
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Info($"Very short clicks may be lost: {missing.Message}");
        }
    }

    /// <summary>The oldest event that nobody has taken; its place is counted from the upper left.</summary>
    public static bool TryTake(out (Key Key, bool IsDown, Vector2 At) click) => heard.TryDequeue(out click);

    [UnmanagedCallersOnly]
    static int Hear(nint display, ButtonEvent* unpacked, nint wire)
    {
        var isKept = unpack(display, unpacked, wire);
        if (isKept != 0 && KeyOf(unpacked->Button) is { } key)
            heard.Enqueue((key, unpacked->Type == Press, new(unpacked->X, unpacked->Y)));
        return isKept;
    }

    /// <summary>A notch is pressed and let go at once. 6 and 7 go sideways.</summary>
    static Key? KeyOf(uint button) => button switch
    {
        1 => Key.MouseLeft,
        2 => Key.MouseMiddle,
        3 => Key.MouseRight,
        4 => Key.WheelUp,
        5 => Key.WheelDown,
        8 => Key.MouseBack,
        9 => Key.MouseForward,
        _ => null,
    };

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetCurrentDisplay();

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged<nint, ButtonEvent*, nint, int> XESetWireToEvent(nint display, int kind,
        delegate* unmanaged<nint, ButtonEvent*, nint, int> unpack);

    /// <summary>The few places that we read in what Xlib fills, on 64 bits.</summary>
    [StructLayout(LayoutKind.Explicit)]
    struct ButtonEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public uint Button;
    }
}
