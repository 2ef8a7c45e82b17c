using System.Collections.Concurrent;

namespace Engine;

/// <summary>The files of one content folder, each read once.</summary>
sealed class ContentFiles(string folder, Problems problems)
{
    readonly Dictionary<string, Node> nodes = [];
    readonly List<string> open = [];
    readonly Dictionary<string, Lazy<Parsed>> texts =
        Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Where(path => Path.GetExtension(path) is ".yaml" or ".xml").Order(StringComparer.Ordinal).ToDictionary(
            path => Slashed(Path.ChangeExtension(Path.GetRelativePath(folder, path), null)),
            path => new Lazy<Parsed>(() => Parse(folder, path, problems)));

    public string Folder => folder;
    public IReadOnlyCollection<string> Addresses => texts.Keys;

    public bool Has(string address) => texts.ContainsKey(address);

    /// <summary>Parses all files on the other cores. Whoever asks for one meanwhile waits for that one only.</summary>
    public void ReadAhead()
    {
        var left = new ConcurrentQueue<Lazy<Parsed>>(texts.Values);
        for (var core = 1; core < Environment.ProcessorCount; core++)
            Task.Run(() =>
            {
                while (left.TryDequeue(out var text))
                    _ = text.Value;
            });
    }

    /// <summary>A file laid over what it extends. Whoever asked is told if that can't be read.</summary>
    public Node Read(string address, Action<string> tell)
    {
        if (nodes.TryGetValue(address, out var known))
            return known;
        if (!texts.TryGetValue(address, out var text))
            tell($"there is no file '{address}'{Spelling.Hint(address, Addresses)}");
        else if (open.IndexOf(address) is >= 0 and var first)
            tell($"'{address}' extends itself: {string.Join(", ", open.Skip(first))}, {address}");
        else
        {
            open.Add(address);
            nodes[address] = Extended(text.Value.Take());
            open.Remove(address);
            return nodes[address];
        }
        return Node.Silent;
    }

    /// <summary>A node laid over what it and all within it extend.</summary>
    public Node Extended(Node node) => node.Extended(from => Read(from.Text(), from.Problem));

    static Parsed Parse(string folder, string path, Problems problems)
    {
        using var text = File.OpenText(path);
        var file = Slashed(Path.GetRelativePath(Path.GetDirectoryName(folder)!, path));
        // XML is one text, for the asset that it belongs to.
        return Path.GetExtension(path) == ".xml"
            ? new(new Node(new Place(file, 1, 1, problems), Path.GetFileNameWithoutExtension(path), text.ReadToEnd()), [])
            : NodeParser.Parse(file, text, problems);
    }

    static string Slashed(string path) => path.Replace('\\', '/');
}
