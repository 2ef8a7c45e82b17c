namespace Engine;

/// <summary>Brings the newest content of one file to the disk while the frame goes on.</summary>
public sealed class FileWriter
{
    readonly object padlock = new();
    readonly string path;
    string? next;
    Task writing = Task.CompletedTask;

    public FileWriter(string path)
    {
        this.path = path;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Task.WaitAny([writing], TimeSpan.FromSeconds(5));
    }

    /// <summary>Ends when this content, or what has replaced it since, is on the disk or can't be written.</summary>
    public Task Write(string content)
    {
        lock (padlock)
        {
            var planned = next != null;
            next = content;
            return planned ? writing : writing = writing.ContinueWith(_ => WriteNext(), TaskScheduler.Default);
        }
    }

    void WriteNext()
    {
        string content;
        lock (padlock)
            (content, next) = (next!, null);
        try
        {
            SafeFile.Write(path, content, keepLast: true);
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be written: {refusal.Message}");
        }
    }
}
