using static TileVisibilityState;

/// <summary>An emitter that stands on a tile, and takes a set time to follow each change of the fog.</summary>
public sealed class AudioPlayer : SoundEmitter
{
    /// <summary>What it plays.</summary>
    public AudioLibrary? library;

    /// <summary>The emitter begins when the battle does, fresh or saved.</summary>
    public bool playOnGameStart;

    /// <summary>The clip runs round; so must its library's, or the source is cleared away after one round.</summary>
    public bool loop;

    /// <summary>The time between two clips is drawn, and not the fixed one.</summary>
    public bool randomWaitTime;

    /// <summary>The fixed time between two clips, in seconds.</summary>
    public float waitTime;

    /// <summary>The emitter is heard from where the player has never been.</summary>
    public bool ignoreBlackout;

    /// <summary>Fog makes the sound dull as well as soft.</summary>
    public bool useLowPass = true;

    /// <summary>How dull fog makes the sound: what lies above so many Hz is lost.</summary>
    public float lowPassCutOff = 5000;

    /// <summary>The volume moves to what the fog asks, and doesn't jump there.</summary>
    public bool smoothVolumeTransition = true;

    /// <summary>Real seconds before the volume begins to move, and game seconds that it takes.</summary>
    public float transitionDelay, transitionTime = 2;

    readonly Listening listening = new();
    GridObject? gridObject;
    LowPassFilter? lowPass;
    TileVisibilityState lastKnownState = Blackout;
    float desiredVolume, markedVolDiff;
    double markedChangeTime;

    TileVisibilityState? Fog => AudioExtensions.Fog(gridObject.OrNone()?.tile);

    protected override void OnCreate()
    {
        base.OnCreate();
        gridObject = Get<GridObject>();
        if (playOnAwake)
            PlaySource();
        if (playOnGameStart)
            listening.GameStart(PlaySource);
    }

    protected override void OnDestroy() => listening.End();
    protected override float ChooseWait() => randomWaitTime ? base.ChooseWait() : waitTime;

    public override void PlaySource()
    {
        if (Begin(library).OrNone() is not { } source)
            return;
        source.Loop = loop;
        lowPass = useLowPass ? source.Muffler() : null;
        lowPass.OrNone()?.CutOff = lowPassCutOff;
        AimAt(Visible);
        Heed(Fog ?? Blackout);
        source.Volume = desiredVolume;
    }

    protected override void OnStep()
    {
        if (library.Alive() && audSource.OrNone() is { } source)
            FollowFog(source);
        PlayOnAfterGap();
    }

    void FollowFog(AudioSource source)
    {
        var fog = Fog;
        if (fog is null && !ignoreBlackout)
            source.Volume = 0;
        var state = Heed(fog ?? Blackout);
        if (state != lastKnownState)
            (lastKnownState, markedChangeTime, markedVolDiff) = (state, Time.RealNow, MathF.Abs(source.Volume - desiredVolume));
        if (!smoothVolumeTransition || transitionTime <= 0)
            source.Volume = desiredVolume;
        else if (Time.RealNow - markedChangeTime > transitionDelay)
            source.Volume = Maths.MoveToward(source.Volume, desiredVolume, markedVolDiff * Time.Step / transitionTime);
    }

    /// <summary>Fog that it ignores leaves its aim as it was, and counts as none that is known.</summary>
    TileVisibilityState Heed(TileVisibilityState fog)
    {
        if (fog == Purge || fog == Shroud && ignoreShroud || fog == Blackout && ignoreBlackout)
            return Blackout;
        AimAt(fog);
        return fog;
    }

    void AimAt(TileVisibilityState fog)
    {
        desiredVolume = library!.volume * fog.ShareOfSound();
        lowPass.OrNone()?.enabled = fog == Shroud;
    }
}
