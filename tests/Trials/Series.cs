/// <summary>The cases of one trial. All are played, so that an hour's run tells of more than its first fault.</summary>
sealed class Series : IDisposable
{
    readonly List<string> faults = [], stalls = [];
    readonly LogKind printed = Log.ConsoleFrom;

    /// <summary>The runner keeps all that is printed, which would fill the memory.</summary>
    public Series()
    {
        Log.ConsoleFrom = LogKind.Error;
        Log.Written += Listen;
    }

    public void Play(string name, Action play)
    {
        try
        {
            play();
        }
        catch (Exception fault)
        {
            faults.Add($"{name}: {fault}");
        }
        faults.AddRange(stalls.Distinct().Select(stall => $"{name}: {stall}"));
        stalls.Clear();
    }

    public void Dispose()
    {
        Log.ConsoleFrom = printed;
        Log.Written -= Listen;
        Assert.True(faults.Count == 0, $"{faults.Count} faults\n{string.Join("\n\n", faults)}");
    }

    /// <summary>A wait that runs into its limit is a hang that was only cut short.</summary>
    void Listen(LogKind kind, string line)
    {
        if (line.StartsWith("Gave up", StringComparison.Ordinal) || line.EndsWith("with Timeout", StringComparison.Ordinal))
            stalls.Add(line);
    }
}
