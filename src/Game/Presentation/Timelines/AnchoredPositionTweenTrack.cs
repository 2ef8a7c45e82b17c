/// <summary>Moves an element of a screen.</summary>
public sealed class AnchoredPositionTweenTrack : TweenTrack<AnchoredPositionTweenClip>
{
    /// <summary>The element that is moved.</summary>
    public RectTransform? target;

    protected override Vector3? Value => target.Alive() ? new Vector3(target.Place, 0) : null;

    protected override void Set(Vector3 value) => target!.Place = new(value.X, value.Y);
}

public sealed class AnchoredPositionTweenClip : TweenClip
{
    /// <summary>Where the element begins, from its anchors.</summary>
    public Vector2 StartPosition;

    /// <summary>Where the element ends, from its anchors.</summary>
    public Vector2 EndPosition;

    protected override (Vector3, Vector3) Ends => (new(StartPosition, 0), new(EndPosition, 0));
}
