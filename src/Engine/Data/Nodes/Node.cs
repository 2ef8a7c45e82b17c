namespace Engine;

/// <summary>
/// A piece of a content file: a text, a list or a map, and where it was written. Reading never fails: what is missing
/// or wrong is noted as a problem and the fallback taken. A value read without a fallback must be there.
/// </summary>
public sealed partial class Node
{
    readonly string? text;
    readonly IReadOnlyList<Node>? items;
    readonly IReadOnlyList<KeyValuePair<string, Node>>? entries;
    readonly bool holdsExtends;
    List<string>? asked;
    bool walked;

    internal Node(Place place, string name, string? text = null)
    {
        Place = KeyPlace = place;
        Name = name;
        this.text = text;
    }

    internal Node(Place place, string name, IReadOnlyList<Node> items) : this(place, name)
    {
        this.items = items;
        holdsExtends = items.Any(item => item.holdsExtends);
    }

    internal Node(Place place, string name, IReadOnlyList<KeyValuePair<string, Node>> entries) : this(place, name)
    {
        this.entries = entries;
        holdsExtends = entries.Any(entry => entry.Key == "extends" || entry.Value.holdsExtends);
    }

    /// <summary>Stands for a file that can't be read. That is told once; what then is missing in it isn't.</summary>
    internal static Node Silent => new(new Place("", 1, 1, new Problems()), "");

    public Place Place { get; }

    /// <summary>Where its key stands, for messages about the key.</summary>
    internal Place KeyPlace { get; set; }

    /// <summary>The key that it stands under; in a list, the list's.</summary>
    public string Name { get; }

    /// <summary>False for a key that is absent, left empty or "null".</summary>
    public bool Exists => text != null || items != null || entries != null;

    public bool IsText => text != null;
    public bool IsList => items != null;
    public bool IsMap => entries != null;

    /// <summary>The value under a key of this map; one that doesn't exist if the key is absent.</summary>
    public Node this[string key]
    {
        get
        {
            asked ??= [];
            if (!asked.Contains(key))
                asked.Add(key);
            return Find(key) ?? new Node(Place, key);
        }
    }

    /// <summary>The entries of a list, none if it is absent.</summary>
    public IReadOnlyList<Node> Items => items ?? Expected<IReadOnlyList<Node>>("a list", []);

    /// <summary>The keys and values of a map in the order written, whatever the keys are.</summary>
    public IReadOnlyList<KeyValuePair<string, Node>> Entries
    {
        get
        {
            walked = true;
            return entries ?? Expected<IReadOnlyList<KeyValuePair<string, Node>>>("a map", []);
        }
    }

    /// <summary>Notes what is wrong here.</summary>
    public void Problem(string what) => Place.Problem(what);

    public void Unknown(string kind, string name, IEnumerable<string> valid) => Place.Unknown(kind, name, valid);

    internal Node? Find(string key) => entries != null && IndexOf(key, entries) is >= 0 and var index ? entries[index].Value : null;

    /// <summary>All that stands under a key, however deep. It counts as unread: a search hides no misspelt key.</summary>
    public IEnumerable<Node> Anywhere(string key) => (items ?? []).SelectMany(item => item.Anywhere(key))
        .Concat((entries ?? []).SelectMany(entry => entry.Key == key ? [entry.Value] : entry.Value.Anywhere(key)));

    /// <summary>Asked a million times while all content is read, so it allocates nothing.</summary>
    internal static int IndexOf(string key, IReadOnlyList<KeyValuePair<string, Node>> entries)
    {
        for (var i = 0; i < entries.Count; i++)
            if (entries[i].Key == key)
                return i;
        return -1;
    }

    /// <summary>Notes every key that no reader asked for, with the nearest that one did.</summary>
    internal void NoteUnreadKeys()
    {
        foreach (var item in items ?? [])
            item.NoteUnreadKeys();
        if (!walked && asked == null)
            return;
        foreach (var (key, node) in entries ?? Expected<IReadOnlyList<KeyValuePair<string, Node>>>("a map", []))
            if (walked || key == "extends" || asked!.Contains(key))
                node.NoteUnreadKeys();
            else
                node.KeyPlace.Problem($"'{key}' means nothing here{Spelling.Hint(key, asked)}");
    }

    T Expected<T>(string what, T fallback)
    {
        if (Exists)
            Problem($"{Name} must be {what}, not {Shown}");
        return fallback;
    }

    /// <summary>All that it says, in one line: two nodes that say the same read the same.</summary>
    public override string ToString() =>
        items != null ? $"[{string.Join(", ", items)}]"
        : entries != null ? $"{{{string.Join(", ", entries.Select(entry => $"{entry.Key}: {entry.Value}"))}}}"
        : $"'{text}'";

    string Shown =>
        text != null ? $"'{text}'"
        : items != null ? $"[{string.Join(", ", items.Select(item => item.text ?? "…"))}]"
        : "a map";
}
