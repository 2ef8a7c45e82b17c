/// <summary>What a level says about its music.</summary>
public sealed class LevelAudio : GameBehaviour
{
    /// <summary>A piece of the same name plays on undisturbed.</summary>
    public void ChangeMusic(AudioLibrary _music)
    {
        if (BackgroundMusicManager.Instance.OrNone() is { } player && player.CurrentSong.OrNone()?.name != _music.name)
            player.ChangeBGM(_music);
    }
}

/// <summary>Plays one piece of music at a time.</summary>
public sealed class BackgroundMusicManager : GameBehaviour
{
    const float changeOverSeconds = 1;

    [GameSave] AudioLibrary? currentAudLib;
    AudioSource? currentAudioSource;

    /// <summary>None where there is no music.</summary>
    public static BackgroundMusicManager? Instance { get; private set; }

    public AudioLibrary? CurrentSong => currentAudLib;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <summary>The old piece fades out, then the new one in.</summary>
    public void ChangeBGM(AudioLibrary _music)
    {
        StopRoutines();
        Run(ChangeOver(_music));
    }

    IEnumerator ChangeOver(AudioLibrary music)
    {
        if (currentAudioSource.OrNone() is { } old)
        {
            yield return Fade(old, old.Volume, 0);
            old.OrNone()?.Object.Destroy();
        }
        currentAudLib = music;
        if ((currentAudioSource = music.PlayClip(Transform.Position)).OrNone() is not { } source)
            yield break;
        source.Object.SetParent(Object);
        yield return Fade(source, 0, music.volume);
    }

    static IEnumerator Fade(AudioSource source, float from, float to)
    {
        for (var time = 0f; time < changeOverSeconds; time += Time.Step)
        {
            source.Volume = float.Lerp(from, to, time / changeOverSeconds);
            yield return null;
        }
        source.Volume = to;
    }
}
