// What takes the rig more than a frame.
public sealed partial class CameraControl
{
    /// <summary>Takes the rig to a point in so many seconds, however far it is.</summary>
    public IEnumerator PanCameraToPointTime(Vector3 _point, float _time)
    {
        isCameraPanning = true;
        var from = Transform.Position;
        for (var time = Time.Step; time < _time; time += Time.Step)
        {
            Transform.Position = Vector3.Lerp(from, _point, time / _time);
            yield return null;
        }
        (Transform.Position, isCameraPanning) = (_point, false);
    }

    /// <summary>Brings the rig nearer to a point for one second, and leaves it where it has come.</summary>
    public IEnumerator PanCameraToPoint(Vector3 _targetPos, float _panSpeed)
    {
        isCameraPanning = true;
        for (var time = 0f; time < 1; time += Time.Step)
        {
            Transform.Position = Vector3.Lerp(Transform.Position, _targetPos, Math.Clamp(Time.Step * _panSpeed, 0, 1));
            yield return null;
        }
        isCameraPanning = false;
    }

    public IEnumerator Rotate(float _angle, float _delta)
    {
        var start = Transform.Angles;
        (rotating, targetYRotation) = (true, start.Y + _angle);
        yield return InSteps(_delta * rotationSpeed, share => Transform.Angles = start with { Y = start.Y + _angle * share });
        rotating = false;
    }

    public IEnumerator FOVZoom(float _newFOV, float _zoomTime)
    {
        var from = FieldOfView;
        return InSteps(Time.FixedStep / _zoomTime, share => FieldOfView = float.Lerp(from, _newFOV, share));
    }

    public IEnumerator SetCameraRotation(float _yRot, float _rotTime)
    {
        var (from, to) = (Transform.Rotation, Maths.FromAngles(Transform.Angles with { Y = _yRot }));
        return InSteps(Time.FixedStep / _rotTime, share => Transform.Rotation = Quaternion.Slerp(from, to, share));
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
