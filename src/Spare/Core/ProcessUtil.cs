using System.Diagnostics;

namespace Tarnwick.Utils;

/// <summary>Asks the operating system for other programs.</summary>
public static class ProcessUtil
{
    /// <summary>Only running ones are found; asking one whether it has ended would need the right to do so.</summary>
    public static bool IsProcessRunning(int id)
    {
        using var process = ForceGetProcess(id);
        return process != null;
    }

    public static bool IsProcessRunning(string id) => StringParse.ToInt(id) is > 0 and var number && IsProcessRunning(number);

    /// <summary>The process of that id; none when there is no such process, or it can't be asked.</summary>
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
