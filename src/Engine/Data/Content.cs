namespace Engine;

/// <summary>Everything under content/. A file's address is its path there without the extension: "props/Locker".</summary>
public static class Content
{
    static readonly Dictionary<string, Node> nodes = [];
    static readonly Dictionary<(Type, string), object> assets = [];
    static readonly Stack<string> open = [];
    static string? folder;
    static Dictionary<string, string>? files;

    /// <summary>What is wrong in all that has been read so far; the log has it too.</summary>
    public static Problems Problems { get; } = new(Log.Error);

    /// <summary>The folder itself: the first "content" from the program's folder upward, unless set.</summary>
    public static string Folder
    {
        get => folder ??= Find();
        set
        {
            folder = Path.GetFullPath(value);
            files = null;
            nodes.Clear();
            assets.Clear();
            Problems.Clear();
        }
    }

    /// <summary>The addresses of all files, in alphabetical order.</summary>
    public static IEnumerable<string> Addresses => Files.Keys;

    public static bool Has(string address) => Files.ContainsKey(address);

    /// <summary>The addresses of all files in a folder and below it.</summary>
    public static IEnumerable<string> In(string folder) =>
        Addresses.Where(address => address.StartsWith(folder + "/", StringComparison.Ordinal));

    /// <summary>The one asset that a file describes. A file that is missing or wrong gives one made of fallbacks.</summary>
    public static T Get<T>(string address) where T : class, IAsset<T>
    {
        if (assets.TryGetValue((typeof(T), address), out var known))
            return (T)known;
        var file = Read(address);
        var asset = T.Read(file);
        file.NoteUnreadKeys();
        assets[(typeof(T), address)] = asset;
        return asset;
    }

    /// <summary>Reads all there is, as play would; what is wrong then stands in <see cref="Problems"/>.</summary>
    public static void Check()
    {
        Layers.Read();
        foreach (var address in Addresses)
            if (AssetKind.Of(address) is { } kind)
                kind.Get(address);
            else if (address.StartsWith("scenes/", StringComparison.Ordinal))
                Building.Scene(address[(address.LastIndexOf('/') + 1)..]);
            else if (address != "layers")
                Templates.Get(address);
    }

    /// <summary>The asset that a piece of content refers to, if any.</summary>
    internal static object? Get(Type type, Node reference)
    {
        if (!reference.Exists)
            return null;
        var (address, kind) = (reference.Text(), AssetKind.All[type]);
        if (Has(address))
            return kind.Get(address);
        reference.Unknown(type.Name, address, In(kind.Folder));
        return null;
    }

    /// <summary>A file as it was written, laid over what it extends.</summary>
    public static Node Read(string address) => Read(address, Problems.Add);

    static Node Read(string address, Action<string> tell)
    {
        if (nodes.TryGetValue(address, out var known))
            return known;
        if (!Files.TryGetValue(address, out var path))
            tell($"there is no file '{address}'{Spelling.Hint(address, Files.Keys)}");
        else if (open.Contains(address))
            tell($"'{address}' extends itself: {string.Join(", ", open.Reverse().SkipWhile(other => other != address))}, {address}");
        else
        {
            open.Push(address);
            using var text = File.OpenText(path);
            var name = Path.GetRelativePath(Path.GetDirectoryName(Folder)!, path).Replace('\\', '/');
            var node = Extended(NodeParser.Parse(name, text, Problems));
            open.Pop();
            return nodes[address] = node;
        }
        return Node.Silent;
    }

    /// <summary>A node laid over what it and all within it extend.</summary>
    internal static Node Extended(Node node) => node.Extended(from => Read(from.Text(), from.Problem));

    static Dictionary<string, string> Files => files ??=
        Directory.EnumerateFiles(Folder, "*.yaml", SearchOption.AllDirectories).Order(StringComparer.Ordinal).ToDictionary(
            path => Path.ChangeExtension(Path.GetRelativePath(Folder, path), null).Replace('\\', '/'));

    static string Find()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
            if (Directory.Exists(Path.Combine(at.FullName, "content")))
                return Path.Combine(at.FullName, "content");
        throw new DirectoryNotFoundException($"There is no folder 'content' beside the program or above {AppContext.BaseDirectory}");
    }
}
