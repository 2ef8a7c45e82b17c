/// <summary>Texts in the player's language.</summary>
public static class LocaliseUtil
{
    const string language = "terms/English";

    static readonly EventList onLocalise = new();

    /// <summary>Calls back whenever the language has changed.</summary>
    public static void AddOnLocaliseEvent(Action _callback) => onLocalise.Add(_callback);
    public static void RemoveOnLocaliseEvent(Action _callback) => onLocalise.Remove(_callback);

    public static bool HasTerm(string _term) => Content.Has(language) && Content.Get<Terms>(language).Texts.ContainsKey(_term);

    /// <summary>For fields that hold a term or a plain text.</summary>
    public static string TextOrTerm(string _term) => HasTerm(_term) ? GetTerm(_term) : _term;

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
