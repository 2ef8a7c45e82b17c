/// <summary>
/// Moves the battle's camera: after everything else in a frame, its controllers have their say in turn.
/// </summary>
public sealed class CameraManager : Component
{
    public Transform? mainPosition;
    public Camera? mainCamera;

    /// <summary>Degrees, while the player holds the button that ends the turn.</summary>
    public float zoomedFOV = 25;
    public float maxFov = 50;
    public float minFov = 20;

    /// <summary>A narrowed view stays narrow.</summary>
    public bool uncappedFov;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static CameraManager Instance { get; private set; } = null!;

    /// <summary>How far the zoom under way has come; 1 ends it.</summary>
    public static float ZoomTimer { get; set; }

    /// <summary>To which a narrowed view returns.</summary>
    public float originalFOV { get; set; } = 35;

    /// <summary>The camera's place when this frame's turn began.</summary>
    public Vector3 oldPosition { get; private set; }
    public Quaternion oldRotation { get; private set; } = Quaternion.Identity;

    protected override void OnCreate() => Instance = this;

    public IEnumerator FOVZoom(float newFOV, float zoomTime) => throw new NotImplementedException();
    public void ZoomIn(float delta) => throw new NotImplementedException();
    public void ZoomOut(float delta) => throw new NotImplementedException();
    public void ShowUIWorldLayer() => throw new NotImplementedException();
    public void HideUIWorldLayer() => throw new NotImplementedException();
    public void SetGameCamerasEnabled(bool on) => throw new NotImplementedException();
    public void SetCameraPositionRotation(Vector3 position, Quaternion rotation) => throw new NotImplementedException();
}
