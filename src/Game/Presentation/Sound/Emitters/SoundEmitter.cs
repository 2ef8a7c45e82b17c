using Tarnwick.Saving;

/// <summary>Something in a level that hums, drips or rattles, as loud as the fog around it allows.</summary>
public abstract class SoundEmitter : GameBehaviour
{
    /// <summary>The emitter begins by itself.</summary>
    public bool playOnAwake;

    /// <summary>When a clip has gone, the next one follows after a while.</summary>
    public bool playThroughLibrary;

    /// <summary>The shortest and the longest time between two clips, in seconds.</summary>
    public float minWaitTime, maxWaitTime = 1;

    /// <summary>The emitter is heard as well from where the player has only been.</summary>
    public bool ignoreShroud;

    /// <summary>The emitter was started, and starts again after a load.</summary>
    [GameSave] public bool isPlaying;

    float timeSinceClipEnd, timeToWait;

    /// <summary>The source of its latest clip.</summary>
    public AudioSource? audSource { get; private set; }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (isPlaying && audSource.OrNone() is not { Playing: true })
            PlaySource();
    }

    public abstract void PlaySource();

    public void StopSource()
    {
        if (!audSource.Alive())
            return;
        isPlaying = false;
        audSource.Stop();
    }

    /// <summary>
    /// Begins to play a library. None when there is nothing to play, or when that loop is running: it would be heard twice for
    /// good.
    /// </summary>
    protected AudioSource? Begin(AudioLibrary? library)
    {
        if (!library.Alive())
            return null;
        if (audSource.OrNone() is { Loop: true } loop)
        {
            if (!loop.Playing)
                loop.Object.Destroy();
            else if (library.clips.Contains(loop.Clip!))
                return null;
        }
        audSource = library.PlayClip(Transform.Position);
        audSource.OrNone()?.Object.SetParent(Object);
        // A load begins no single sound anew.
        isPlaying = playThroughLibrary || audSource.OrNone() is { Loop: true };
        return audSource;
    }

    protected virtual float ChooseWait() => Whim.Between(minWaitTime, maxWaitTime);

    protected void PlayOnAfterGap()
    {
        if (!playThroughLibrary || audSource.Alive())
            return;
        if (timeSinceClipEnd == 0)
            timeToWait = ChooseWait();
        if ((timeSinceClipEnd += Time.Step) <= timeToWait)
            return;
        PlaySource();
        timeSinceClipEnd = 0;
    }
}
