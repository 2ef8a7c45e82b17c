/// <summary>A level's music and the sounds of its air, and what its scripting can do with them.</summary>
public sealed class LevelAudio : GameBehaviour
{
    const float crossFadeSeconds = 1;

    /// <summary>The piece with which the level begins; in play, the last that has faded in.</summary>
    public AudioLibrary? backgroundMusicLibrary;

    /// <summary>Loops that begin with a fresh level. A saved one has none: what must last belongs on an emitter.</summary>
    public List<AudioLibrary> ambiences = [];

    /// <summary>The mix returns to its usual mood when the loops begin.</summary>
    public bool doMixerTransition;

    /// <summary>Music and loops begin by themselves.</summary>
    public bool playDefaultOnStart = true;

    readonly Dictionary<AudioLibrary, AudioSource?> ambientSources = [];

    static BackgroundMusicManager? Player => BackgroundMusicManager.Instance;

    protected override void OnCreate()
    {
        base.OnCreate();
        // What the level begins with is made before its other pieces.
        backgroundMusicLibrary.OrNone()?.clips.ForEach(Sound.Prepare);
    }

    public override async Task OnPostLoadFirst()
    {
        await base.OnPostLoadFirst();
        if (playDefaultOnStart)
            PlayDefaultAudio();
    }

    public void PlayDefaultAudio()
    {
        Sound.Paused = false;
        if (Player.OrNone() is { } player)
        {
            player.CurrentLevelAudio = this;
            if (backgroundMusicLibrary.Alive() && player.IsPlaying)
                player.AddMusicToQueue(backgroundMusicLibrary);
            else if (backgroundMusicLibrary.Alive())
                player.StartBGM(backgroundMusicLibrary);
        }
        ambiences.ForEach(PlayAmbience);
        if (doMixerTransition)
            SFXAudioManager.Instance.OrNone()?.GameStartTransition(1);
    }

    /// <summary>Changes the level's music. A piece of the same name plays on undisturbed.</summary>
    public void ChangeMusic(AudioLibrary? _music)
    {
        if (!IsCurrent(_music))
            ForceMusicChange(_music);
    }

    public void ForceMusicChange(AudioLibrary? _music) => Player.OrNone()?.ChangeBGM(_music);
    public void FadeOutMusic(bool _stop) => Player.OrNone()?.FadeOutBGM(_stop);
    public void FadeOutMusicOverTime(float _time) => Player.OrNone()?.FadeOutBGM(_time);
    public void FadeInMusic() => Player.OrNone()?.FadeBGMIn(Player!.CurrentSong, 1, 0);

    /// <summary>Goes over to another version of the piece, at the same bar. A piece that is heard needs no fading into itself.</summary>
    public void CrossFadeAtTime(AudioLibrary? _music)
    {
        if (!IsCurrent(_music) || Player!.CurrentMusicAudSource.OrNone() is not { Volume: > 0 })
            Player.OrNone()?.Crossfade(_music, crossFadeSeconds);
    }

    public void AddToQueue(AudioLibrary? _music) => Player.OrNone()?.AddMusicToQueue(_music);
    public void PlayNextInQueue(float _fadeTime) => Player.OrNone()?.PlayNextInQueue(_fadeTime, 0);

    static bool IsCurrent(AudioLibrary? music) =>
        music.Alive() && Player.OrNone()?.CurrentSong.OrNone()?.name == music.name;

    public void AddAmbience(AudioLibrary? _ambience)
    {
        if (_ambience.Alive() && !ambiences.Contains(_ambience))
            ambiences.Add(_ambience);
    }

    /// <summary>Takes a loop from the list; its sound goes on.</summary>
    public void RemoveAmbience(AudioLibrary _ambience) => ambiences.Remove(_ambience);

    /// <summary>Begins a loop, once in a level: not again after it was stopped.</summary>
    public void PlayAmbience(AudioLibrary? _ambience)
    {
        AddAmbience(_ambience);
        if (_ambience.Alive() && !ambientSources.ContainsKey(_ambience))
            (ambientSources[_ambience] = _ambience.PlayClip(Vector3.Zero)).OrNone()?.Object.SetParent(Object);
    }

    public void StopAmbience(AudioLibrary _ambience)
    {
        if (ambiences.Remove(_ambience))
            SFXAudioManager.Instance.OrNone()?.StopSFX(_ambience.name);
    }
}
