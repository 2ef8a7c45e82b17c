using System.Diagnostics;

namespace Tarnwick;

/// <summary>A stopwatch in real seconds: a slowed or halted game doesn't hold it back.</summary>
public sealed class Timer
{
    static readonly Dictionary<string, Timer> staticTimers = [];

    // The game reads whole frames, so that a run can be repeated; the log also hears of the work within one.
    readonly Stopwatch work = new();
    double lastTime;
    double? pausedTime;

    /// <summary>Seconds since the start, without the pauses. Stands still within a frame.</summary>
    public float TimeElapsed => (float)((pausedTime ?? Time.RealNow) - lastTime);

    /// <summary>When it started, later by all pauses.</summary>
    public float TimeStarted => (float)lastTime;
    public int ResumeCount { get; private set; }

    public void Start(bool startPaused = false)
    {
        lastTime = Time.RealNow;
        pausedTime = null;
        ResumeCount = 0;
        work.Restart();
        if (startPaused)
            Pause();
    }

    public void Pause()
    {
        pausedTime = Time.RealNow;
        work.Stop();
    }

    public void Resume()
    {
        ResumeCount++;
        if (pausedTime is { } since)
            lastTime += Time.RealNow - since;
        pausedTime = null;
        work.Start();
    }

    /// <summary>Logs how long the work took, unless that is next to nothing.</summary>
    public void Output(string name, bool inMilliseconds = false)
    {
        var seconds = work.Elapsed.TotalSeconds;
        if (seconds >= 0.0001)
            Log.Info($"Timer \"{name}\" - {(inMilliseconds ? $"{seconds * 1000:0.####}ms" : $"{seconds:0.####}s")}"
                + (ResumeCount > 0 ? $" Resumes: {ResumeCount}" : ""));
    }

    /// <summary>Starts a timer that others find by its name, in place of an older one.</summary>
    public static void StartTimer(string name, bool startPaused = false) =>
        (staticTimers[name] = new Timer()).Start(startPaused);

    public static Timer? GetTimer(string name) => staticTimers.GetValueOrDefault(name);
    public static void PauseTimer(string name) => GetTimer(name)?.Pause();
    public static void ResumeTimer(string name) => GetTimer(name)?.Resume();

    /// <summary>Seconds that the named timer has run; 0 when there is none.</summary>
    public static float ReadTimer(string name) => GetTimer(name)?.TimeElapsed ?? 0;

    /// <summary>Logs a named timer and answers its seconds; -1 when there is none.</summary>
    public static float OutputTimer(string name, bool inMilliseconds = false)
    {
        GetTimer(name)?.Output(name, inMilliseconds);
        return GetTimer(name)?.TimeElapsed ?? -1;
    }
}
