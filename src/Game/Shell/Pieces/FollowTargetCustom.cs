/// <summary>Keeps its object at another one, without being below it.</summary>
public sealed class FollowTargetCustom : Component
{
    public Transform? target;
    public Vector3 offset;

    /// <summary>In degrees.</summary>
    public Vector3 rotationOffset;
    public bool followTransform;
    public bool followRotation;

    protected override void OnLateStep() => Follow();

    public void Follow()
    {
        if (!target.Alive())
            return;
        if (followTransform)
            Transform.Position = target.Position + offset;
        if (followRotation)
            Transform.Angles = target.LocalAngles + rotationOffset;
    }
}
