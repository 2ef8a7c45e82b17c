namespace Engine;

/// <summary>One lane of the <see cref="Timeline"/> at or above its object.</summary>
public abstract class Track : Component
{
    internal abstract float End { get; }

    /// <summary>Called when the timeline is about to play.</summary>
    protected internal virtual void Begin(Timeline timeline) { }

    internal abstract void Show(float time);
}

/// <summary>A lane of clips of one kind.</summary>
public abstract class Track<TClip> : Track where TClip : TrackClip
{
    /// <summary>The clips, in the order of their starts. Where two overlap, one fades into the other.</summary>
    public List<TClip> Clips = [];

    readonly List<PlayedClip<TClip>> played = [];
    float shown;

    internal override float End => Clips.Select(clip => clip.End).DefaultIfEmpty().Max();

    /// <summary>Called each frame, with the clips that have a say in it.</summary>
    protected abstract void Mix(List<PlayedClip<TClip>> clips);

    internal override void Show(float time)
    {
        played.Clear();
        for (var i = 0; i < Clips.Count; i++)
        {
            var clip = Clips[i];
            // A clip gets to show its last moment, however long the frame that passed it.
            var isPassed = shown < clip.End && time >= clip.End;
            if (isPassed || time >= clip.Start && time < clip.End)
                Add(i, MathF.Min(time, clip.End));
        }
        shown = time;
        Mix(played);
    }

    void Add(int index, float time)
    {
        var clip = Clips[index];
        var fadeIn = MathF.Max(clip.FadeIn, index > 0 ? Clips[index - 1].End - clip.Start : 0);
        var fadeOut = MathF.Max(clip.FadeOut, index + 1 < Clips.Count ? clip.End - Clips[index + 1].Start : 0);
        var weight = Ramp(time - clip.Start, fadeIn) * Ramp(clip.End - time, fadeOut);
        if (weight > 0)
            played.Add(new(clip, weight, time - clip.Start));
    }

    static float Ramp(float seconds, float length) => seconds < length ? seconds / length : 1;
}

/// <summary>A stretch of a track.</summary>
public abstract class TrackClip
{
    /// <summary>When it begins, in seconds of the timeline.</summary>
    public float Start;

    /// <summary>How long it lasts, in seconds.</summary>
    public float Duration = 1;

    /// <summary>Over how many seconds its weight rises from nothing.</summary>
    public float FadeIn;

    /// <summary>Over how many seconds its weight falls to nothing.</summary>
    public float FadeOut;

    public float End => Start + Duration;
}

/// <summary>A clip, its weight from 0 to 1, and the seconds since its own start.</summary>
public readonly record struct PlayedClip<TClip>(TClip Clip, float Weight, float Time);
