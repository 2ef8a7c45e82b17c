/// <summary>A clip that takes a value from one end to the other.</summary>
public abstract class TweenClip : TrackClip
{
    /// <summary>How far the value has come after each share of the clip's time; never beyond either end.</summary>
    public Curve EaseCurve = Curve.Between(0, 1);

    protected abstract (Vector3 Start, Vector3 End) Ends { get; }

    public Vector3 At(float time) => Vector3.Lerp(Ends.Start, Ends.End, Math.Clamp(EaseCurve.At(time / Duration), 0, 1));
}

/// <summary>Drives one value of an object. What weight the clips leave over goes to the value as it is.</summary>
public abstract class TweenTrack<TClip> : Track<TClip>, IChecked where TClip : TweenClip
{
    const string NoLength = "A TransformTween cannot have a duration of zero.";

    /// <summary>The value that the clips drive; none while the object is missing.</summary>
    protected abstract Vector3? Value { get; }

    bool HasEmptyClip => Clips.Exists(clip => Maths.Nearly(clip.Duration, 0));

    public void Check(Mistakes mistakes)
    {
        if (HasEmptyClip)
            mistakes.Add("clips", NoLength);
    }

    protected abstract void Set(Vector3 value);

    protected override void Begin(Timeline timeline)
    {
        if (HasEmptyClip)
            throw new InvalidOperationException(NoLength);
    }

    protected override void Mix(List<PlayedClip<TClip>> clips)
    {
        if (clips.Count == 0 || Value is not { } present)
            return;
        var (sum, total) = (Vector3.Zero, 0f);
        foreach (var (clip, weight, time) in clips)
        {
            // One that ended within this frame hands over to the next: together they would weigh too much.
            if (time >= clip.Duration && weight == 1)
                present = clip.At(time);
            else
                (sum, total) = (sum + weight * clip.At(time), total + weight);
        }
        Set(sum + present * (1 - total));
    }
}
