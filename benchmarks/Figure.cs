using System.Diagnostics;
using System.Runtime;

/// <summary>How long something takes, and how long it may. A set-up runs before each measured run and isn't counted.</summary>
sealed record Figure(string Name, TimeSpan Goal, Action Run, Action? Prepare = null)
{
    static readonly TimeSpan rest = TimeSpan.FromMilliseconds(400), longestWarmUp = TimeSpan.FromSeconds(4);
    static readonly long began = Stopwatch.GetTimestamp();

    public int Runs { get; init; } = 15;

    /// <summary>False where a single byte misses the goal.</summary>
    public bool MayAllocate { get; init; } = true;

    /// <summary>What the time is read from, where it isn't the clock on the wall.</summary>
    public Func<TimeSpan> Clock { get; init; } = static () => Stopwatch.GetElapsedTime(began);

    /// <summary>The median of the times, and that of what was allocated.</summary>
    public (TimeSpan Time, long Bytes) Measure()
    {
        WarmUp();
        var runs = Enumerable.Range(0, Runs).Select(_ => Once()).ToList();
        return (runs.Order().ElementAt(Runs / 2).Time, runs.Select(run => run.Bytes).Order().ElementAt(Runs / 2));
    }

    /// <summary>The compiler improves what runs often beside the program, the set-up first: until it rests.</summary>
    void WarmUp()
    {
        // The first set-up may read all content and play a battle, which says nothing of the rest.
        Once();
        var clock = Stopwatch.StartNew();
        var (compiled, until) = (0L, rest);
        for (var i = 0; i < Runs || clock.Elapsed < until && clock.Elapsed < longestWarmUp; i++)
        {
            Once();
            if (JitInfo.GetCompiledMethodCount() is var now && now != compiled)
                (compiled, until) = (now, clock.Elapsed + rest);
        }
    }

    public (TimeSpan Time, long Bytes) Once()
    {
        Prepare?.Invoke();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var start = Clock();
        Run();
        var time = Clock() - start;
        return (time, GC.GetAllocatedBytesForCurrentThread() - bytes);
    }
}
