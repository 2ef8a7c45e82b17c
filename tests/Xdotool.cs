using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

/// <summary>Real clicks and keys, through the display.</summary>
static unsafe partial class Xdotool
{
    /// <summary>As its own manual writes them: "mousemove 10 20 click 1".</summary>
    public static void Send(string commands) => Assert.True(Succeeds(commands), $"xdotool refused: {commands}");

    /// <summary>From the window's top left corner. Does nothing while there is no window of that title.</summary>
    public static void Click(string title, int x, int y)
    {
        if (Succeeds($"search --onlyvisible --name ^{title}$ mousemove --window %1 {x} {y}"))
            Send("click 1");
    }

    /// <summary>Writes on the window what a desktop would: there is none around the tests.</summary>
    public static void Minimise(string title) => Tell(title, static (display, window) =>
    {
        var state = XInternAtom(display, "WM_STATE", 0);
        var minimised = stackalloc nint[] { 3, 0 };
        _ = XChangeProperty(display, window, state, state, 32, 0, minimised, 2);
    });

    /// <summary>As the window's own button and the task bar do.</summary>
    public static void Close(string title) => Tell(title, static (display, window) =>
    {
        const int message = 33;
        var sent = stackalloc nint[24];
        (sent[0], sent[4], sent[5], sent[6], sent[7]) =
            (message, window, XInternAtom(display, "WM_PROTOCOLS", 0), 32, XInternAtom(display, "WM_DELETE_WINDOW", 0));
        _ = XSendEvent(display, window, 0, 0, sent);
    });

    /// <summary>As a program that locks the screen does, until it gives it back.</summary>
    public static IDisposable TakeKeyboard() => new Lock();

    /// <summary>Has a key write something else, and answers what it wrote before.</summary>
    public static nint[] Sign(byte key, nint[] written)
    {
        var display = XOpenDisplay(null);
        var before = new ReadOnlySpan<nint>(XGetKeyboardMapping(display, key, 1, out var count), count).ToArray();
        _ = XChangeKeyboardMapping(display, key, written.Length, written, 1);
        _ = XCloseDisplay(display);
        return before;
    }

    sealed class Lock : IDisposable
    {
        readonly nint display = XOpenDisplay(null);

        public Lock() => Assert.Equal(0, XGrabKeyboard(display, XDefaultRootWindow(display), 0, 1, 1, 0));

        public void Dispose() => _ = XCloseDisplay(display);
    }

    static void Tell(string title, Action<nint, nint> tell)
    {
        using var search = Process.Start(new ProcessStartInfo("xdotool", $"search --name ^{title}$") { RedirectStandardOutput = true })!;
        var window = nint.Parse(search.StandardOutput.ReadToEnd(), CultureInfo.InvariantCulture);
        var display = XOpenDisplay(null);
        tell(display, window);
        _ = XCloseDisplay(display);
    }

    static bool Succeeds(string commands)
    {
        using var sender = Process.Start("xdotool", commands);
        sender.WaitForExit();
        return sender.ExitCode == 0;
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfThere);

    [LibraryImport("libX11.so.6")]
    private static partial int XChangeProperty(nint display, nint window, nint property, nint type, int bits, int mode, nint* data, int count);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint display, nint window, int spreads, nint mask, nint* sent);

    [LibraryImport("libX11.so.6")]
    private static partial nint* XGetKeyboardMapping(nint display, byte first, int keys, out int signs);

    [LibraryImport("libX11.so.6")]
    private static partial int XChangeKeyboardMapping(nint display, int first, int signs, nint[] written, int keys);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XGrabKeyboard(nint display, nint window, int seesOwn, int pointerMode, int keyboardMode, nint time);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);
}
