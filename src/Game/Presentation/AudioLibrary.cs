/// <summary>Sounds for one occasion, and the order in which they take turns.</summary>
public sealed class AudioLibrary : Component
{
    public enum LibraryType { InOrder, Shuffle, Randomize }

    /// <summary>When a unit's chatter is heard at all.</summary>
    public enum PlayDelay { Immediate, SelectedDelayed, SelectedConstant, OnScreenVisible }

    public string name = "";
    public List<AudioClip> clips = [];
    public float volume = 1;
    public float pitch = 1;

    /// <summary>Up to here it is at full volume; from the next on it is silent.</summary>
    public float minDistance = 3;
    public float maxDistance = 10;

    /// <summary>Heard from its place.</summary>
    public bool is3D = true;

    /// <summary>Heard alike from places that the player can't see.</summary>
    public bool ignoreFOW;
    public LibraryType libraryType;
    public PlayDelay playDelay;
    public bool loopSound;

    /// <summary>Plays the next clip, on a new source when none is given. None for an empty library.</summary>
    public AudioSource? PlayClip(Vector3 _position, AudioSource? _source = null) => null;
}
