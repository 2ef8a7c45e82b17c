public enum MovieLoop { NoLoop, LoopCurrent, LoopLast, LoopAll }

/// <summary>Shows a cutscene's movies with their sound, on the <see cref="MoviePlayer"/> beside it.</summary>
public sealed class VideoPlayer : Component
{
    const float mixSeconds = 0.5f;

    /// <summary>The play list; without one, what the movie player holds.</summary>
    public List<Movie> movieMaterialsList = [];

    /// <summary>The sound of each movie; without any, what the cutscene's audio holds.</summary>
    public List<AudioLibrary> audioList = [];

    /// <summary>Where <see cref="NextMovie"/> leads.</summary>
    public MovieLoop movieLoopParam;

    /// <summary>Plays the sound, if not the one beside this.</summary>
    public CutsceneAudio? cutsceneAudio;

    MoviePlayer screen = null!;
    Routine? watching;
    bool wasSynchronised;

    public int currentIndex { get; private set; }
    public bool moviePlaying { get; private set; }
    public bool skippingMovie { get; set; }

    protected override void OnCreate()
    {
        (screen, cutsceneAudio) = (Get<MoviePlayer>()!, cutsceneAudio.OrNone() ?? Get<CutsceneAudio>());
        if (movieMaterialsList.Count == 0 && screen.movie is { } own)
            movieMaterialsList.Add(own);
        GetMovie(0);
        GetAudio(0);
        TimeManager.Instance.OrNone()?.onPause.Add(PauseMovie);
        TimeManager.Instance.OrNone()?.onResume.Add(ResumeMovie);
    }

    /// <summary>Ends the movie for the battle too: its routine ends here, and the battle would stay without a camera.</summary>
    protected override void OnDisable() => EndMovie();

    public void SkipMovie() => skippingMovie = true;
    public void PauseMovie() => screen.IsPaused = true;
    public void ResumeMovie() => screen.IsPaused = false;
    public void SetGameCamerasEnabled(bool on) => CameraManager.Instance.OrNone()?.SetGameCamerasEnabled(on);

    public void GetMovie(int position)
    {
        if (movieMaterialsList.GetSafe(position) is { } movie)
            (currentIndex, screen.movie) = (position, movie);
    }

    public void GetAudio(int position)
    {
        if (audioList.GetSafe(position).OrNone() is { } sound)
            cutsceneAudio.OrNone()?.audLib = sound;
    }

    public void PlayMovie()
    {
        GetMovie(currentIndex);
        GetAudio(currentIndex);
        if (cutsceneAudio.Alive() && cutsceneAudio.audLib.OrNone() is { } sound
            && BackgroundMusicManager.Instance.OrNone()?.CurrentSong.OrNone()?.name != sound.name)
            cutsceneAudio.Play();
        SFXAudioManager.Instance.OrNone()?.VideoCutsceneTransition(mixSeconds);
        if (!moviePlaying)
            wasSynchronised = Screen.IsSynchronised;
        (skippingMovie, moviePlaying, Screen.IsSynchronised) = (false, true, false);
        SetGameCamerasEnabled(false);
        screen.Play();
        watching?.Stop();
        watching = Run(Watch());
    }

    public void NextMovie()
    {
        var next = movieLoopParam switch
        {
            MovieLoop.LoopCurrent => currentIndex,
            MovieLoop.LoopLast => Math.Min(currentIndex + 1, movieMaterialsList.Count - 1),
            MovieLoop.LoopAll when currentIndex + 1 >= movieMaterialsList.Count => 0,
            _ => currentIndex + 1,
        };
        if ((currentIndex = next) < movieMaterialsList.Count)
            PlayMovie();
        else
            EndMovie();
    }

    public void EndMovie()
    {
        if (!moviePlaying)
            return;
        (moviePlaying, Screen.IsSynchronised) = (false, wasSynchronised);
        screen.Stop();
        SetGameCamerasEnabled(true);
        // Who skips a cutscene brings the mix back himself.
        if (!skippingMovie)
            SFXAudioManager.Instance.OrNone()?.GameStartTransition(mixSeconds);
        if (cutsceneAudio.Alive())
            cutsceneAudio.Run(cutsceneAudio.FadeAndStop());
    }

    IEnumerator Watch()
    {
        yield return Wait.Until(() => skippingMovie || !screen.IsPlaying);
        EndMovie();
    }
}

/// <summary>Says where the scene's movies are shown.</summary>
public sealed class MyVideoPlayer : Component
{
    static MyVideoPlayer? instance;

    /// <summary>The first that was made.</summary>
    public static MyVideoPlayer? Instance => instance;

    public MoviePlayer? videoPlayer => Get<MoviePlayer>();

    protected override void OnCreate() => TheOne.FirstWinsOthersRest(ref instance, this);
}
