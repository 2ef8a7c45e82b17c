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
    public void ChangeMusic(AudioLibrary? music)
    {
        if (!IsCurrent(music))
            ForceMusicChange(music);
    }

    public void ForceMusicChange(AudioLibrary? music) => Player.OrNone()?.ChangeBGM(music);
    public void FadeOutMusic(bool stop) => Player.OrNone()?.FadeOutBGM(stop);
    public void FadeOutMusicOverTime(float time) => Player.OrNone()?.FadeOutBGM(time);
    public void FadeInMusic() => Player.OrNone()?.FadeBGMIn(Player!.CurrentSong, 1, 0);

    /// <summary>Goes over to another version of the piece, at the same bar. A piece that is heard needs no fading into itself.</summary>
    public void CrossFadeAtTime(AudioLibrary? music)
    {
        if (!IsCurrent(music) || Player!.CurrentMusicAudSource.OrNone() is not { Volume: > 0 })
            Player.OrNone()?.Crossfade(music, crossFadeSeconds);
    }

    public void AddToQueue(AudioLibrary? music) => Player.OrNone()?.AddMusicToQueue(music);
    public void PlayNextInQueue(float fadeTime) => Player.OrNone()?.PlayNextInQueue(fadeTime, 0);

    static bool IsCurrent(AudioLibrary? music) =>
        music.Alive() && Player.OrNone()?.CurrentSong.OrNone()?.name == music.name;

    public void AddAmbience(AudioLibrary? ambience)
    {
        if (ambience.Alive() && !ambiences.Contains(ambience))
            ambiences.Add(ambience);
    }

    /// <summary>Takes a loop from the list; its sound goes on.</summary>
    public void RemoveAmbience(AudioLibrary ambience) => ambiences.Remove(ambience);

    /// <summary>Begins a loop, once in a level: not again after it was stopped.</summary>
    public void PlayAmbience(AudioLibrary? ambience)
    {
        AddAmbience(ambience);
        if (ambience.Alive() && !ambientSources.ContainsKey(ambience))
            (ambientSources[ambience] = ambience.PlayClip(Vector3.Zero)).OrNone()?.Object.SetParent(Object);
    }

    public void StopAmbience(AudioLibrary ambience)
    {
        if (ambiences.Remove(ambience))
            SFXAudioManager.Instance.OrNone()?.StopSFX(ambience.name);
    }
}
