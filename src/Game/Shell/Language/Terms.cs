/// <summary>The texts of one file of a language, by their terms.</summary>
public sealed record Terms(Dictionary<string, string> Texts) : IAsset<Terms>
{
    public static string Folder => "terms";

    public static Terms Read(Node file) => new(file.Entries.ToDictionary(entry => entry.Key, entry => entry.Value.Text()));
}

/// <summary>A folder of <c>terms</c>, with all its files as one.</summary>
sealed class Language
{
    readonly Dictionary<string, string> texts = [];

    public Language(string name, IEnumerable<string> files)
    {
        Name = name;
        foreach (var file in files)
            foreach (var (term, text) in Content.Get<Terms>(file).Texts)
                if (!texts.TryAdd(term, text))
                    Content.Read(file)[term].Problem($"another file of {name} has the term '{term}' too");
    }

    public string Name { get; }

    /// <summary>The code of the language, with its region where it has one: "en-GB".</summary>
    public string Code => this["language/code"] ?? "";

    public IEnumerable<string> Written => texts.Keys;
    public string? this[string term] => texts.GetValueOrDefault(term);

    public static Language[] ReadAll() =>
        [.. Content.In(Terms.Folder).GroupBy(file => file.Split('/')[1]).Select(files => new Language(files.Key, files))];
}
