/// <summary>Turns an element of a screen; its clips give degrees, against the clock.</summary>
public sealed class TurnTweenTrack : TweenTrack<NumberTweenClip>
{
    /// <summary>The element that is turned.</summary>
    public Transform? target;

    protected override Vector3? Value => target.Alive() ? new Vector3(target.Angles.Z) : null;

    protected override void Set(Vector3 value) => target!.LocalRotation = Maths.FromAngles(new(0, 0, value.Z));
}

/// <summary>Fades a group; its clips give the opacity.</summary>
public sealed class FadeTweenTrack : TweenTrack<NumberTweenClip>
{
    /// <summary>The group that is faded.</summary>
    public CanvasGroup? target;

    protected override Vector3? Value => target.Alive() ? new Vector3(target.Alpha) : null;

    protected override void Set(Vector3 value) => target!.Alpha = value.X;
}

public sealed class NumberTweenClip : TweenClip
{
    /// <summary>The number at the clip's beginning, and at its end.</summary>
    public float From, To;

    protected override (Vector3, Vector3) Ends => (new(From), new(To));
}
