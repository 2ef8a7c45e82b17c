/// <summary>An emitter that follows the fog at an even pace, and can sink into the background once the player knows it.</summary>
public sealed class EnvironmentAudio : SoundEmitter
{
    public enum State { BlackOut, Shroud, Visible, Destroyed }

    const float volumePerSecond = 0.3f, leastFadeRatio = 0.25f;

    /// <summary>The fog around the emitter; once Destroyed, it is silent for good.</summary>
    public State state;

    /// <summary>What the emitter plays.</summary>
    public AudioLibrary? audioLib;

    /// <summary>The fog on this object's cell counts; without one it is always heard.</summary>
    public SceneObject? parentObject;

    /// <summary>
    /// Some time after the sound was first heard in view, it sinks to a quarter. Emitters of one name sink together.
    /// </summary>
    public bool fadeSound;

    /// <summary>Real seconds before the sound begins to sink, and that it takes.</summary>
    public float timeBeforeFading = 10, fadingTime = 10;

    readonly Listening listening = new();
    Tile? objTile;
    LowPassFilter? lowPass;
    Timer? heardFor;
    bool initialized;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (InitialisationManager.initialising && InitialisationManager.Instance.OrNone() is { } start)
            listening.Add(start.onEnviroInitialise, Initialise);
        else
            Initialise();
    }

    protected override void OnDestroy() => listening.End();

    void Initialise()
    {
        initialized = true;
        objTile = parentObject.OrNone()?.Get<GridObject>().OrNone()?.tile;
        state = State.BlackOut;
        if (playOnAwake)
            PlaySource();
    }

    public override void PlaySource()
    {
        if (state != State.Destroyed && Begin(audioLib).Alive())
            lowPass = null;
    }

    protected override void OnStep()
    {
        if (initialized)
        {
            CheckVision();
            if (audioLib.Alive() && audSource.OrNone() is { } source)
                ControlVolume(source, audioLib.volume * FadeRatio);
        }
        if (state != State.Destroyed)
            PlayOnAfterGap();
    }

    void CheckVision()
    {
        if (state != State.Destroyed && (AudioExtensions.Fog(objTile) ?? TileVisibilityState.Visible) is var fog
            && fog != TileVisibilityState.Purge)
            state = (State)fog;
    }

    void ControlVolume(AudioSource source, float fullVolume)
    {
        if (state == State.Destroyed)
        {
            source.Volume = 0;
            source.Stop();
            return;
        }
        if (state == State.Shroud && ignoreShroud)
            return;
        if (state == State.Visible && fadeSound && source.Playing)
            heardFor ??= SharedTimer();
        if (state == State.Shroud && !lowPass.Alive())
            lowPass = source.Muffler();
        lowPass.OrNone()?.enabled = state == State.Shroud;
        var wanted = fullVolume * ((TileVisibilityState)state).ShareOfSound();
        source.Volume = Maths.MoveToward(source.Volume, wanted, volumePerSecond * Time.Step);
    }

    float FadeRatio => heardFor?.TimeElapsed - timeBeforeFading is { } late and > 0
        ? float.Lerp(1, leastFadeRatio, MathF.Min(late / fadingTime, 1))
        : 1;

    Timer SharedTimer()
    {
        var name = $"{Name} Timer";
        if (Timer.GetTimer(name) is null)
            Timer.StartTimer(name);
        return Timer.GetTimer(name)!;
    }
}
