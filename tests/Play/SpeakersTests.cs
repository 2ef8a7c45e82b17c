using System.Diagnostics;

/// <summary>The program with a sound server of its own, whose output is recorded.</summary>
[Collection("Display")]
public sealed class SpeakersTests : IDisposable
{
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
        game.Send("TERM");
        game.AwaitEnd();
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
