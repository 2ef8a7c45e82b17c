using System.Diagnostics;

namespace Tarnwick;

/// <summary>A stopwatch in real seconds: a slowed or halted game doesn't hold it back.</summary>
public sealed class Timer
{
    static readonly Dictionary<string, Timer> staticTimers = [];

    double? start;
    long startOfWork;

    public bool IsRunning => start.HasValue;

    /// <summary>Seconds since the start, 0 before it. Stands still within a frame.</summary>
    public float TimeElapsed => start is { } time ? (float)(Time.RealNow - time) : 0;

    public void Start()
    {
        start = Time.RealNow;
        startOfWork = Stopwatch.GetTimestamp();
    }

    /// <summary>Starts a timer that others find by its name, in place of an older one.</summary>
    public static void StartTimer(string name) => (staticTimers[name] = new Timer()).Start();

    /// <summary>Seconds that the named timer has run; 0 when there is none.</summary>
    public static float ReadTimer(string name) => staticTimers.GetValueOrDefault(name)?.TimeElapsed ?? 0;

    /// <summary>Ends a named timer and logs how long the work took, the present frame's share included.</summary>
    public static void OutputTimer(string name)
    {
        if (staticTimers.Remove(name, out var timer))
            Log.Info($"Timer \"{name}\" - {Stopwatch.GetElapsedTime(timer.startOfWork).TotalSeconds:0.####}s");
    }
}
