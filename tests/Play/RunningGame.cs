using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;

/// <summary>The program in a process of its own, of which a test knows only what it prints.</summary>
sealed partial class RunningGame : IDisposable
{
    /// <summary>For a machine that has much else to do.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(4);

    readonly Process process;
    readonly ConcurrentQueue<string> unread = [];
    readonly ConcurrentQueue<string> errors = [];

    public RunningGame(DirectoryInfo home, params string[] options) : this(home, strict: false, cache: null, options) { }

    /// <param name="strict">The graphics driver forgives nothing that OpenGL 3.3 forbids.</param>
    /// <param name="cache">Where game and driver keep what saves time; else where they always do, for a quick start.</param>
    public RunningGame(DirectoryInfo home, bool strict, DirectoryInfo? cache, params string[] options)
    {
        process = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Hive.dll"), "--verbose", .. options])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment =
            {
                ["XDG_DATA_HOME"] = Path.Combine(home.FullName, "data"),
                ["XDG_CONFIG_HOME"] = Path.Combine(home.FullName, "config"),
                ["XDG_CACHE_HOME"] = cache?.FullName ?? Environment.GetEnvironmentVariable("XDG_CACHE_HOME"),
                ["PULSE_SERVER"] = SoundOf(home),
                ["MESA_GL_VERSION_OVERRIDE"] = strict ? "3.3" : null,
                ["MESA_EXTENSION_OVERRIDE"] = strict ? "-GL_ARB_ES2_compatibility" : null,
            },
        })!;
        process.OutputDataReceived += (_, line) => unread.Enqueue(line.Data ?? "");
        process.ErrorDataReceived += (_, line) => errors.Enqueue(line.Data ?? "");
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    /// <summary>The log's errors, without what the sound library says of a machine that has no card.</summary>
    public IEnumerable<string> Errors => errors.Where(line => line != "" && !line.StartsWith("ALSA", StringComparison.Ordinal));

    /// <summary>Where a sound server may listen: whoever runs the tests hears nothing of them.</summary>
    public static string SoundOf(DirectoryInfo home) => Path.Combine(home.FullName, "sound");

    /// <summary>Waits for these words in the log. Tries again meanwhile, as a player does whose click came before the button.</summary>
    public void Until(string words, Action? attempt = null)
    {
        for (var waited = Stopwatch.StartNew(); !Reads(words);)
        {
            if (process.HasExited || waited.Elapsed > Patience)
                Assert.Fail($"The log never said '{words}'. {string.Join('\n', Errors)}");
            attempt?.Invoke();
            process.WaitForExit(500);
        }
    }

    /// <summary>As Linux lists them.</summary>
    public IEnumerable<string> OpenFiles =>
        new DirectoryInfo($"/proc/{process.Id}/fd").GetFiles().Select(static file => file.LinkTarget ?? "");

    /// <summary>As a shutdown or a logout does.</summary>
    public void Terminate()
    {
        const int terminate = 15;
        Assert.Equal(0, kill(process.Id, terminate));
    }

    public void AwaitEnd()
    {
        Assert.True(process.WaitForExit(Patience), "The game didn't end by itself.");
        // Only this form waits for the last lines.
        process.WaitForExit();
        Assert.True(process.ExitCode == 0, $"The game ended with {process.ExitCode}. {string.Join('\n', Errors)}");
    }

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }

    bool Reads(string words)
    {
        while (unread.TryDequeue(out var line))
            if (line.Contains(words))
                return true;
        return false;
    }

    [LibraryImport("libc")]
    private static partial int kill(int process, int signal);
}
