/// <summary>Sounds for one occasion, and the order in which they take turns.</summary>
public sealed class AudioLibrary : Component, IChecked
{
    public enum LibraryType { InOrder, Shuffle, Randomize }
    public enum PlayDelay { Immediate, SelectedDelayed, SelectedConstant, OnScreenVisible }
    public enum LoopType { No, Yes }
    public enum MusicSFX { SFX, Music }

    const string Nameless = "CHANGE ME!!!!";

    /// <summary>The name by which the library is stopped, and which tells one piece of music from another.</summary>
    public string name = Nameless;

    /// <summary>The clips that the library plays.</summary>
    public List<AudioClip> clips = [];

    /// <summary>How loud the clips are, from 0 to 1.</summary>
    public float volume = 1;

    /// <summary>The clips' speed and height at once: 2 is an octave up and half as long.</summary>
    public float pitch = 1;

    /// <summary>How a sound grows softer with distance; a copied source keeps its own way.</summary>
    public RollOff rolloffMode;

    /// <summary>The distance up to which a sound is at full volume, and that at which it has fallen off.</summary>
    public float minDistance = 3, maxDistance = 10;

    /// <summary>The sound is heard from its place.</summary>
    public bool is3D = true;

    /// <summary>The sound is heard alike from places that the player can't see.</summary>
    public bool ignoreFOW;

    /// <summary>The sound begins and goes on while the game is paused.</summary>
    public bool playDuringPause;

    /// <summary>The order in which the clips take turns.</summary>
    public LibraryType libraryType;

    /// <summary>When a unit's chatter is heard at all.</summary>
    public PlayDelay playDelay;

    /// <summary>Whether the sound goes on until whoever began it ends it.</summary>
    public LoopType loopSound;

    /// <summary>Whether it is music: that is played by the music manager, and keeps its tempo when the game is hurried.</summary>
    public MusicSFX musicSFX;

    /// <summary>Each sound comes from a copy of it; from a plain source, unless set.</summary>
    public AudioSource? premadeSource;

    int clipToPlay;
    bool hasShuffled;

    public bool IsMusic => musicSFX == MusicSFX.Music;

    // Long pieces are made only where they may be heard.
    protected override void OnCreate() => clips.ForEach(Sound.Prepare);

    public void PlayClipDirect() => PlayClip(Vector3.Zero);

    public void PlayClipAtObject(SceneObject? thing)
    {
        if (thing.Alive())
            PlayClip(thing.Transform.Position);
    }

    public void ResetLib() => clipToPlay = 0;
    public void ShuffleClips() => Whim.Shuffle(clips);

    /// <summary>Plays the next clip on a source of its own, which goes when it has ended. None for an empty library.</summary>
    /// <param name="source">That source is a copy of this one.</param>
    public AudioSource? PlayClip(Vector3 position, AudioSource? source = null)
    {
        if (libraryType == LibraryType.Shuffle && !hasShuffled)
        {
            hasShuffled = true;
            ShuffleClips();
        }
        var playing = clipToPlay < clips.Count ? Play(clips[clipToPlay], position, source.OrNone() ?? premadeSource) : null;
        if (playing.Alive() && Time.Scale != 1 && !IsMusic)
            playing.Object.Add<PitchTimeController>();
        Advance();
        return playing;
    }

    AudioSource Play(AudioClip? clip, Vector3 position, AudioSource? pattern)
    {
        var source = pattern.Alive() ? pattern.Object.Copy().Get<AudioSource>()! : NewSource(clip);
        var keeper = SFXAudioManager.Instance.OrNone();
        keeper.OrNone()?.Adopt(source);
        source.Transform.Position = position;
        source.Stop();
        (source.Clip, source.Volume, source.Pitch, source.Loop) = (clip, volume, pitch, loopSound == LoopType.Yes);
        (source.InSpace, source.MinDistance, source.MaxDistance) = (is3D, minDistance, maxDistance);
        source.IgnoresPause |= playDuringPause;
        if (clip is null)
        {
            Log.Warning($"MISSING AUDIO for {Name}");
            return source;
        }
        keeper.OrNone()?.AddNewSFX(this, source);
        if (Time.Scale != 0 || playDuringPause)
            source.Play();
        if (source.Loop)
            return source;
        if (keeper.Alive())
            keeper.ScheduleSFXRemoval(name, source);
        else
            source.Object.DestroyAfter(source.Duration + SFXAudioManager.SecondsToRingOut);
        return source;
    }

    AudioSource NewSource(AudioClip? clip)
    {
        var source = new SceneObject(clip is null ? "New Sound" : $"New Sound ({clip.Name})").Add<AudioSource>();
        source.RollOff = rolloffMode;
        return source;
    }

    void Advance()
    {
        if (libraryType == LibraryType.Randomize)
            clipToPlay = Whim.Below(clips.Count);
        else if (++clipToPlay >= clips.Count)
        {
            clipToPlay = 0;
            if (libraryType == LibraryType.Shuffle)
                ShuffleClips();
        }
    }

    public void Check(Mistakes mistakes)
    {
        if (IsMusic && name == Nameless)
            mistakes.Add(nameof(name), "pieces of music are told apart by their names: give it one.");
    }
}
