/// <summary>Takes the camera to points of interest. Turns and cutscenes wait while it has one.</summary>
public sealed class FocusPointCam : CameraControlBase, ILookAtPointController
{
    /// <summary>While one of them is enabled, every point counts as reached.</summary>
    public List<CameraControlBase> overridingCams = [];

    /// <summary>Its own, used again and again for abilities and at the end of a turn.</summary>
    public FocusPoint? focusPoint;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static FocusPointCam Instance { get; private set; } = null!;

    /// <summary>Where the camera is going; none when it is free.</summary>
    public FocusPoint? focus { get; private set; }

    public bool IsOverriding => focus.Alive();
    public float ExtraZoom => throw new NotImplementedException();

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    public void SetCurrent(FocusPoint point) => throw new NotImplementedException();
    public void SetDefaultFocusPoint(Transform target) => throw new NotImplementedException();

    /// <summary>Visits units one after another, with copies of the point.</summary>
    public void PanCamera(List<Entity> entities, FocusPoint point) => throw new NotImplementedException();
    public Vector3 DoMovement(Vector3 old, Vector3 proposed) => throw new NotImplementedException();
}
