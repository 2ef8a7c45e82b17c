namespace Engine;

/// <summary>Everything under content/. A file's address is its path there without extension: "props/Locker".</summary>
public static class Content
{
    static readonly Dictionary<(Type, string), object> assets = [];
    static ContentFiles? files;

    static ContentFiles Files => files ??= new(FindFolder() ?? throw new DirectoryNotFoundException("There is no content."), Problems);

    /// <summary>The components that check themselves, while the content check runs.</summary>
    internal static List<Mistakes>? ToCheck { get; private set; }

    /// <summary>What is wrong in all that has been read so far; the log has it too.</summary>
    public static Problems Problems { get; } = new(Log.Error);

    /// <summary>The folder itself: the first "content" from the program's folder upward, unless set.</summary>
    public static string Folder
    {
        get => Files.Folder;
        set
        {
            files = new(Path.GetFullPath(value), Problems);
            assets.Clear();
            Problems.Clear();
        }
    }

    /// <summary>False when there is no such folder, and nothing else here may be asked.</summary>
    public static bool IsThere => files is not null || FindFolder() is not null;

    /// <summary>The addresses of all files, in alphabetical order.</summary>
    public static IEnumerable<string> Addresses => Files.Addresses;

    public static bool Has(string address) => Files.Has(address);

    /// <summary>The addresses of all files in a folder and below it.</summary>
    public static IEnumerable<string> In(string folder) =>
        Addresses.Where(address => address.StartsWith(folder + "/", StringComparison.Ordinal));

    /// <summary>Starts on all files beside whatever the program does next, so that they lie ready when asked for.</summary>
    public static void ReadAhead() => Files.ReadAhead();

    /// <summary>A file as it was written, laid over what it extends.</summary>
    public static Node Read(string address)
    {
        lock (assets)
            return Files.Read(address, Problems.Add);
    }

    /// <summary>
    /// The one asset that a file describes; made of fallbacks if the file is missing or wrong. Any thread may ask.
    /// </summary>
    public static T Get<T>(string address) where T : class, IAsset<T>
    {
        lock (assets)
        {
            if (assets.TryGetValue((typeof(T), address), out var known))
                return (T)known;
            var file = Read(address);
            var asset = ToCheck is null ? T.Read(file) : T.Draft(file);
            file.NoteUnreadKeys();
            assets[(typeof(T), address)] = asset;
            return asset;
        }
    }

    /// <summary>The asset or template at an address, of whatever kind; none, and no problem, when there is none.</summary>
    public static object? Find(string address) =>
        Has(address) && AssetKind.Of(address) is { } kind ? kind.Get(address) : Templates.Find(address);

    /// <summary>Reads all there is, as play would; what is wrong then stands in <see cref="Problems"/>.</summary>
    public static void Check()
    {
        ToCheck = [];
        Templates.Reset();
        try
        {
            ReadAll();
            foreach (var mistakes in ToCheck.ToArray())
                mistakes.Collect();
        }
        finally
        {
            // Play must meet no draft, nor a template that holds one.
            ToCheck = null;
            assets.Clear();
            Templates.Reset();
        }
    }

    static void ReadAll()
    {
        Layers.Read();
        foreach (var address in Addresses)
            if (AssetKind.Of(address) is { } kind)
                kind.Get(address);
            else if (IsTemplate(address))
                Templates.Get(address);
            else if (address != Layers.File)
                Building.Scene(NameOf(address));
    }

    /// <summary>The last part of an address.</summary>
    public static string NameOf(string address) => address[(address.LastIndexOf('/') + 1)..];

    /// <summary>Every file describes a template, but for scenes, assets and the names of the layers.</summary>
    internal static bool IsTemplate(string address) =>
        Has(address) && address != Layers.File && !address.StartsWith("scenes/", StringComparison.Ordinal)
        && AssetKind.Of(address) is null;

    internal static Node Extended(Node node)
    {
        lock (assets)
            return Files.Extended(node);
    }

    /// <summary>The asset that a piece of content refers to; none and a problem if there is no such file.</summary>
    internal static object? Get(Type type, Node reference)
    {
        var kind = AssetKind.All[type];
        if (Has(reference.Text()) && AssetKind.Of(reference.Text()) == kind)
            return kind.Get(reference.Text());
        reference.Unknown(type.Name, reference.Text(), In(kind.Folder));
        return null;
    }

    static string? FindFolder()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
            if (Directory.Exists(Path.Combine(at.FullName, "content")))
                return Path.Combine(at.FullName, "content");
        return null;
    }
}
