/// <summary>Lets an object grow or shrink.</summary>
public sealed class ScaleTweenTrack : TweenTrack<ScaleTweenClip>
{
    /// <summary>The object that is scaled.</summary>
    public Transform? target;

    protected override Vector3? Value => target.OrNone()?.LocalScale;

    protected override void Set(Vector3 value) => target!.LocalScale = value;
}

public sealed class ScaleTweenClip : TweenClip
{
    /// <summary>The object's local scale at the clip's beginning.</summary>
    public Vector3 StartScale;

    /// <summary>The object's local scale at the clip's end.</summary>
    public Vector3 EndScale;

    protected override (Vector3, Vector3) Ends => (StartScale, EndScale);
}
