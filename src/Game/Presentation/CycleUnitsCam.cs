/// <summary>Brings the camera to a unit that the player chose.</summary>
public sealed class CycleUnitsCam : CameraControlBase, ILookAtPointController
{
    public LookAtPointCam? lookAtPointCam;

    /// <summary>Seconds on the way, when nobody says how many.</summary>
    public float tabCycleTime;

    /// <summary>The same at the start of a turn.</summary>
    public float startTurnCycleTime = 0.7f;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static CycleUnitsCam Instance { get; private set; } = null!;

    public bool IsOverriding => throw new NotImplementedException();
    public float ExtraZoom => 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <param name="time">-1 for the usual one.</param>
    public void PanCameraToPointTime(Vector3 point, float time = -1) => throw new NotImplementedException();
    public Vector3 DoMovement(Vector3 old, Vector3 proposed) => throw new NotImplementedException();
}
