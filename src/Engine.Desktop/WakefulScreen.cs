using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Keeps the screen from dimming while the program runs, where its system can be asked for that.</summary>
static partial class WakefulScreen
{
    const uint FromNowOn = 0x80000000, Display = 2;

    public static void Begin()
    {
        try
        {
            if (OperatingSystem.IsWindows())
                _ = SetThreadExecutionState(FromNowOn | Display);
            else if (OperatingSystem.IsLinux() && XOpenDisplay(null) is var screen and not 0)
            {
                // It holds until this connection ends, with the program.
                XScreenSaverSuspend(screen, 1);
                _ = XFlush(screen);
            }
        }
        catch (DllNotFoundException missing)
        {
            Log.Info($"The screen may dim: {missing.Message}");
        }
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint state);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint screen);

    [LibraryImport("libXss.so.1")]
    private static partial void XScreenSaverSuspend(nint screen, int suspends);
}
