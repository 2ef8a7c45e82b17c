namespace Engine;

public sealed partial class Node
{
    /// <summary>
    /// This laid over what an extended file says; every piece keeps its own place. Maps join by key, components by
    /// class and order, children by name; any other list, like any text, replaces what was there, which ".." in it brings back.
    /// </summary>
    internal Node Over(Node below)
    {
        if (entries != null && below.entries != null)
            return new Node(Place, Name, Joined(below.entries, entries)) { KeyPlace = KeyPlace };
        if (items != null && below.items != null && Name is "components" or "children")
            return new Node(Place, Name, Joined(below.items, items)) { KeyPlace = KeyPlace };
        if (items != null && below.items != null && items.Any(item => item.text == ".."))
            return new Node(Place, Name, items.SelectMany(item => item.text == ".." ? below.items : [item]).ToList()) { KeyPlace = KeyPlace };
        return this;
    }

    /// <summary>This with every "extends" in it carried out.</summary>
    internal Node Extended(Func<Node, Node> read)
    {
        if (!holdsExtends)
            return this;
        if (items != null)
            return new Node(Place, Name, items.Select(item => item.Extended(read)).ToList()) { KeyPlace = KeyPlace };
        var map = entries!.Select(entry => KeyValuePair.Create(entry.Key, entry.Value.Extended(read))).ToList();
        var node = new Node(Place, Name, map) { KeyPlace = KeyPlace };
        return Find("extends") is { Exists: true } address && address.Text() != "" ? node.Over(read(address)) : node;
    }

    /// <summary>The name of an entry in a list of components or children, written "Door" or "Door: { … }".</summary>
    internal string Label => text ?? (entries is [var (name, _)] ? name : "");

    /// <summary>What an entry in a list of components or children says beside its name, if anything.</summary>
    internal Node Body => entries is [var (_, body)] ? body : new Node(Place, Label);

    /// <summary>
    /// Whether this is an entry with a name, as in a list of components or children; else the mistake, mostly an indent, is
    /// noted.
    /// </summary>
    internal bool IsLabelled
    {
        get
        {
            if (text != null || entries?.Count == 1)
                return true;
            Problem(entries is [var (first, _), var (second, _), ..]
                ? $"'{second}' must be indented further than '{first}', or get a dash of its own"
                : "a name must stand here");
            return false;
        }
    }

    static List<KeyValuePair<string, Node>> Joined(
        IReadOnlyList<KeyValuePair<string, Node>> below, IReadOnlyList<KeyValuePair<string, Node>> above)
    {
        var joined = below.ToList();
        foreach (var (key, node) in above)
        {
            var index = IndexOf(key, joined);
            if (index < 0)
                joined.Add(new(key, node));
            else
                joined[index] = new(key, node.Over(joined[index].Value));
        }
        return joined;
    }

    static List<Node> Joined(IReadOnlyList<Node> below, IReadOnlyList<Node> above)
    {
        var joined = below.ToList();
        var open = Enumerable.Range(0, below.Count).ToList();
        foreach (var node in above)
        {
            var index = open.FindIndex(i => below[i].Label == node.Label);
            if (index < 0)
                joined.Add(node);
            else
            {
                if (node.Body.Exists)
                    joined[open[index]] = node.Over(below[open[index]]);
                open.RemoveAt(index);
            }
        }
        return joined;
    }
}
