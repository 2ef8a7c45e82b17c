/// <summary>How a unit talks without words, by its mood.</summary>
public sealed class MumbletalkManager : Component
{
    /// <summary>The unit's moods. Of two with the same name, the first counts.</summary>
    public List<MumbletalkConfig> emotions = [];

    public MumbletalkConfig? GetConfigFromEmotion(string emotion) => emotions.Find(mood => mood.emotion == emotion);

    /// <summary>None for a mood that it doesn't have.</summary>
    public AudioLibrary? GetLibraryFromEmotion(string emotion) => GetConfigFromEmotion(emotion)?.library.OrNone();
}

public sealed class MumbletalkConfig
{
    /// <summary>The mood, as lines and clips name it, in the same case.</summary>
    public string emotion = "";

    /// <summary>The sounds of the mood.</summary>
    public AudioLibrary? library;
}
