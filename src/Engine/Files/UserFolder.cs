namespace Engine;

/// <summary>Where one person's progress, settings and logs lie on this machine.</summary>
public static class UserFolder
{
    const string others = "others";

    static readonly char[] refused = [.. System.IO.Path.GetInvalidFileNameChars().Union(['/', '\\'])];

    public static string Path { get; private set; } = Of(Environment.SpecialFolder.LocalApplicationData);

    /// <summary>The folder for what all who play under this login share.</summary>
    public static string SharedPath { get; private set; } = Path;

    /// <summary>
    /// The folder of the key, which lies apart, so that a copy of the player's files doesn't open what is encrypted.
    /// </summary>
    internal static string KeyPath { get; private set; } = Of(Environment.SpecialFolder.ApplicationData);

    /// <summary>The folder for what only saves time, and may be deleted at any moment.</summary>
    public static string CachePath { get; } =
        Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is ['/', ..] cache ? In(cache)
        : OperatingSystem.IsLinux() ? In(System.IO.Path.Combine(PathOf(Environment.SpecialFolder.UserProfile), ".cache"))
        : Path;

    /// <summary>The disk has so many bytes free for what only saves time, now: it may fill up at any moment.</summary>
    public static bool HasRoomToCache(long bytes)
    {
        try
        {
            return new DriveInfo(Directory.CreateDirectory(CachePath).FullName).AvailableFreeSpace >= bytes;
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return false;
        }
    }

    /// <summary>Takes another folder, for a test.</summary>
    public static void Use(string folder)
    {
        SharedPath = Path = System.IO.Path.GetFullPath(folder);
        KeyPath = Path + "-keys";
    }

    /// <summary>Gives a further player settings, saves and credentials of their own; what is shared stays.</summary>
    public static void UseFor(string player)
    {
        Path = SharedPath;
        Path = File(others, player);
    }

    /// <summary>No further player has ever had a folder here.</summary>
    public static bool IsOnlyOne => Path == SharedPath && !Directory.Exists(System.IO.Path.Combine(SharedPath, others));

    /// <summary>Why what is in the folder can't be read, or no more be written, found out by trying; none when all is well.</summary>
    public static string? Trouble => Try(() =>
    {
        foreach (var folder in (string[])[Path, KeyPath])
        {
            System.IO.File.Create(System.IO.Path.Combine(Directory.CreateDirectory(folder).FullName, Guid.NewGuid().ToString()),
                1, FileOptions.DeleteOnClose).Dispose();
            foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
                // These another game may hold open.
                if (System.IO.Path.GetExtension(file) is not (".lock" or ".log"))
                    System.IO.File.OpenRead(file).Dispose();
        }
    });

    /// <summary>Goes on with a copy of what can be read, which is removed when the program ends.</summary>
    public static void UsePassingCopy()
    {
        var (files, keys, passing) = (Path, KeyPath, (DirectoryInfo?)null);
        Try(() => passing = Directory.CreateTempSubdirectory());
        if (passing is null)
            return;
        Use(System.IO.Path.Combine(passing.FullName, "player"));
        Try(() => Copy(files, Path));
        Try(() => Copy(keys, KeyPath));
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Try(() => passing.Delete(recursive: true));
    }

    /// <summary>A file in the folder. A name that would lead out of it is refused.</summary>
    public static string File(string folder, string name) => IsSafeName(name)
        ? System.IO.Path.Combine(Path, folder, name)
        : throw new ArgumentException($"'{name}' can't be the name of a file.");

    /// <summary>Whether a name that came from outside may become a file's name.</summary>
    public static bool IsSafeName(string name) =>
        name.Trim(' ', '.') != "" && !name.Contains("..", StringComparison.Ordinal) && name.IndexOfAny(refused) < 0;

    static void Copy(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", new EnumerationOptions { RecurseSubdirectories = true }))
            Try(() =>
            {
                var copy = new FileInfo(System.IO.Path.Combine(to, System.IO.Path.GetRelativePath(from, file)));
                copy.Directory!.Create();
                // By its bytes: a plain copy would be as read-only as the original.
                System.IO.File.WriteAllBytes(copy.FullName, System.IO.File.ReadAllBytes(file));
            });
    }

    /// <summary>Answers why it didn't work; none when it did.</summary>
    static string? Try(Action withFiles)
    {
        try
        {
            withFiles();
            return null;
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException)
        {
            return refusal.Message;
        }
    }

    static string Of(Environment.SpecialFolder place) => In(PathOf(place));

    static string In(string folder) =>
        System.IO.Path.Combine(folder, System.Reflection.Assembly.GetEntryAssembly()?.GetName().Name ?? "Engine");

    static string PathOf(Environment.SpecialFolder place) =>
        Environment.GetFolderPath(place, Environment.SpecialFolderOption.DoNotVerify);
}
