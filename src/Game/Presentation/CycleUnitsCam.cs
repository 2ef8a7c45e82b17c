/// <summary>Brings the camera to a unit that the player chose.</summary>
public sealed class CycleUnitsCam : CameraControlBase, ILookAtPointController
{
    Routine? panToUnit;
    Vector3 position;

    public LookAtPointCam lookAtPointCam = null!;

    /// <summary>Seconds on the way, when nobody says how many.</summary>
    public float tabCycleTime;

    /// <summary>The same at the start of a turn.</summary>
    public float startTurnCycleTime = 0.7f;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static CycleUnitsCam Instance { get; private set; } = null!;

    public bool IsOverriding => panToUnit is { IsDone: false };
    public float ExtraZoom => 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <param name="time">-1 for the usual one.</param>
    public void PanCameraToPointTime(Vector3 point, float time = -1)
    {
        panToUnit?.Stop();
        panToUnit = Run(PanToUnit(point, time == -1 ? tabCycleTime : time));
    }

    public Vector3 DoMovement(Vector3 old, Vector3 proposed) => IsOverriding ? position : proposed;

    IEnumerator PanToUnit(Vector3 point, float time)
    {
        var start = lookAtPointCam.LookAtPoint;
        for (var passed = Time.Step; passed < time; passed += Time.Step)
        {
            position = Vector3.Lerp(start, point, passed / time);
            yield return null;
        }
        position = point;
        yield return null;
    }
}
