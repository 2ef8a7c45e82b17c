/// <summary>Texts in the player's language.</summary>
public static class LocaliseUtil
{
    const string language = "terms/English";

    /// <summary>The term itself, as long as nobody has written its text.</summary>
    public static string GetTerm(string _term) =>
        Content.Has(language) ? Content.Get<Terms>(language).Texts.GetValueOrDefault(_term, _term) : _term;
}

/// <summary>One language's text for each term.</summary>
public sealed record Terms(Dictionary<string, string> Texts) : IAsset<Terms>
{
    public static string Folder => "terms";

    public static Terms Read(Node file) => new(file.Entries.ToDictionary(entry => entry.Key, entry => entry.Value.Text()));
}
