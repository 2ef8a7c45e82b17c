using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>How the game is shown.</summary>
public sealed record DesktopOptions
{
    public string Title { get; init; } = "";
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;

    /// <summary>The window opens as large as the desktop leaves room for, and not in the size above.</summary>
    public bool FillsDesktop { get; init; }

    /// <summary>At most so many lamps light one object: fewer cost less.</summary>
    public int Lamps { get; init; } = 8;
    public bool Shadows { get; init; } = true;

    /// <summary>Edges are drawn smooth.</summary>
    public bool Smooth { get; init; } = true;

    public int Seed { get; init; } = System.Environment.TickCount;

    /// <summary>Ends after so many frames of a sixtieth of a second each.</summary>
    public int? Frames { get; init; }

    /// <summary>The last of the <see cref="Frames"/> is written to this file; without their number, the first that stands still.</summary>
    public string? Picture { get; init; }

    /// <summary>The frames to show count from when this holds, or after a minute in which it didn't.</summary>
    public Func<bool> HasStarted { get; init; } = static () => true;
}

/// <summary>The game on a desktop: shows it, lets it be heard, and passes on what the player does.</summary>
public static partial class Desktop
{
    /// <summary>Opens the window, sets up the first scene and plays until the game or the player ends it.</summary>
    public static void Run(DesktopOptions options, Action begin)
    {
        var rest = options is { Picture: not null, Frames: null } ? new Rest() : null;
        if (rest is not null)
            options = options with { Frames = 1 };
        using var window = new Window(options);
        using var sessionEnd = new SessionEnd();
        WakefulScreen.Begin();
        // For tasks that nobody awaits and nobody told to Forget(); they are heard of only when they are collected.
        TaskScheduler.UnobservedTaskException += static (_, failed) => Log.Error("A task", failed.Exception.GetBaseException());
        Loop.Start(options.Seed);
        // What runs against the clock would only be heard as noise.
        if (options.Frames is null)
            Speakers.Open(options.Title);
        begin();
        for (var counted = 0; !Loop.IsQuitting && counted != options.Frames;)
        {
            Devices.Read();
            // A minimised game stands still. Left to the library, it would hear only the display then, and hold up a shutdown.
            while (Raylib.IsWindowMinimized() && !window.IsClosing && !sessionEnd.BeginsWithin(milliseconds: 100))
                Raylib.PollInputEvents();
            if (window.IsClosing || sessionEnd.IsClosing())
            {
                // To save takes the game a few frames, and it may have something to ask.
                if (Raylib.IsWindowMinimized())
                    Raylib.RestoreWindow();
                Loop.Close();
            }
            if (counted > 0 || options.HasStarted() && rest?.HasCome() != false || Time.RealNow > 60)
                counted++;
            if (counted == options.Frames && options.Picture is { } picture)
                window.SaveNext(picture);
            window.IsWatched = options.Frames is null || counted > 0;
            // What is loaded beside the frames needs its time all the same.
            if (!window.IsWatched)
                Raylib.WaitTime(1 / 60d);
            Loop.Frame(options.Frames is null ? Raylib.GetFrameTime() : 1 / 60f);
        }
        Loop.End();
        Speakers.Close();
    }

    /// <summary>Ends the program for a reason that lies with the machine: the player needs a sentence, no stack trace.</summary>
    [DoesNotReturn]
    public static void GiveUp(string why)
    {
        Log.Error(why);
        // There the game has no console.
        if (OperatingSystem.IsWindows())
            _ = ShowMessage(0, why, null, 0);
        System.Environment.Exit(1);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowMessage(nint owner, string text, string? title, uint kind);
}
