/// <summary>
/// Moves the battle's camera: after everything else in a frame, its controllers have their say in turn.
/// </summary>
[StepOrder(100)]
public sealed class CameraManager : Component
{
    /// <summary>Degrees a second, by which a narrowed view widens again.</summary>
    const float fovRecovery = 60;

    const string worldUILayer = "UIWorld";

    readonly CameraData data = new();
    List<CameraControlBase> cameraControllers = [];

    /// <summary>Where the controllers want the camera. The camera itself lies below, so that it can shake.</summary>
    public Transform mainPosition = null!;

    /// <summary>The one through which the battle is seen.</summary>
    public Camera mainCamera = null!;

    /// <summary>The view in degrees, while the player holds the button that ends the turn.</summary>
    public float zoomedFOV = 25;

    /// <summary>The widest view that the player can choose, and the one after each turn, in degrees.</summary>
    public float maxFov = 50;

    /// <summary>The narrowest view that the player can choose, in degrees.</summary>
    public float minFov = 20;

    /// <summary>A narrowed view stays narrow.</summary>
    public bool uncappedFov;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static CameraManager Instance { get; private set; } = null!;

    /// <summary>How far the zoom under way has come; 1 ends it.</summary>
    public static float ZoomTimer { get; set; }

    /// <summary>The view to which a narrowed one returns, in degrees.</summary>
    public float originalFOV { get; set; }

    /// <summary>The camera's place when this frame's turn began.</summary>
    public Vector3 oldPosition { get; private set; }
    public Quaternion oldRotation { get; private set; } = Quaternion.Identity;

    protected override void OnCreate()
    {
        Instance = this;
        cameraControllers = AllBelow<CameraControlBase>(inactive: true);
        originalFOV = mainCamera.FieldOfView;
        mainCamera.Mask = mainCamera.Mask.Hide("Fogged");
    }

    protected override void OnLateStep()
    {
        data.position = oldPosition = mainPosition.Position;
        data.rotation = oldRotation = mainPosition.Rotation;
        foreach (var controller in cameraControllers)
            if (controller.Alive() && controller.enabled)
                controller.OnUpdate(data);
        SetCameraPositionRotation(data.position, data.rotation);

        if (!uncappedFov && mainCamera.FieldOfView < originalFOV)
            mainCamera.FieldOfView = Maths.MoveToward(mainCamera.FieldOfView, originalFOV, fovRecovery * Time.Step);
    }

    /// <summary>
    /// Changes the camera's view while <see cref="ZoomTimer"/> is below 1: who wants a zoom sets it to 0 before.
    /// </summary>
    public IEnumerator FOVZoom(float newFOV, float zoomTime)
    {
        var start = mainCamera.FieldOfView;
        while (ZoomTimer < 1)
        {
            ZoomTimer += Time.Step / zoomTime;
            mainCamera.FieldOfView = float.Lerp(start, newFOV, Math.Clamp(ZoomTimer, 0, 1));
            yield return null;
        }
    }

    /// <summary>Narrows the view by so many degrees, to stay.</summary>
    public void ZoomIn(float delta) => Rest(MathF.Max(minFov, mainCamera.FieldOfView - delta));
    public void ZoomOut(float delta) => Rest(MathF.Min(maxFov, mainCamera.FieldOfView + delta));

    void Rest(float fov) => mainCamera.FieldOfView = originalFOV = fov;

    public void ShowUIWorldLayer() => mainCamera.OrNone()?.ShowLayer(worldUILayer);
    public void HideUIWorldLayer() => mainCamera.OrNone()?.HideLayer(worldUILayer);

    /// <summary>Switches the battle's cameras on or off: off while a film fills the screen.</summary>
    public void SetGameCamerasEnabled(bool on)
    {
        if (mainCamera.Alive())
            mainCamera.enabled = on;
    }

    /// <summary>Leaves the edges of a screen of another shape than 16:9 black.</summary>
    public void AdjustViewPort()
    {
        var share = 16f / 9 * Screen.Height / Screen.Width;
        var (width, height) = (MathF.Min(share, 1), MathF.Min(1 / share, 1));
        mainCamera.Viewport = new((1 - width) / 2, (1 - height) / 2, width, height);
    }

    public void SetCameraPositionRotation(Vector3 position, Quaternion rotation)
    {
        mainPosition.Position = position;
        mainPosition.Rotation = rotation;
    }
}
