using System.Text;

namespace Engine;

/// <summary>Writes files that must survive a crash, and finds the last good one when one is damaged.</summary>
public static class SafeFile
{
    /// <summary>Replaces the file in one step. Only the player can read it.</summary>
    /// <param name="keepLast">Keeps the version before, or else a copy, for <see cref="Read"/> to fall back on.</param>
    public static void Write(string path, string content, bool keepLast = false)
    {
        foreach (var _ in Steps(path, content, keepLast)) { }
    }

    /// <summary>
    /// What <paramref name="parse"/> makes of the file; none when there is no file. A file that it can't read is named
    /// in the log and kept aside, and the version before is taken.
    /// </summary>
    public static T? Read<T>(string path, Func<string, T?> parse) where T : class
    {
        foreach (var version in (string[])[path, Last(path)])
        {
            if (!File.Exists(version))
                continue;
            var content = File.ReadAllText(version);
            try
            {
                return parse(content) ?? throw new FormatException("It is empty.");
            }
            catch (Exception exception)
            {
                var aside = $"{version}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
                File.Move(version, aside, overwrite: true);
                Log.Error($"{version} is damaged and was kept as {Path.GetFileName(aside)}: {exception.Message}");
            }
        }
        return null;
    }

    public static void Delete(string path)
    {
        File.Delete(path);
        File.Delete(Last(path));
    }

    /// <summary>The writing, step by step, so that a test can stop it after any of them.</summary>
    internal static IEnumerable<string> Steps(string path, string content, bool keepLast)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var aside = path + ".new";
        using (var file = new FileStream(aside, Private))
        {
            file.Write(Encoding.UTF8.GetBytes(content));
            file.Flush();
            yield return "written aside";
            file.Flush(flushToDisk: true);
            yield return "flushed";
        }
        if (File.Exists(path))
            File.Replace(aside, path, keepLast ? Last(path) : null);
        else
            File.Move(aside, path);
        yield return "renamed";
        if (keepLast)
            KeepTwo(path);
    }

    /// <summary>Makes a copy where the file or the version before is missing, as with one that is hardly ever written.</summary>
    public static void KeepTwo(string path)
    {
        var (whole, missing) = File.Exists(path) ? (path, Last(path)) : (Last(path), path);
        if (File.Exists(missing))
            return;
        try
        {
            File.Copy(whole, path + ".new", overwrite: true);
            File.Move(path + ".new", missing);
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            // The file itself is whole.
            Log.Warning($"{path} has no second copy: {refusal.Message}");
        }
    }

    static string Last(string path) => path + ".last";

    static FileStreamOptions Private
    {
        get
        {
            var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            return options;
        }
    }
}
