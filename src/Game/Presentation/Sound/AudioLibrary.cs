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

    int clipToPlay;

    /// <summary>Plays the next clip on a source of its own, which goes when it has ended. None for an empty library.</summary>
    /// <param name="_source">That source is a copy of this one.</param>
    public AudioSource? PlayClip(Vector3 _position, AudioSource? _source = null)
    {
        if (NextClip() is not { } clip)
            return null;
        var source = _source.Alive()
            ? _source.Object.Copy().Get<AudioSource>()!
            : new SceneObject($"New Sound ({clip.Name})").Add<AudioSource>();
        source.Transform.Position = _position;
        (source.Clip, source.Volume, source.Pitch, source.Loop) = (clip, volume, pitch, loopSound);
        (source.InSpace, source.MinDistance, source.MaxDistance) = (is3D, minDistance, maxDistance);
        source.Play();
        SFXAudioManager.Instance.OrNone()?.AddNewSFX(this, source);
        if (!loopSound)
            source.Run(RemoveWhenOver(source));
        return source;
    }

    AudioClip? NextClip()
    {
        if (libraryType == LibraryType.Randomize)
            return clips.Rand();
        if (clipToPlay >= clips.Count)
            clipToPlay = 0;
        if (clipToPlay == 0 && libraryType == LibraryType.Shuffle)
            clips.Shuffle();
        return clips.GetSafe(clipToPlay++);
    }

    // Not after so many seconds: a sound takes its own time, however fast the battle runs.
    static IEnumerator RemoveWhenOver(AudioSource source)
    {
        while (source.Playing)
            yield return null;
        source.Object.Destroy();
    }
}
