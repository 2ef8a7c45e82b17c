/// <summary>Those who speak over the loudspeakers.</summary>
public sealed class PASystem : Component
{
    List<PAPersonality> paPersonalities = [];

    /// <summary>None in a level without loudspeakers.</summary>
    public static PASystem? Instance { get; private set; }

    protected override void OnCreate() => (Instance, paPersonalities) = (this, AllBelow<PAPersonality>(inactive: true));

    /// <summary>Shows his portrait and no other. None for a speaker whom nobody knows.</summary>
    public PAPersonality? SetPersonalityTo(string speakerID)
    {
        foreach (var one in paPersonalities)
            one.ShowPortrait(one.speakerID == speakerID);
        return paPersonalities.FindLast(one => one.speakerID == speakerID);
    }
}

/// <summary>One voice of the loudspeakers.</summary>
public sealed class PAPersonality : Component
{
    /// <summary>The name that his lines have as their actor; the word "Actor" must not be in it.</summary>
    public string speakerID = "Their name here";

    /// <summary>His portrait, if not the picture beside this.</summary>
    public Picture? allocatedImage;

    /// <summary>Heard in place of the usual ones as the panel comes and goes.</summary>
    public AudioLibrary? jingleIn, jingleOut;

    public void ShowPortrait(bool shown)
    {
        if ((allocatedImage.OrNone() ?? Get<Picture>()).OrNone() is not { } portrait)
            return;
        portrait.Object.SetActive(shown);
        portrait.enabled = shown;
    }
}
