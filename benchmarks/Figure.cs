using System.Diagnostics;

/// <summary>How long something takes, and how long it may. A set-up runs before each measured run and isn't counted.</summary>
sealed record Figure(string Name, TimeSpan Goal, Action Run, Action? Prepare = null)
{
    const int Runs = 15;

    // The compiler needs a moment to see what runs often, and to improve it beside the program.
    static readonly TimeSpan warmUp = TimeSpan.FromMilliseconds(400);

    /// <summary>The median run, and what the cheapest run allocated.</summary>
    public (TimeSpan Time, long Bytes) Measure()
    {
        var began = Stopwatch.GetTimestamp();
        for (var i = 0; i < Runs || Stopwatch.GetElapsedTime(began) < warmUp; i++)
            Once();
        var runs = Enumerable.Range(0, Runs).Select(_ => Once()).ToList();
        return (runs.Order().ElementAt(Runs / 2).Time, runs.Min(run => run.Bytes));
    }

    (TimeSpan Time, long Bytes) Once()
    {
        Prepare?.Invoke();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        Run();
        var time = Stopwatch.GetElapsedTime(start);
        return (time, GC.GetAllocatedBytesForCurrentThread() - bytes);
    }
}
