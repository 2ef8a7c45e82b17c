/// <summary>A place for the camera, which is put there or glides there.</summary>
public sealed class CameraPoint : Component
{
    public enum TransitionType { Instant, Lerp }

    /// <summary>Whether the camera is there at once, or glides.</summary>
    public TransitionType transitionType;

    /// <summary>Where a glide starts; from the camera's own place, unless set.</summary>
    public Transform? lerpPosition;

    /// <summary>Real seconds that a glide takes.</summary>
    public float lerpDuration;

    public bool IsLerp => transitionType == TransitionType.Lerp;

    public IEnumerator DoCameraPoint(Transform camera)
    {
        if (IsLerp)
        {
            var start = lerpPosition.OrNone() ?? camera;
            var (position, rotation) = (start.Position, start.Rotation);
            var timer = new Timer();
            for (timer.Start(); timer.TimeElapsed < lerpDuration && camera.Alive();)
            {
                // The point itself may move.
                var share = timer.TimeElapsed / lerpDuration;
                camera.Position = Vector3.Lerp(position, Transform.Position, share);
                camera.Rotation = Quaternion.Slerp(rotation, Transform.Rotation, share);
                yield return null;
            }
        }
        if (camera.Alive())
            SetToPosition(camera);
    }

    public void SetToPosition(Transform camera)
    {
        camera.Position = Transform.Position;
        camera.Rotation = Transform.Rotation;
    }
}
