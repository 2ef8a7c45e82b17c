/// <summary>Lets the player move, turn and zoom the camera.</summary>
public sealed class LookAtPointInputCam : CameraControlBase, ILookAtPointController
{
    public LookAtPointCam? lookAtPointCam;

    /// <summary>How far one press of a key zooms.</summary>
    public float zoomIncrement = 2;

    /// <summary>For the wheel.</summary>
    public float zoomSpeed = 10;

    /// <summary>While one of them is enabled, the player can't.</summary>
    public List<CameraControlBase> ignoreInput = [];

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static LookAtPointInputCam Instance { get; private set; } = null!;

    /// <summary>A lesson on the screen doesn't stop the player's camera.</summary>
    public bool OverrideTutorialCamCheck { get; private set; }
    public bool IsInputAllowed => throw new NotImplementedException();
    public bool IsOverriding => true;
    public float ExtraZoom => 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    public Vector3 DoMovement(Vector3 old, Vector3 proposed) => throw new NotImplementedException();
    public void RotateCameraClockwise() => throw new NotImplementedException();
    public void RotateCameraAntiClockwise() => throw new NotImplementedException();
    public void SetTutorialCamCheck(bool ignore) => OverrideTutorialCamCheck = ignore;
}
