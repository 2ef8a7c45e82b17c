using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Raylib_cs.Raylib;
using ManualResetEvent = System.Threading.ManualResetEvent;
using Thread = System.Threading.Thread;
using ThreadPriority = System.Threading.ThreadPriority;

namespace Engine;

/// <summary>
/// The sound card, kept full by a thread of its own. The card's thread only copies: were it to run our code, it would stand
/// still whenever garbage is collected. A card that takes nothing more, since the system's sound server has ended or somebody
/// has pulled its plug, is given up, and another one looked for.
/// </summary>
static unsafe partial class Speakers
{
    /// <summary>
    /// Samples in each half of a line: more bridges longer gaps, and lets a click be heard later. Each has enough in hand for as
    /// long as the next one takes to be filled.
    /// </summary>
    static readonly int[] halves = [1200, 4800, 14_400];

    /// <summary>Milliseconds. In a longer frame nobody clicks, and garbage is collected: then the sound needs more in hand.</summary>
    const int LongFrame = 200, Calm = 2000;

    /// <summary>
    /// Milliseconds. For so long nothing came from this thread, since garbage was collected or the machine is busy: that happens
    /// again, and for the next while the shortest line is too short.
    /// </summary>
    const int HeldUp = 25, Unrest = 30_000;

    /// <summary>The number of SIGURG under Linux.</summary>
    const int Urgent = 23;

    const int Beat = 4, Patience = 1000;

    /// <summary>
    /// Milliseconds between two looks for a card. For each that finds none, the system's library keeps a file open until the game
    /// ends, so they become rarer.
    /// </summary>
    const int UntilNextTry = 2000, LongestPause = 10_000;

    static readonly ManualResetEvent closing = new(false);

    /// <summary>Nobody waits for the card, neither now nor at the program's end: a sound server that hangs may never answer.</summary>
    /// <param name="name">What the system's mixer calls the game.</param>
    public static void Open(string name)
    {
        HushAlsa();
        if (OperatingSystem.IsLinux())
            _ = setenv("PULSE_PROP_application.name", name, 1);
        new Thread(Run) { Name = "Sound", IsBackground = true, Priority = ThreadPriority.Highest }.Start();
    }

    public static void Close() => closing.Set();

    static void Run()
    {
        var pause = UntilNextTry;
        do
        {
            InitAudioDevice();
            if (IsAudioDeviceReady())
            {
                MainThread.Post(Sound.Listen);
                Feed();
                if (closing.WaitOne(0) || !CloseCard())
                    return;
                pause = UntilNextTry;
            }
            else
            {
                if (pause == UntilNextTry)
                    Log.Warning("There is no sound device: the game plays on in silence.");
                pause = Math.Min(pause * 2, LongestPause);
            }
        }
        while (!closing.WaitOne(pause));
    }

    /// <summary>Until the game ends, or the card takes nothing more.</summary>
    static void Feed()
    {
        var lines = Array.ConvertAll(halves, static half => new SoundLine(half));
        var least = Math.Min(lines.Count(static line => line.IsTooShort), lines.Length - 1);
        var at = least;
        var (frame, begun, last) = (Time.Frame, Environment.TickCount64, long.MinValue / 2);
        var (beat, held) = (begun, last);
        for (var idle = 0; idle < Patience / Beat && !closing.WaitOne(Beat); idle++)
        {
            var now = Environment.TickCount64;
            if (now - beat > HeldUp)
                held = now;
            beat = now;
            if (frame != Time.Frame)
                (frame, begun) = (Time.Frame, now);
            else if (now - begun > LongFrame)
                last = now;
            if (!lines[at].IsHungry)
                continue;
            idle = 0;
            var lowest = now - held < Unrest ? Math.Max(least, 1) : least;
            var next = Math.Clamp(at + (now - last < Calm ? 1 : -1), lowest, lines.Length - 1);
            if (next != at && lines[at].HandOver(lines[next]))
                at = next;
            lines[at].Feed();
        }
        // The next card would begin with what is left in them.
        Array.ForEach(lines, static line => line.Close());
    }

    /// <summary>
    /// Closes the card; false if it must be left as it is. The library waits for a thread of its own, which sleeps under Linux
    /// until the sound server calls: for ever, once that is gone. A signal that means nothing else wakes it, and harms no other thread.
    /// </summary>
    static bool CloseCard()
    {
        using var hearing = OperatingSystem.IsLinux() ? PosixSignalRegistration.Create((PosixSignal)Urgent, static _ => { }) : null;
        var closer = new Thread(CloseAudioDevice) { IsBackground = true };
        closer.Start();
        for (var tries = 0; tries < 30 && !closer.Join(100); tries++)
            if (OperatingSystem.IsLinux())
                foreach (var thread in Directory.GetDirectories("/proc/self/task"))
                    _ = tgkill(Environment.ProcessId, int.Parse(Path.GetFileName(thread), CultureInfo.InvariantCulture), Urgent);
        return !closer.IsAlive;
    }

    /// <summary>Linux's sound library writes each of its attempts to the console, unless somebody else hears of them.</summary>
    static void HushAlsa()
    {
        if (NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(nint file, int line, nint function, int error, nint format) { }

    /// <summary>What .NET sets in its own environment, a library never sees.</summary>
    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    internal static partial int setenv(string name, string value, int overwrite);

    [LibraryImport("libc")]
    private static partial int tgkill(int process, int thread, int signal);
}
