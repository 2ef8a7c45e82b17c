using Game;

/// <summary>Somebody's wish that the camera follows a unit.</summary>
public sealed class TrackTarget
{
    public Entity? entity;
    public Transform? transform;
    public float speed = 1;

    /// <summary>The camera follows also when the player can't see the unit.</summary>
    public bool forceTracking;

    /// <summary>For whoever looks for the reason of a camera move.</summary>
    public string reason = "";

    internal bool IsShown => transform.Alive() && entity.Alive() && (forceTracking || entity.IsRendererVisible);
}

/// <summary>Follows units that act, for as long as somebody wants it.</summary>
public sealed class TrackingCam : CameraControlBase, ILookAtPointController
{
    readonly List<TrackTarget> trackTargets = [];
    Routine? givingBack;
    Vector3 leftView;

    /// <summary>The controller whose point this one moves.</summary>
    public LookAtPointCam lookAtPointCam = null!;

    /// <summary>While one of these is enabled, nobody waits for this one.</summary>
    public List<CameraControlBase> overridingCams = [];

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static TrackingCam Instance { get; private set; } = null!;

    /// <summary>What the player looked at before the camera left for somebody in his turn, while he is to find it again.</summary>
    public Vector3? LeftView => givingBack is { IsDone: false } ? leftView : null;

    /// <summary>The last wish among those for something that the player may see.</summary>
    public TrackTarget? CurrentTrackTarget => trackTargets.FindLast(static target => target.IsShown);
    public bool IsOveridden => IsAnyEnabled(overridingCams);
    public bool IsAnyPanning => trackTargets.Exists(IsPanning);
    public bool IsOverriding => trackTargets.Count > 0;
    public float ExtraZoom => 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    /// <summary>None for a unit that isn't followed: every other call takes that too.</summary>
    /// <param name="permittedFactions">Humans and mirages, when not given.</param>
    public TrackTarget? BeginTracking(Entity? entity, Transform trackTransform, string reason,
        Faction permittedFactions = Faction.Human | Faction.Mirage)
    {
        if (!entity.Alive() || !entity.IsAlive || (permittedFactions & entity.faction) == 0)
            return null;
        enabled = true;
        var target = new TrackTarget { entity = entity, transform = trackTransform, reason = reason };
        trackTargets.Add(target);
        return target;
    }

    /// <summary>
    /// Follows what a unit does by itself. The humans' turn shows who may find the brood, so nobody watches a researcher at his work.
    /// </summary>
    public TrackTarget? BeginWatching(Entity? entity, Transform trackTransform, string reason) =>
        entity.Alive() && !(entity.HasLabel("Civilian") && entity.unit.OrNone() is { alertState: Unit.AlertState.Calm })
            ? BeginTracking(entity, trackTransform, reason)
            : null;

    public void EndTracking(TrackTarget? trackingInfo)
    {
        if (trackingInfo != null && trackTargets.Remove(trackingInfo) && trackTargets.Count == 0)
            enabled = false;
    }

    /// <summary>The camera is still on its way: wait.</summary>
    public bool IsPanning(TrackTarget? trackingInfo) =>
        trackingInfo is { IsShown: true } && trackTargets.Contains(trackingInfo)
        && !IsOveridden && !IsSeenAnyway(trackingInfo) && CameraBoundsLimiter.ToShow(trackingInfo.transform!.Position)
            .DistanceTo(lookAtPointCam.LookAtPoint, ignoreY: true) >= 0.05f;

    /// <summary>In his own turn the player may be about to click. Once the camera has set out, it goes all the way.</summary>
    bool IsSeenAnyway(TrackTarget target) =>
        Moment.IsPlayers && LeftView is null && KeepsStillFor(target.transform!);

    public override void OnUpdate(CameraData data) => enabled = trackTargets.Count > 0;

    public Vector3 DoMovement(Vector3 old, Vector3 proposed)
    {
        if (CurrentTrackTarget is not { } target || IsSeenAnyway(target))
            return proposed;
        if (LeftView is null && Moment.IsPlayers)
        {
            leftView = lookAtPointCam.Goal;
            givingBack = Run(GiveBack());
        }
        var followed = CameraBoundsLimiter.ToShow(target.transform!.Position);
        // Quick from afar, and never too slow to arrive.
        var speed = target.speed * Hurry * (Vector3.Distance(old, followed) + 3);
        return Maths.MoveToward(old, followed with { Y = 0 }, speed * Time.Step);
    }

    /// <summary>Waits until all have reacted.</summary>
    IEnumerator GiveBack()
    {
        var began = Time.RealNow;
        while (IsOverriding || Reactions.Instance.OrNone() is { IsReacting: true })
            yield return null;
        if (!LookAtPointInputCam.HasMovedSince(began))
            CycleUnitsCam.Instance.GiveBack(leftView);
    }
}
