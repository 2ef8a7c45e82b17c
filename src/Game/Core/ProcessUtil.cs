using System.Diagnostics;

namespace Tarnwick.Utils;

/// <summary>Asks the operating system for other programs.</summary>
public static class ProcessUtil
{
    public static bool IsProcessRunning(int id) => ForceGetProcess(id) is { HasExited: false };
    public static bool IsProcessRunning(string id) => IsProcessRunning(StringParse.ToInt(id));

    /// <summary>None when there is no such process, or it can't be asked.</summary>
    public static Process? ForceGetProcess(int id)
    {
        try
        {
            return Process.GetProcessById(id);
        }
        catch (Exception)
        {
            return null;
        }
    }
}

public static class DataUtil
{
    /// <summary>The folder that the game's content lies in.</summary>
    public static string GetProjectName() => Path.GetFileName(Path.GetDirectoryName(Content.Folder)) ?? "";
}
