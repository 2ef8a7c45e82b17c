/// <summary>Follows the player's units when they are told to do something, and comes close for an attack.</summary>
public sealed class UnitFollowAtCommand : CameraControlBase, ILookAtPointController
{
    public LookAtPointCam? lookAtPointCam;

    /// <summary>In metres a second.</summary>
    public float speed = 1;
    public Faction AllowedFaction;

    /// <summary>Seconds after an attack before the camera goes back.</summary>
    public float revertDelay = 1;

    /// <summary>While one of them is enabled, this one rests.</summary>
    public List<CameraControlBase> ignoreInput = [];

    public static UnitFollowAtCommand? Instance { get; private set; }

    public bool IsOverriding => throw new NotImplementedException();
    public float ExtraZoom => 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    public Vector3 DoMovement(Vector3 old, Vector3 proposed) => throw new NotImplementedException();
}
