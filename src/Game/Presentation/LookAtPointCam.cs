/// <summary>Circles around a point on the floor.</summary>
public sealed class LookAtPointCam : CameraControlBase
{
    /// <summary>Also how fast the player moves the point, in metres a second.</summary>
    public float movementSpeed = 10;

    /// <summary>At most, in degrees a second.</summary>
    public float rotationSpeed = 10;

    /// <summary>The direction from the point to the camera.</summary>
    public Vector3 offset;

    /// <summary>Degrees for one turn.</summary>
    public float rotationInterval = 90;

    /// <summary>How far the camera looks down, and what is added to every heading.</summary>
    public Vector2 rotationOffset;

    /// <summary>The camera's least and greatest height.</summary>
    public Vector2 zoomBounds;
    public float zoomSpeed = 1;

    /// <summary>Shows where the point is.</summary>
    public Transform? tempLookAtPosition;

    /// <summary>Where the battle is heard from: 0 at the camera, 1 at the point.</summary>
    public float audioLerp = 0.5f;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static LookAtPointCam Instance { get; private set; } = null!;

    [GameSave] public float TargetAngle { get; set; }
    [GameSave] public Vector3 LookAtPoint
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    /// <summary>How far the camera is to come in, in metres from its highest place.</summary>
    [GameSave] public float TargetZoom
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    /// <summary>Setting it goes there at once.</summary>
    public float CurrentZoom { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Quaternion TargetRotation => throw new NotImplementedException();

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    public void SetTempLookAtPosition() => throw new NotImplementedException();
}
