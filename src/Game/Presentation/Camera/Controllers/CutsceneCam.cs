/// <summary>Gives the camera to a cutscene, and takes it back as it was.</summary>
public sealed class CutsceneCam : CameraControlBase
{
    Transform? followTransform;
    float originalZoom;
    Vector3 initialPosition;
    Quaternion initialRotation = Quaternion.Identity;

    /// <summary>The player's heading, and that which a cutscene has put in its place.</summary>
    (float Own, float Lent)? heading;

    /// <summary>The controller whose zoom and heading a cutscene sets.</summary>
    public LookAtPointCam inputController = null!;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static CutsceneCam Instance { get; private set; } = null!;

    /// <summary>The last zoom that was set at once.</summary>
    public float Zoom { get; private set; }

    /// <summary>The camera looks where it was told to.</summary>
    public bool HasTurned => Maths.Angle(manager.mainCamera.Transform.Rotation, inputController.TargetRotation) <= 1;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    protected override void OnStep() => enabled = followTransform.Alive();

    public override void OnUpdate(CameraData data)
    {
        if (!followTransform.Alive())
            return;
        data.position = data.audioPosition = followTransform.Position;
        data.rotation = followTransform.Rotation;
    }

    public void StartCutscene()
    {
        // A blow has brought the camera close: what the player gets back is what he had chosen.
        if (UnitFollowAtCommand.Instance.OrNone() is { ExtraZoom: not 0 })
            (inputController.CurrentZoom, inputController.LookAtPoint) = (inputController.TargetZoom, inputController.Goal);
        originalZoom = inputController.CurrentZoom;
        initialPosition = manager.mainPosition.Position;
        initialRotation = manager.mainPosition.Rotation;
    }

    public void EndCutscene(bool resetPosition, bool resetRotation, bool resetZoom, bool keepCutsceneCamera)
    {
        if (resetZoom)
            inputController.CurrentZoom = originalZoom;
        if (resetPosition)
            manager.mainPosition.Position = initialPosition;
        if (resetRotation)
        {
            manager.mainPosition.Rotation = initialRotation;
            TurnBack();
        }
        heading = null;
        if (!keepCutsceneCamera)
            DisableCutsceneCamera();
    }

    /// <summary>Its pose was taken when the scene had turned it already. Who has turned it since knows why.</summary>
    void TurnBack()
    {
        if (heading is not var (own, lent) || inputController.TargetAngle != lent)
            return;
        var point = inputController.LookAtPoint;
        inputController.TargetAngle = own;
        manager.mainPosition.Rotation = inputController.TargetRotation;
        inputController.LookAtPoint = point;
    }

    /// <summary>Brings the camera back to where the cutscene found it.</summary>
    public void ResetCameraTransform() => manager.SetCameraPositionRotation(initialPosition, initialRotation);
    public void DisableCutsceneCamera() => SetCutsceneTransform(null);

    /// <summary>Zooms at once.</summary>
    public void SetZoom(float zoom) => inputController.CurrentZoom = Zoom = zoom;

    /// <summary>Zooms over the coming frames.</summary>
    public void SetTargetZoom(float zoom) => inputController.TargetZoom = zoom;

    public void SetRotationY(float rotationY)
    {
        var present = inputController.TargetAngle;
        heading = (present == heading?.Lent ? heading.Value.Own : present, rotationY);
        inputController.SetRotationY(rotationY);
    }

    /// <summary>Lets the camera follow something; none to give it back.</summary>
    public void SetCutsceneTransform(Transform? follow)
    {
        followTransform = follow;
        enabled = follow.Alive();
    }
}
