namespace Engine;

/// <summary>In a line down to silence; or to half at each doubling of the distance, and never quite gone.</summary>
public enum RollOff { Linear, Logarithmic }

/// <summary>One sound being played. Its time runs by the game's real clock, whether a device plays it or not.</summary>
public sealed class Voice
{
    internal const float Open = 20_000;

    readonly Mixer mixer;
    double position;
    Playback? heard, leader;
    bool isNew = true;

    internal Voice(Mixer mixer, AudioClip clip) => (this.mixer, Clip) = (mixer, clip);

    public AudioClip Clip { get; }
    public float Volume { get; set; } = 1;

    /// <summary>Speed and height at once: 2 is an octave up and half as long. Never runs backwards.</summary>
    public float Pitch { get; set; } = 1;

    public bool Loop { get; set; }

    /// <summary>Seconds in which it comes and goes. What has to be heard at once has none.</summary>
    public float Fade { get; set; }

    /// <summary>Plays on while all else is paused.</summary>
    public bool IgnoresPause { get; set; }

    /// <summary>Where it sounds from; none is flat, in both ears alike.</summary>
    public Vector3? Place { get; set; }

    /// <summary>Real seconds that are left before it begins.</summary>
    public double Delay { get; set; }

    public RollOff RollOff { get; set; }

    /// <summary>The distance up to which it is at full volume.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>The distance at which it has fallen off.</summary>
    public float MaxDistance { get; set; } = 500;

    /// <summary>Frequencies above this many Hz are taken away.</summary>
    public float LowPass { get; set; } = Open;

    /// <summary>Called once, on the main thread, when it has ended or was stopped.</summary>
    public Action? Ended { get; set; }

    public bool Playing { get; private set; } = true;

    /// <summary>Seconds into the clip.</summary>
    public double Position
    {
        get => position;
        set
        {
            position = Math.Clamp(value, 0, Clip.Length);
            Release();
        }
    }

    /// <summary>Goes on from the place where another one is, to the sample.</summary>
    public void JoinIn(Voice other)
    {
        Position = other.Position;
        leader = other.heard;
    }

    public void Stop() => Playing = false;

    /// <summary>Whatever the game says, the device's thread gets a number that it can count with.</summary>
    float Speed => Pitch > 0 ? Math.Min(Pitch, 50) : 0;

    /// <summary>Music that is still being made begins when that is done, and not in its middle.</summary>
    bool Held => Delay > 0 || (mixer.Paused && !IgnoresPause)
        || (mixer.Audible && Clip.Group == MixGroup.Music && !Clip.Prepare().IsCompleted);

    internal void Advance(double seconds, double most)
    {
        if (isNew)
            (seconds, isNew) = (Math.Min(seconds, most), false);
        var wasHeld = Held;
        Delay -= seconds;
        if (wasHeld || !Playing)
            return;
        position += seconds * Speed;
        if (position < Clip.Length)
            return;
        if (Loop && Clip.Length > 0)
            position %= Clip.Length;
        else
            (position, Playing) = (Clip.Length, false);
    }

    /// <summary>The share of its loudness that is left so far away.</summary>
    internal float ShareAt(float distance) =>
        distance <= MinDistance ? 1
        : RollOff == RollOff.Logarithmic ? MinDistance / Math.Clamp(MaxDistance, MinDistance, distance)
        : distance < MaxDistance ? (MaxDistance - distance) / (MaxDistance - MinDistance)
        : 0;

    /// <summary>Tells the device's side what it should sound like now; answers a playback that has just begun.</summary>
    internal Playback? Update()
    {
        if (Held || !Playing)
        {
            // What has run to its end rings out by itself; a pause or a stop fades at once.
            if (position < Clip.Length)
                Release();
            return null;
        }
        var begun = heard == null && Clip.Next() is { } samples ? new Playback(samples, position * Mixer.Rate, Fade, leader) : null;
        heard ??= begun;
        if (heard == null)
            return null;
        // Whenever it is taken up again, its own place counts.
        leader = null;
        var (left, right) = mixer.Loudness(this);
        heard.Follow(left, right, Speed, LowPass, Loop);
        return begun;
    }

    void Release()
    {
        heard?.Release();
        heard = null;
    }
}
