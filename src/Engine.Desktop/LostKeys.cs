using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Keys that are let go while another program has taken the keyboard under X11, as one that locks the screen does. The drawing library
/// hears nothing of that: it would hold them until they are pressed again, and take that press for a part of the old one. So we tell it.
/// What is still held stays so: a hotkey, such as the volume's, takes the keyboard too, while it is pressed.
/// </summary>
static unsafe partial class LostKeys
{
    const int Release = 3, FocusIn = 9, FocusOut = 10, Taken = 1;

    /// <summary>A bit for each key that the library may hold.</summary>
    static readonly byte[] held = new byte[32];

    static delegate* unmanaged<nint, KeyEvent*, nint, int> unpack;

    /// <summary>The window that the keyboard was taken from; 0 while it has it.</summary>
    static nint window;

    static bool isBack;

    /// <summary>Begins to listen, for the window that has just opened.</summary>
    public static void Listen()
    {
        window = 0;
        if (!ButtonEvents.AreHeard)
            return;
        unpack = XESetWireToEvent(ButtonEvents.Display, FocusIn, &Hear);
        XESetWireToEvent(ButtonEvents.Display, FocusOut, &Hear);
    }

    /// <summary>Asked every frame. The library takes them with what comes next from the display.</summary>
    public static void LetGo()
    {
        if (window == 0)
            return;
        var now = stackalloc byte[held.Length];
        _ = XQueryKeymap(ButtonEvents.Display, now);
        var release = new KeyEvent { Type = Release, Display = ButtonEvents.Display, Window = window };
        for (release.Key = 8; release.Key < 256; release.Key++)
            if (((held[release.Key / 8] & ~now[release.Key / 8]) >> (int)release.Key % 8 & 1) != 0)
                _ = XPutBackEvent(ButtonEvents.Display, &release);
        new Span<byte>(now, held.Length).CopyTo(held);
        if (isBack)
            window = 0;
    }

    [UnmanagedCallersOnly]
    static int Hear(nint display, KeyEvent* unpacked, nint wire)
    {
        var isKept = unpack(display, unpacked, wire);
        isBack = unpacked->Mode != Taken;
        if (!isBack)
        {
            window = unpacked->Window;
            Array.Fill(held, byte.MaxValue);
        }
        return isKept;
    }

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged<nint, KeyEvent*, nint, int> XESetWireToEvent(nint display, int kind,
        delegate* unmanaged<nint, KeyEvent*, nint, int> unpack);

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryKeymap(nint display, byte* held);

    [LibraryImport("libX11.so.6")]
    private static partial int XPutBackEvent(nint display, KeyEvent* first);

    /// <summary>What we read and write of Xlib's events, on 64 bits: the mode is a focus's, the key a key's.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct KeyEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(24)] public nint Display;
        [FieldOffset(32)] public nint Window;
        [FieldOffset(40)] public int Mode;
        [FieldOffset(84)] public uint Key;
    }
}
