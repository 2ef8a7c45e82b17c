namespace Engine;

/// <summary>The names by which the game asks for sounds, volumes and moods of the mix, and what each means.</summary>
sealed class SoundTable : IAsset<SoundTable>
{
    public static string Folder => "mix";

    /// <summary>Which group a volume setting belongs to.</summary>
    public required Dictionary<string, MixGroup> Volumes { get; init; }

    /// <summary>Further numbers that the game tells.</summary>
    public required HashSet<string> Parameters { get; init; }

    /// <summary>What is left of each group while a state holds.</summary>
    public required Dictionary<string, Vector4> States { get; init; }

    /// <summary>What is left of each group in a snapshot, to which the mix can be brought over some time.</summary>
    public required Dictionary<string, Vector4> Snapshots { get; init; }

    readonly Dictionary<string, SoundEntry?> found = [];
    readonly List<(string Name, SoundEntry Entry)> entries = [];

    public static SoundTable Read(Node file)
    {
        var table = new SoundTable
        {
            Volumes = file["volumes"].Entries.ToDictionary(entry => entry.Key, entry => entry.Value.Enum<MixGroup>()),
            Parameters = [.. file["parameters"].Items.Select(item => item.Text())],
            States = file["states"].Entries.ToDictionary(entry => entry.Key, entry => Groups(entry.Value)),
            Snapshots = file["snapshots"].Entries.ToDictionary(entry => entry.Key, entry => Groups(entry.Value)),
        };
        foreach (var (name, node) in file["events"].Entries)
            table.entries.Add((name, new SoundEntry(node)));
        return table;
    }

    /// <summary>The first entry whose name fits; "*" in it stands for anything.</summary>
    public SoundEntry? Find(string name)
    {
        if (!found.TryGetValue(name, out var entry))
            found[name] = entry = entries.Find(entry => Fits(name, entry.Name.Split('*'))).Entry;
        return entry;
    }

    static bool Fits(string name, string[] parts)
    {
        if (parts.Length == 1)
            return name == parts[0];
        if (!name.StartsWith(parts[0], StringComparison.Ordinal))
            return false;
        var at = parts[0].Length;
        foreach (var part in parts[1..^1])
        {
            var next = name.IndexOf(part, at, StringComparison.Ordinal);
            if (next < 0)
                return false;
            at = next + part.Length;
        }
        return name.Length - at >= parts[^1].Length && name.EndsWith(parts[^1], StringComparison.Ordinal);
    }

    static Vector4 Groups(Node node) => new(
        node["Master"].Float(1), node["Music"].Float(1), node["Effects"].Float(1), node["Interface"].Float(1));
}

/// <summary>One sound by its address, or with more to say: { sound: doors/Open, volume: 0.5, pitch: 0.9, fade: 1 }.</summary>
sealed class SoundEntry
{
    public SoundEntry(Node node)
    {
        Clip = (AudioClip?)Content.Get(typeof(AudioClip), node.IsMap ? node["sound"] : node);
        if (!node.IsMap)
            return;
        Volume = node["volume"].Float(1);
        Pitch = node["pitch"].Float(1);
        Fade = node["fade"].Float(0);
    }

    public AudioClip? Clip { get; }
    public float Volume { get; } = 1;
    public float Pitch { get; } = 1;

    /// <summary>Seconds in which it comes and goes.</summary>
    public float Fade { get; }
}
