/// <summary>Takes the camera to a human, or to a focus point.</summary>
public sealed class TrackEntityAction : GameAction
{
    public enum CameraFollowMethod { Track = 0, FocusPoint = 2 }

    /// <summary>Whether the camera goes to the unit or to the focus point.</summary>
    public CameraFollowMethod cameraMethod;

    /// <summary>The camera stays with this unit until <see cref="StopTracking"/>; it follows no alien.</summary>
    public Entity? trackEntity;

    /// <summary>The focus point.</summary>
    public FocusPoint? focusToFollow;

    /// <summary>The camera has reached the unit, or is done with the focus point.</summary>
    public readonly EventList onArrive = new();

    TrackTarget? currentTrackTarget;

    protected override void OnAction()
    {
        StopTracking();
        if (cameraMethod == CameraFollowMethod.FocusPoint && focusToFollow.Alive())
            Run(Focus(focusToFollow));
        else if (cameraMethod == CameraFollowMethod.Track && trackEntity.Alive())
            Run(Track(trackEntity, TrackingCam.Instance));
    }

    public void StopTracking()
    {
        if (currentTrackTarget != null)
            TrackingCam.Instance.OrNone()?.EndTracking(currentTrackTarget);
        currentTrackTarget = null;
    }

    IEnumerator Focus(FocusPoint point)
    {
        yield return point.HoldCamera();
        onArrive.Raise();
    }

    IEnumerator Track(Entity unit, TrackingCam camera)
    {
        var request = currentTrackTarget = camera.BeginTracking(unit, unit.Transform, "Track Entity Action");
        while (request != null && request == currentTrackTarget)
        {
            yield return Wait.FrameEnd;
            if (!enabled || camera.CurrentTrackTarget != request || camera.IsPanning(request))
                continue;
            onArrive.Raise();
            break;
        }
    }
}
