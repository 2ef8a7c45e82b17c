/// <summary>Somebody's wish that the camera follows a unit.</summary>
public sealed class TrackTarget
{
    public Entity? entity;
    public Transform? transform;
    public float speed = 1;

    /// <summary>Also when the player can't see the unit.</summary>
    public bool forceTracking;

    /// <summary>For whoever looks for the reason of a camera move.</summary>
    public string reason = "";
}

/// <summary>Follows units that act, for as long as somebody wants it.</summary>
public sealed class TrackingCam : CameraControlBase, ILookAtPointController
{
    public LookAtPointCam? lookAtPointCam;

    /// <summary>While one of them is enabled, nobody waits for this one.</summary>
    public List<CameraControlBase> overridingCams = [];

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static TrackingCam Instance { get; private set; } = null!;

    public TrackTarget? CurrentTrackTarget => throw new NotImplementedException();
    public bool IsOverriding => throw new NotImplementedException();
    public float ExtraZoom => 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <summary>None for a unit that isn't followed: every other call takes that too.</summary>
    /// <param name="permittedFactions">Humans and mirages, when not given.</param>
    public TrackTarget? BeginTracking(Entity? entity, Transform trackTransform, string reason,
        Faction permittedFactions = Faction.Human | Faction.Mirage) => throw new NotImplementedException();

    public void EndTracking(TrackTarget? trackingInfo) => throw new NotImplementedException();

    /// <summary>The camera is still on its way: wait.</summary>
    public bool IsPanning(TrackTarget? trackingInfo) => throw new NotImplementedException();
    public Vector3 DoMovement(Vector3 old, Vector3 proposed) => throw new NotImplementedException();
}
