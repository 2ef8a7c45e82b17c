namespace Engine;

/// <summary>Keeps other programs away from the one folder that this one writes, until it ends, however it ends.</summary>
public static class FolderLock
{
    static FileStream? held;

    /// <summary>False while another program has it. Where nothing can be written, nothing needs guarding.</summary>
    public static bool Take(string folder)
    {
        var path = Path.GetFullPath(folder) + ".lock";
        if (held?.Name == path)
            return true;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            var taken = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            held?.Dispose();
            held = taken;
            return true;
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            return refusal is UnauthorizedAccessException || !File.Exists(path);
        }
    }
}
