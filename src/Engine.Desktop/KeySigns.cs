using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Asks the system what stands on the keys: the drawing library knows them by their place alone.</summary>
static unsafe partial class KeySigns
{
    /// <summary>The places of A to Z, and of the marks from the comma on, as Windows counts them. X11 begins eight later.</summary>
    static readonly byte[] places =
    [
        30, 48, 46, 32, 18, 33, 34, 35, 23, 36, 37, 38, 50, 49, 24, 25, 16, 19, 31, 20, 22, 47, 17, 45, 21, 44,
        51, 52, 12, 13, 53, 43, 39, 40, 41, 26, 27,
    ];

    static long next;

    /// <summary>Looks once a second: the player can choose another language while he plays, and nobody tells us.</summary>
    public static void Follow()
    {
        if (Environment.TickCount64 < next)
            return;
        next = Environment.TickCount64 + 1000;
        try
        {
            Read();
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            next = long.MaxValue;
            Log.Info($"Keys are called as on an American keyboard: {missing.Message}");
        }
    }

    public static void Read()
    {
        Span<char> written = stackalloc char[places.Length];
        if (OperatingSystem.IsWindows())
            ReadWindows(written);
        else if (ButtonEvents.Display != 0)
            ReadX11(written);
        else
            return;
        KeyNames.Hear(written);
    }

    static void ReadWindows(Span<char> written)
    {
        const uint KeyAt = 1, SignOf = 2, Accent = 0x80000000;
        for (var i = 0; i < places.Length; i++)
            // An accent writes nothing until a letter follows.
            written[i] = MapVirtualKey(MapVirtualKey(places[i], KeyAt), SignOf) is var sign and < Accent ? (char)sign : '\0';
    }

    static void ReadX11(Span<char> written)
    {
        const uint Keyboard = 0x100, Writing = 3;
        var state = stackalloc byte[64];
        _ = XkbGetState(ButtonEvents.Display, Keyboard, state);
        var map = XkbGetMap(ButtonEvents.Display, Writing, Keyboard);
        if (map == 0)
            return;
        // Several languages can be loaded; the state begins with the one that is written now.
        for (var i = 0; i < places.Length; i++)
            written[i] = XkbTranslateKeyCode(map, (byte)(places[i] + 8), (uint)state[0] << 13, out _, out var symbol) != 0
                ? (char)KeySymToUcs4(symbol) : '\0';
        XkbFreeKeyboard(map, 0, 1);
    }

    [LibraryImport("user32", EntryPoint = "MapVirtualKeyW")]
    private static partial uint MapVirtualKey(uint code, uint kind);

    [LibraryImport("libX11.so.6")]
    private static partial int XkbGetState(nint display, uint device, byte* state);

    [LibraryImport("libX11.so.6")]
    private static partial nint XkbGetMap(nint display, uint parts, uint device);

    [LibraryImport("libX11.so.6")]
    private static partial int XkbTranslateKeyCode(nint map, byte key, uint held, out uint used, out nuint symbol);

    [LibraryImport("libX11.so.6")]
    private static partial void XkbFreeKeyboard(nint map, uint parts, int whole);

    [LibraryImport("libX11.so.6")]
    private static partial uint KeySymToUcs4(nuint symbol);
}
