/// <summary>Brings the camera to a unit that the player chose.</summary>
public sealed class CycleUnitsCam : CameraControlBase, ILookAtPointController
{
    Vector3 start;
    float panTime, passed;

    /// <summary>The controller whose point this one moves.</summary>
    public LookAtPointCam lookAtPointCam = null!;

    /// <summary>Seconds on the way to a unit, when nobody says how many.</summary>
    public float tabCycleTime;

    /// <summary>Seconds on the way to the unit that is shown when a turn starts.</summary>
    public float startTurnCycleTime = 0.7f;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static CycleUnitsCam Instance { get; private set; } = null!;

    public bool IsOverriding { get; private set; }

    /// <summary>It goes back to what the player looked at, however near to a wall that is.</summary>
    public bool IsGivingBack { get; private set; }

    public Vector3 Goal { get; private set; }
    public float ExtraZoom => 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <param name="time">-1 for the usual one.</param>
    public void PanCameraToPointTime(Vector3 point, float time = -1)
    {
        (start, Goal) = (lookAtPointCam.LookAtPoint, point);
        (panTime, passed) = (time == -1 ? tabCycleTime : time, 0);
        (IsOverriding, IsGivingBack) = (true, false);
    }

    /// <summary>Brings the camera to a point, as fast as the player would move it.</summary>
    public void PanCameraToPoint(Vector3 point) =>
        PanCameraToPointTime(point, Vector3.Distance(point, lookAtPointCam.LookAtPoint) / lookAtPointCam.movementSpeed);

    /// <summary>In his turn the player finds the view again that was taken from him.</summary>
    public void GiveBack(Vector3 view)
    {
        if (!Moment.IsPlayers)
            return;
        PanCameraToPointTime(view);
        IsGivingBack = true;
    }

    public Vector3 DoMovement(Vector3 old, Vector3 proposed)
    {
        IsGivingBack &= IsOverriding;
        if (!IsOverriding)
            return proposed;
        passed += Time.RealStep;
        IsOverriding = passed < panTime;
        return IsOverriding ? Vector3.Lerp(start, Goal, passed / panTime) : Goal;
    }
}
