/// <summary>The sound of a cutscene or a movie.</summary>
public sealed class CutsceneAudio : Component
{
    const float restAfterSound = 1;

    /// <summary>The sound that is played.</summary>
    public AudioLibrary? audLib;

    /// <summary>The sound plays as soon as its object is made.</summary>
    public bool playOnAwake = true;

    /// <summary>Its object is switched off soon after the sound has ended.</summary>
    public bool disableOnCompletion = true;

    /// <summary>Seconds in which the sound dies away; 0 cuts it off.</summary>
    public float fadeOutTime;

    public AudioSource? audiosource { get; private set; }

    protected override void OnCreate()
    {
        if (playOnAwake)
            Play();
    }

    public void Play()
    {
        if (!audLib.Alive())
            return;
        if ((audiosource = Begin(audLib)).OrNone() is not { } source)
            return;
        source.Object.SetParent(Object);
        if (disableOnCompletion && !source.Loop)
            Run(RestAfter(source));
    }

    public void StopImmediately() => audiosource.OrNone()?.Stop();

    public IEnumerator FadeAndStop()
    {
        var source = audiosource;
        yield return source.FadeOut(fadeOutTime);
        source.OrNone()?.Stop();
    }

    /// <summary>Outside a battle nobody manages the music, and it plays like any sound.</summary>
    AudioSource? Begin(AudioLibrary library)
    {
        if (!library.IsMusic || BackgroundMusicManager.Instance.OrNone() is not { } player)
        {
            StopImmediately();
            return library.PlayClip(Transform.Position);
        }
        player.StartBGM(library);
        return player.CurrentMusicAudSource;
    }

    IEnumerator RestAfter(AudioSource source)
    {
        yield return Wait.Until(() => source.OrNone() is not { Playing: true });
        yield return Wait.Seconds(restAfterSound);
        if (audiosource == source)
            Object.SetActive(false);
    }
}
