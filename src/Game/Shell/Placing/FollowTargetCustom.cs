/// <summary>Keeps its object at another one, without being below it.</summary>
public sealed class FollowTargetCustom : Component
{
    const float slowScale = 0.1f, slowingTime = 0.1f;

    // Of all followers together, for they slow the same clock.
    static int glides;
    static float earlierScale;
    static double recoversAt;

    /// <summary>What it follows.</summary>
    public Transform? target;

    /// <summary>The way from the target to the object.</summary>
    public Vector3 offset = new(0, 7.5f, 0);

    /// <summary>Added to the target's angles, in degrees.</summary>
    public Vector3 rotationOffset;

    /// <summary>Whether it follows the target's place, and its turn.</summary>
    public bool followTransform = true, followRotation = true;

    /// <param name="immediate">False leaves it where the old target was, facing the new one.</param>
    public void SetNewTarget(Transform newTarget, bool immediate, bool followTransform, bool followRotation)
    {
        var from = target.Alive() ? target.Position : Vector3.Zero;
        (target, this.followTransform, this.followRotation) = (newTarget, followTransform, followRotation);
        if (immediate)
            (Transform.Position, rotationOffset) = (newTarget.Position + offset, newTarget.Angles);
        else
        {
            offset = from - newTarget.Position;
            SetRotationOffsetToFace(newTarget.Position, 0);
        }
    }

    /// <param name="timeToRotate">Glides a second; 0 is at once.</param>
    public void SetRotationOffsetToFace(Vector3 point, float timeToRotate)
    {
        var (from, to) = (Maths.FromAngles(rotationOffset), Maths.Look(point - Transform.Position));
        followRotation = true;
        Glide(timeToRotate, share => rotationOffset = Maths.ToAngles(Quaternion.Slerp(from, to, share)));
    }

    /// <param name="timeToLerp">Glides a second; 0 is at once.</param>
    public void SetTransformOffset(Vector3 newOffset, float timeToLerp)
    {
        var from = offset;
        followTransform |= timeToLerp > 0;
        Glide(timeToLerp, share => offset = share < 1 ? Vector3.Lerp(from, newOffset, share) : newOffset);
    }

    public void SetRotationOffset(Vector3 newOffset) => rotationOffset = newOffset;

    public void UpdateTransform()
    {
        if (!target.Alive())
            return;
        if (followTransform)
            Transform.Position = target.Position + offset;
        if (followRotation)
            Transform.LocalAngles = target.LocalAngles + rotationOffset;
    }

    protected override void OnLateStep() => UpdateTransform();

    void Glide(float rate, Action<float> show)
    {
        if (rate > 0)
            Run(Gliding(rate, show));
        else
            show(1);
    }

    /// <summary>The game crawls meanwhile, until the last of several glides has ended.</summary>
    IEnumerator Gliding(float rate, Action<float> show)
    {
        // While the game still picks up speed after the last glide, its speed isn't the one to return to.
        if (glides++ == 0 && Time.RealNow >= recoversAt)
            earlierScale = TimeManager.Instance.OrNone()?.currentTime ?? 1;
        TimeManager.Instance.OrNone()?.SlowMo(slowingTime, slowScale);
        try
        {
            for (var share = 0f; share < 1;)
            {
                show(share = MathF.Min(share + rate * Time.RealStep, 1));
                yield return null;
            }
        }
        finally
        {
            recoversAt = Time.RealNow + 2 * slowingTime;
            if (--glides == 0)
                TimeManager.Instance.OrNone()?.SlowMo(slowingTime, earlierScale);
        }
    }
}
