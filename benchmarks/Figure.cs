using System.Diagnostics;

/// <summary>How long something takes, and how long it may. A set-up runs before each measured run and isn't counted.</summary>
sealed record Figure(string Name, TimeSpan Goal, Action Run, Action? Prepare = null)
{
    const int Runs = 15;

    /// <summary>The median run, and what the cheapest run allocated.</summary>
    public (TimeSpan Time, long Bytes) Measure()
    {
        var times = new List<TimeSpan>();
        var bytes = long.MaxValue;
        for (var i = -Runs; i < Runs; i++)
        {
            Prepare?.Invoke();
            var before = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            Run();
            var time = Stopwatch.GetElapsedTime(start);
            bytes = Math.Min(bytes, GC.GetAllocatedBytesForCurrentThread() - before);
            // The first half warms up: the compiler is still at work on what runs often.
            if (i >= 0)
                times.Add(time);
        }
        times.Sort();
        return (times[Runs / 2], bytes);
    }
}
