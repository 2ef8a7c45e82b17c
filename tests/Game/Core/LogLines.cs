/// <summary>What is written to the log while a test listens.</summary>
sealed class LogLines : List<string>, IDisposable
{
    public LogLines() => Log.Written += Listen;

    public void Dispose() => Log.Written -= Listen;

    void Listen(LogKind kind, string line) => Add(line);
}
