using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The drawing library lets go of all keys when another window gets the keyboard, but under X11 not when a program takes it for itself,
/// as one that locks the screen does. What is let go meanwhile it would hold until it is pressed again, and take that press for a part
/// of the old one. So it hears of both in the same words.
/// </summary>
static unsafe partial class LostKeys
{
    const int FocusIn = 9, FocusOut = 10, Usual = 0, Taken = 1, GivenBack = 2;

    static delegate* unmanaged<nint, FocusEvent*, nint, int> unpack;

    /// <summary>Begins to listen, for the window that has just opened.</summary>
    public static void Listen()
    {
        if (!ButtonEvents.AreHeard)
            return;
        unpack = XESetWireToEvent(ButtonEvents.Display, FocusIn, &Hear);
        XESetWireToEvent(ButtonEvents.Display, FocusOut, &Hear);
    }

    [UnmanagedCallersOnly]
    static int Hear(nint display, FocusEvent* unpacked, nint wire)
    {
        var isKept = unpack(display, unpacked, wire);
        if (unpacked->Mode is Taken or GivenBack)
            unpacked->Mode = Usual;
        return isKept;
    }

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged<nint, FocusEvent*, nint, int> XESetWireToEvent(nint display, int kind,
        delegate* unmanaged<nint, FocusEvent*, nint, int> unpack);

    /// <summary>The place that we read in what Xlib fills, on 64 bits.</summary>
    [StructLayout(LayoutKind.Explicit)]
    struct FocusEvent
    {
        [FieldOffset(40)] public int Mode;
    }
}
