namespace Engine;

/// <summary>The files of one content folder, each read once.</summary>
sealed class ContentFiles(string folder, Problems problems)
{
    readonly Dictionary<string, Node> nodes = [];
    readonly List<string> open = [];
    readonly Dictionary<string, string> paths =
        Directory.EnumerateFiles(folder, "*.yaml", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .ToDictionary(path => Slashed(Path.ChangeExtension(Path.GetRelativePath(folder, path), null)));

    public string Folder => folder;
    public IReadOnlyCollection<string> Addresses => paths.Keys;

    public bool Has(string address) => paths.ContainsKey(address);

    /// <summary>A file laid over what it extends. Whoever asked is told if that can't be read.</summary>
    public Node Read(string address, Action<string> tell)
    {
        if (nodes.TryGetValue(address, out var known))
            return known;
        if (!paths.TryGetValue(address, out var path))
            tell($"there is no file '{address}'{Spelling.Hint(address, Addresses)}");
        else if (open.IndexOf(address) is >= 0 and var first)
            tell($"'{address}' extends itself: {string.Join(", ", open.Skip(first))}, {address}");
        else
        {
            open.Add(address);
            using var text = File.OpenText(path);
            var name = Slashed(Path.GetRelativePath(Path.GetDirectoryName(folder)!, path));
            nodes[address] = Extended(NodeParser.Parse(name, text, problems));
            open.Remove(address);
            return nodes[address];
        }
        return Node.Silent;
    }

    /// <summary>A node laid over what it and all within it extend.</summary>
    public Node Extended(Node node) => node.Extended(from => Read(from.Text(), from.Problem));

    static string Slashed(string path) => path.Replace('\\', '/');
}
