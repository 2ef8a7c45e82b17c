/// <summary>Keeps the camera over the level.</summary>
public sealed class CameraBoundsLimiter : CameraControlBase, ILookAtPointController
{
    /// <summary>Holds the boxes within which the camera may look.</summary>
    public SceneObject? levelBounds;

    /// <summary>None where the camera may go anywhere.</summary>
    public static CameraBoundsLimiter? Instance { get; private set; }

    public bool IsOverriding => true;
    public float ExtraZoom => 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <summary>More of the map is open.</summary>
    public void AddBoundToList(BoxCollider box) => throw new NotImplementedException();
    public Vector3 DoMovement(Vector3 old, Vector3 proposed) => throw new NotImplementedException();
}
