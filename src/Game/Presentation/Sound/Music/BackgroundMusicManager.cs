/// <summary>Plays one piece of music at a time, and knows which come next. Fades take game time, and none cancels another.</summary>
public sealed class BackgroundMusicManager : GameBehaviour
{
    const float changeOverSeconds = 1, openingSeconds = 5;

    [GameSave] AudioLibrary? currentAudLib;
    [GameSave] List<AudioLibrary> musicQueue = [];
    int changeOvers;
    bool hasEnded;

    /// <summary>None outside a battle.</summary>
    public static BackgroundMusicManager? Instance { get; private set; }

    public AudioLibrary? CurrentSong => currentAudLib.OrNone();
    public string CurrentSongNameRef => CurrentSong.OrNone()?.name ?? "";
    public AudioSource? CurrentMusicAudSource { get; private set; }
    public LevelAudio? CurrentLevelAudio { get; set; }
    public AudioLibrary? NextInQueue => musicQueue.Count > 0 ? musicQueue[0] : null;
    public bool IsPlaying => currentAudLib.Alive() && CurrentMusicAudSource.OrNone() is { Playing: true };

    protected override void OnCreate()
    {
        base.OnCreate();
        Sound.Paused = false;
        Instance = this;
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        // A save brings the piece, and nothing that plays it.
        if (!currentAudLib.Alive() || CurrentMusicAudSource.Alive())
            return;
        if (musicQueue.Count > 0)
            PlayNextInQueue(0.5f, 0);
        else
            StartBGM(currentAudLib);
    }

    public void StartBGM(AudioLibrary? music) => StartBGM(music, openingSeconds, 0);

    /// <summary>
    /// Starts a piece: time and volume shape a start out of silence. A piece that plays gives way in a change-over, or at once.
    /// </summary>
    public void StartBGM(AudioLibrary? music, float fadeTime, float startVolume)
    {
        if (currentAudLib.Alive() && fadeTime > 0)
            Run(ChangeOver(music));
        else if (music.Alive())
        {
            StopBGM(true);
            FadeBGMIn(music, fadeTime, startVolume);
        }
    }

    /// <summary>
    /// Changes to another piece and forgets the queue. The old one takes a second to go, and the new one a second to come.
    /// </summary>
    public void ChangeBGM(AudioLibrary? music)
    {
        if (!music.Alive())
            return;
        musicQueue.Clear();
        Run(ChangeOver(music));
    }

    /// <summary>Brings a new piece in where the old one is, while that goes.</summary>
    public void Crossfade(AudioLibrary? music, float time)
    {
        if (!music.Alive())
            return;
        var old = CurrentMusicAudSource.OrNone();
        FadeBGMIn(music, time, 0);
        if (!old.Alive())
            return;
        CurrentMusicAudSource.OrNone()?.JoinIn(old);
        Run(FadeAway(old, time));
    }

    /// <summary>Fades a piece in. What plays is not stopped for it.</summary>
    public void FadeBGMIn(AudioLibrary? music, float time, float startVolume)
    {
        if (!music.Alive() || hasEnded)
            return;
        (currentAudLib, CurrentMusicAudSource) = (music, music.PlayClip(Transform.Position));
        CurrentMusicAudSource.OrNone()?.Object.SetParent(Object);
        Run(FadeIn(time, startVolume));
    }

    public void FadeOutBGM(bool stop) => Run(FadeAndStop(stop));

    /// <summary>Fades the piece out. It stays the current one, unheard.</summary>
    public void FadeOutBGM(float fadeTime) => Run(CurrentMusicAudSource.FadeOut(fadeTime));

    /// <summary>
    /// Ends the music of a battle that is over: what plays dies away, and no guard who still shoots brings the alarm back.
    /// </summary>
    public void End()
    {
        hasEnded = true;
        if (CurrentMusicAudSource.OrNone() is { } source)
            Run(FadeAway(source, changeOverSeconds));
        (CurrentMusicAudSource, currentAudLib) = (null, null);
    }

    public void StopBGM(bool destroySource)
    {
        if (CurrentMusicAudSource.OrNone() is not { } source)
            return;
        source.Stop();
        if (destroySource)
            source.Object.Destroy();
        (CurrentMusicAudSource, currentAudLib) = (null, null);
    }

    public void AddMusicToQueue(AudioLibrary? music) => Queue(musicQueue.Count, music);
    public void JumpToFrontOfQueue(AudioLibrary? music) => Queue(0, music);

    public void MoveQueueUp()
    {
        if (musicQueue.Count > 0)
            musicQueue.RemoveAt(0);
    }

    public void PlayNextInQueue(float fadeTime, float startVolume)
    {
        if (musicQueue.Count == 0)
        {
            Log.Error("No audio library found in music queue");
            return;
        }
        StartBGM(NextInQueue, fadeTime, startVolume);
        MoveQueueUp();
    }

    /// <summary>Goes on to the next piece. One that ends while it is being faded out has its successor already.</summary>
    public void OnPieceEnded()
    {
        if (changeOvers == 0)
            PlayNextInQueue(0, 1);
    }

    void Queue(int place, AudioLibrary? music)
    {
        if (music.Alive())
            musicQueue.Insert(place, music);
    }

    IEnumerator ChangeOver(AudioLibrary? music)
    {
        changeOvers++;
        // Named from the start: a battle that is saved meanwhile goes on with the new piece.
        currentAudLib = music.OrNone() ?? currentAudLib;
        yield return FadeAndStop(stop: true);
        changeOvers--;
        FadeBGMIn(music, changeOverSeconds, 0);
    }

    IEnumerator FadeAndStop(bool stop)
    {
        yield return CurrentMusicAudSource.FadeOut(changeOverSeconds);
        if (stop)
            StopBGM(true);
    }

    static IEnumerator FadeAway(AudioSource source, float seconds)
    {
        yield return source.FadeOut(seconds);
        source.OrNone()?.Object.Destroy();
    }

    // It ends with its own piece: else a slow opening would hold down the piece that has taken over.
    IEnumerator FadeIn(float seconds, float from)
    {
        if (currentAudLib.OrNone() is not { } music || CurrentMusicAudSource.OrNone() is not { } source)
            yield break;
        if (InitialisationManager.IsLoadingActive)
        {
            // The menus' piece still plays there, and this one stands at its beginning.
            source.Volume = source.Pitch = 0;
            yield return Wait.Until(static () => !InitialisationManager.IsLoadingActive);
            if (CurrentMusicAudSource != source)
                yield break;
            source.Pitch = music.pitch;
        }
        for (var time = 0f; time < seconds; time += Time.Step)
        {
            source.Volume = float.Lerp(from, music.volume, time / seconds);
            yield return null;
            if (CurrentMusicAudSource != source)
                yield break;
        }
        source.Volume = music.volume;
        CurrentLevelAudio.OrNone()?.backgroundMusicLibrary = music;
    }
}
