// What takes the rig more than a frame.
public sealed partial class CameraControl
{
    /// <summary>Takes the rig to a point in so many seconds, however far it is.</summary>
    public IEnumerator PanCameraToPointTime(Vector3 point, float seconds)
    {
        isCameraPanning = true;
        var from = Transform.Position;
        for (var time = Time.Step; time < seconds; time += Time.Step)
        {
            Transform.Position = Vector3.Lerp(from, point, time / seconds);
            yield return null;
        }
        (Transform.Position, isCameraPanning) = (point, false);
    }

    /// <summary>Brings the rig nearer to a point for one second, and leaves it where it has come.</summary>
    public IEnumerator PanCameraToPoint(Vector3 targetPos, float panSpeed)
    {
        isCameraPanning = true;
        for (var time = 0f; time < 1; time += Time.Step)
        {
            Transform.Position = Vector3.Lerp(Transform.Position, targetPos, Math.Clamp(Time.Step * panSpeed, 0, 1));
            yield return null;
        }
        isCameraPanning = false;
    }

    public IEnumerator Rotate(float angle, float delta)
    {
        var start = Transform.Angles;
        (rotating, targetYRotation) = (true, start.Y + angle);
        yield return InSteps(delta * rotationSpeed, share => Transform.Angles = start with { Y = start.Y + angle * share });
        rotating = false;
    }

    public IEnumerator FOVZoom(float newFOV, float zoomTime)
    {
        var from = FieldOfView;
        return InSteps(Time.FixedStep / zoomTime, share => FieldOfView = float.Lerp(from, newFOV, share));
    }

    public IEnumerator SetCameraRotation(float yRot, float rotTime)
    {
        var (from, to) = (Transform.Rotation, Maths.FromAngles(Transform.Angles with { Y = yRot }));
        return InSteps(Time.FixedStep / rotTime, share => Transform.Rotation = Quaternion.Slerp(from, to, share));
    }

    static IEnumerator InSteps(float step, Action<float> show)
    {
        for (var share = step; share is > 0 and < 1; share += step)
        {
            show(share);
            yield return null;
        }
        show(1);
    }
}
