namespace Engine;

public enum LogKind { Info, Warning, Error }

/// <summary>Plain English lines to the console and to a file.</summary>
public static class Log
{
    static readonly object padlock = new();
    static StreamWriter? file;

    /// <summary>Lines of a lesser kind stay off the console; the file has them all.</summary>
    public static LogKind ConsoleFrom { get; set; }

    /// <summary>Hears every line, on the thread that wrote it.</summary>
    public static Action<LogKind, string>? Written;

    public static void Info(string line) => Write(LogKind.Info, line);
    public static void Warning(string line) => Write(LogKind.Warning, line);
    public static void Error(string line) => Write(LogKind.Error, line);
    public static void Error(string where, Exception exception) => Write(LogKind.Error, $"{where}: {exception}");

    /// <summary>Also writes to this file, anew; the run before is kept beside it. If that fails, the game goes on without.</summary>
    public static void ToFile(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            if (File.Exists(path))
                File.Move(path, Path.ChangeExtension(path, ".previous.log"), overwrite: true);
            var opened = new StreamWriter(path) { AutoFlush = true };
            lock (padlock)
                file = opened;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Warning($"No log file this time: {problem.Message}");
        }
    }

    static void Write(LogKind kind, string line)
    {
        lock (padlock)
        {
            if (kind >= ConsoleFrom)
                Add(kind == LogKind.Error ? Console.Error : Console.Out, line);
            if (file is not null)
                Add(file, $"{DateTime.UtcNow:HH:mm:ss.fff} {kind,-7} {line}");
        }
        Written?.Invoke(kind, line);
    }

    /// <summary>A full disk costs the line, and nobody the game.</summary>
    static void Add(TextWriter to, string line)
    {
        try
        {
            to.WriteLine(line);
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
        }
    }
}
