namespace Engine;

/// <summary>Plays one sound at a time at its object's place. What is set while it plays is heard at once.</summary>
public sealed class AudioSource : Component
{
    /// <summary>The sound that it plays.</summary>
    public AudioClip? Clip;

    /// <summary>From 0 to 1.</summary>
    public float Volume = 1;

    /// <summary>Speed and height at once: 2 is an octave up and half as long.</summary>
    public float Pitch = 1;

    /// <summary>Begins anew at its end.</summary>
    public bool Loop;

    /// <summary>Heard from its place; else in both ears alike.</summary>
    public bool InSpace;

    /// <summary>How it grows softer between the two distances.</summary>
    public RollOff RollOff;

    /// <summary>The distance up to which it is at full volume.</summary>
    public float MinDistance = 1;

    /// <summary>The distance at which it has fallen off.</summary>
    public float MaxDistance = 500;

    /// <summary>Plays on while all sound is paused.</summary>
    public bool IgnoresPause;

    /// <summary>Starts whenever its object comes to life.</summary>
    public bool PlaysAtOnce = true;

    /// <summary>Real seconds between being played and being heard.</summary>
    public float Delay;

    /// <summary>Seconds that its clip takes at the present pitch.</summary>
    public float Duration => (float)(Clip?.Length ?? 0) / Math.Max(Pitch, 0.01f);

    internal Voice? Voice { get; private set; }

    public bool Playing => Voice is { Playing: true };

    /// <summary>Seconds into the clip.</summary>
    public double Position
    {
        get => Voice?.Position ?? 0;
        set
        {
            if (Voice is not null)
                Voice.Position = value;
        }
    }

    /// <summary>Plays the clip from its start.</summary>
    public void Play()
    {
        Stop();
        if (Clip is null || !IsActiveAndEnabled || Object.IsTemplate)
            return;
        Voice = Sound.Play(this, Clip);
        Voice.Delay = Delay;
        Follow();
    }

    /// <summary>Goes on from the very place where another source is: two versions of a piece then keep the same bar.</summary>
    public void JoinIn(AudioSource other)
    {
        if (other.Voice is not null)
            Voice?.JoinIn(other.Voice);
    }

    public void Stop() => Voice?.Stop();

    protected internal override void OnEnable()
    {
        if (PlaysAtOnce)
            Play();
    }

    protected internal override void OnDisable() => Stop();

    /// <summary>Hands on what was set since the last frame; false once there is nothing to follow.</summary>
    internal bool Follow()
    {
        if (Voice is not { Playing: true })
            return false;
        (Voice.Volume, Voice.Pitch, Voice.Loop, Voice.IgnoresPause) = (Volume, Pitch, Loop, IgnoresPause);
        (Voice.RollOff, Voice.MinDistance, Voice.MaxDistance) = (RollOff, MinDistance, MaxDistance);
        Voice.Place = InSpace ? Transform.Position : null;
        Voice.LowPass = Get<LowPassFilter>() is { enabled: true } filter ? filter.CutOff : Engine.Voice.Open;
        return true;
    }
}

/// <summary>Muffles the source on the same object, as if through a wall.</summary>
public sealed class LowPassFilter : Component
{
    /// <summary>Frequencies above this many Hz are taken away.</summary>
    public float CutOff = 5000;
}

/// <summary>The player's ears. Of several, those that came to life last hear.</summary>
public sealed class AudioListener : Component
{
    protected internal override void OnEnable() => Sound.Listeners.Add(this);
    protected internal override void OnDisable() => Sound.Listeners.Remove(this);
}
