using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading;
using static Raylib_cs.Raylib;

/// <summary>The program with a sound server of its own, whose output is recorded.</summary>
[Collection("Display")]
public sealed unsafe class SpeakersTests : IDisposable
{
    static readonly List<float> played = [];

    /// <summary>The longest that a busy machine has kept the card waiting, or who feeds it: so long may a hole be.</summary>
    static TimeSpan held;
    static long lastTaken;

    readonly DirectoryInfo home = Directory.CreateTempSubdirectory();
    Process? server;

    public void Dispose()
    {
        EndServer();
        home.Delete(recursive: true);
    }

    [WindowFact(OnlyOnLinux = true)]
    public void The_game_outlives_its_sound_server_is_heard_by_the_next_one_and_ends_without_any()
    {
        StartServer();
        using var game = new RunningGame(home, "--plain", "--scene", "Level_Outpost");
        game.Until("Initialization Manager Complete");
        Assert.True(IsHeard(), "Nothing is heard at all.");

        EndServer();
        StartServer();
        Assert.True(IsHeard(), "Nothing is heard from the new server.");

        EndServer();
        game.Terminate();
        game.AwaitEnd();
    }

    [WindowFact(OnlyOnLinux = true)]
    public void A_machine_without_sound_is_asked_for_it_less_and_less_often()
    {
        using var game = new RunningGame(home, "--plain", "--scene", "Language");
        game.Until("There is no sound device");
        // It may have inherited some of the tests' own.
        var before = Left();
        Thread.Sleep(10_000);
        Assert.InRange(Left() - before, 0, 2);

        // Each time leaves one.
        int Left() => game.OpenFiles.Count(static file => file.Contains("pulseaudio"));
    }

    [WindowFact(OnlyOnLinux = true)]
    public void A_note_has_no_hole_however_soon_the_sound_has_more_in_hand_again()
    {
        StartServer();
        _ = Speakers.setenv("PULSE_SERVER", RunningGame.SoundOf(home), 1);
        for (var tries = 0; tries < 100 && !IsAudioDeviceReady(); tries++, Thread.Sleep(100))
            InitAudioDevice();
        AttachAudioMixedProcessor(&Take);
        var side = new float[Mixer.Rate];
        Array.Fill(side, 0.5f);
        Sound.Mixer.Audible = true;
        Sound.Mixer.Play(new("note", MixGroup.Effects, new Samples(new Tape(side, seamless: true)))).Loop = true;
        Sound.Mixer.Update();
        // So long that a busy machine doesn't let them run dry.
        var lines = Enumerable.Range(1, 3).Select(length => new SoundLine(length * Mixer.Rate / 5)).ToList();
        var (at, changes, lastRound, begun) = (0, 0, 0L, Stopwatch.StartNew());

        for (; changes < 12 && begun.Elapsed < TimeSpan.FromMinutes(1); Thread.Sleep(1))
        {
            NoteWait(ref lastRound);
            if (!lines[at].IsHungry)
                continue;
            var next = changes % 4 < 2 ? at + 1 : at - 1;
            if (lines[at].HandOver(lines[next]))
                (at, changes) = (next, changes + 1);
            lines[at].Feed();
        }

        DetachAudioMixedProcessor(&Take);
        lines.ForEach(line => line.Close());
        CloseAudioDevice();
        Sound.Mixer.Audible = false;
        var (silent, longest) = (0, 0);
        foreach (var part in played.SkipWhile(part => part == 0))
            longest = Math.Max(longest, silent = part == 0 ? silent + 1 : 0);
        Assert.Equal(12, changes);
        Assert.InRange(longest / 2, 0, Mixer.Rate * (0.05 + held.TotalSeconds));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Take(void* sound, uint length)
    {
        NoteWait(ref lastTaken);
        played.AddRange(new Span<float>(sound, (int)length * 2));
    }

    static void NoteWait(ref long last)
    {
        var now = Stopwatch.GetTimestamp();
        if (last != 0 && Stopwatch.GetElapsedTime(last, now) is var wait && wait > held)
            held = wait;
        last = now;
    }

    void StartServer() => server = Start("pulseaudio", "-n", "--exit-idle-time=-1", "--use-pid-file=no", "--daemonize=no",
        "-L", "module-null-sink", "-L", $"module-native-protocol-unix socket={RunningGame.SoundOf(home)} auth-anonymous=1");

    void EndServer()
    {
        server?.Kill();
        server?.WaitForExit();
        server = null;
    }

    /// <summary>Within a minute.</summary>
    bool IsHeard()
    {
        for (var waited = Stopwatch.StartNew(); waited.Elapsed < TimeSpan.FromMinutes(1);)
        {
            using var recorder = Start("timeout", "0.5", "parec", "-s", RunningGame.SoundOf(home), "-d", "null.monitor", "--latency-msec=20");
            using var recorded = new MemoryStream();
            recorder.StandardOutput.BaseStream.CopyTo(recorded);
            recorder.WaitForExit();
            if (recorded.ToArray().Any(static part => part != 0))
                return true;
        }
        return false;
    }

    Process Start(string program, params string[] options) => Process.Start(new ProcessStartInfo(program, options)
    {
        RedirectStandardOutput = true,
        RedirectStandardError = true,
        Environment = { ["XDG_RUNTIME_DIR"] = home.FullName, ["HOME"] = home.FullName },
    })!;
}
