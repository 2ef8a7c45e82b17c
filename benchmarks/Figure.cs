using System.Diagnostics;

/// <summary>How long something takes, and how long it may. A set-up runs before each measured run and isn't counted.</summary>
sealed record Figure(string Name, TimeSpan Goal, Action Run, Action? Prepare = null)
{
    static readonly int Runs = int.Parse(Environment.GetEnvironmentVariable("MIN") ?? "15");

    // The compiler needs a moment to see what runs often, and to improve it beside the program.
    static readonly TimeSpan warmUp = TimeSpan.FromMilliseconds(400);

    /// <summary>The median run, and what the cheapest run allocated.</summary>
    public (TimeSpan Time, long Bytes) Measure()
    {
        var times = new List<TimeSpan>();
        var bytes = long.MaxValue;
        var began = Stopwatch.GetTimestamp();
        for (var i = -Runs; i < Runs; i++)
        {
            if (i == 0 && Stopwatch.GetElapsedTime(began) < warmUp)
                i = -1;
            Prepare?.Invoke();
            var before = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            Run();
            var time = Stopwatch.GetElapsedTime(start);
            bytes = Math.Min(bytes, GC.GetAllocatedBytesForCurrentThread() - before);
            if (i >= 0)
                times.Add(time);
        }
        times.Sort(); if (Environment.GetEnvironmentVariable("MIN") != null) Console.Write($"[min {times[0].TotalMicroseconds:N1}] ");
        return (times[Runs / 2], bytes);
    }
}
