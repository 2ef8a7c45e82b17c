/// <summary>How a unit talks without words, by its mood.</summary>
public sealed class MumbletalkManager : Component
{
    public List<MumbletalkConfig> moods = [];

    /// <summary>None for a mood that it doesn't have.</summary>
    public AudioLibrary? Find(string emotion) => moods.Find(mood => mood.emotion == emotion)?.library.OrNone();
}

public sealed class MumbletalkConfig
{
    public string emotion = "";
    public AudioLibrary? library;
}
