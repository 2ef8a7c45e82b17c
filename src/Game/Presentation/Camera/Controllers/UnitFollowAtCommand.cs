using Game.Actions;

/// <summary>Follows the player's units when they are told to do something, and comes close for an attack.</summary>
public sealed class UnitFollowAtCommand : CameraControlBase, ILookAtPointController
{
    /// <summary>Seconds for a look at the end of a path.</summary>
    const float glance = 0.4f;

    readonly Listening listening = new();
    Transform? targetTransform;
    Routine? revert;

    /// <summary>Whose blow the camera has come close for.</summary>
    Entity? striker;

    /// <summary>From the beginning of an attack until the camera goes back.</summary>
    bool isClose;

    /// <summary>The real time at which the camera left the player's view for a blow.</summary>
    double leftAt;

    /// <summary>The controller whose point this one moves.</summary>
    public LookAtPointCam lookAtPointCam = null!;

    /// <summary>How fast the camera follows, in metres a second.</summary>
    public float speed = 1;

    /// <summary>The side whose units the camera follows.</summary>
    public Faction AllowedFaction;

    /// <summary>Seconds after an attack before the camera goes back.</summary>
    public float revertDelay = 1;

    /// <summary>While one of them is enabled, this one rests.</summary>
    public List<CameraControlBase> ignoreInput = [];

    public static UnitFollowAtCommand? Instance { get; private set; }

    /// <summary>What the player looked at before the camera came close to a blow, while he is to find it again.</summary>
    public Vector3? LeftView { get; private set; }

    public bool IsOverriding => targetTransform.Alive();

    /// <summary>It comes on top of the player's own zoom, which a save keeps.</summary>
    public float ExtraZoom =>
        isClose ? (lookAtPointCam.zoomBounds.Y - 2 - lookAtPointCam.TargetZoom) / lookAtPointCam.TotalZoomDistance : 0;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    protected override void OnEnable()
    {
        var news = GlobalEventsManager.Instance;
        listening.Add(news.onUnitCommand, UnitCommandInvoked);
        listening.Add(news.onPathPredict, OnPathSelect);
        listening.Add(news.onPreEntityAttacked, ZoomOnUnit);
        listening.Add(news.onPostEntityAttacked, RevertZoom);
        listening.Add(news.OnEntitySelected1, LookAtUnitCenter);
    }

    protected override void OnDisable() => listening.End();

    /// <summary>Ends the attacks whose striker or target is gone: they never tell of it themselves.</summary>
    public override void OnUpdate(CameraData data)
    {
        if (isClose && revert == null && !TurnManager.IsEntityDoingSomething(striker))
            revert = Run(Revert());
    }

    public Vector3 DoMovement(Vector3 old, Vector3 proposed) =>
        targetTransform.Alive() && Moment.IsPlayers && !IsAnyEnabled(ignoreInput) && (isClose || !KeepsStillFor(targetTransform))
            ? Maths.MoveToward(old, targetTransform.Position with { Y = 0 }, speed * Time.Step)
            : proposed;

    void UnitCommandInvoked(Entity? unit, bool isActive)
    {
        Log.Info($"Entity with Command : {unit} {isActive}");
        targetTransform = isActive && unit.Alive() && unit.faction == AllowedFaction ? unit.Transform : null;
    }

    void OnPathSelect(Entity unit, Tile tile)
    {
        if (!IsUnderMouse && unit.faction == AllowedFaction && tile.Alive() && unit.actions.OrNone()?.action.Alive() != true)
            Run(LookBriefly(tile.Transform));
    }

    IEnumerator LookBriefly(Transform target)
    {
        targetTransform = target;
        yield return Wait.Seconds(glance);
        // Meanwhile the unit may have set out.
        if (targetTransform == target)
            targetTransform = null;
    }

    void ZoomOnUnit(Entity attacker, Entity defender, Attack.DamageResult result)
    {
        revert?.Stop();
        // Under a mouse the view may be far from the blow, and to follow would take too long.
        if (!isClose && IsUnderMouse && Moment.IsPlayers && attacker.faction == AllowedFaction && CycleUnitsCam.Instance.Alive())
        {
            (LeftView, leftAt) = (lookAtPointCam.Goal, Time.RealNow);
            CycleUnitsCam.Instance.PanCameraToPointTime(attacker.Transform.Position);
        }
        (revert, striker, targetTransform, isClose) = (null, attacker, attacker.Transform, true);
    }

    void RevertZoom(Entity attacker, Entity defender)
    {
        revert?.Stop();
        revert = Run(Revert());
    }

    IEnumerator Revert()
    {
        yield return Wait.Seconds(revertDelay);
        (isClose, targetTransform) = (false, null);
        if (LeftView is { } view)
            CycleUnitsCam.Instance.GiveBack(view, leftAt);
        LeftView = null;
    }

    void LookAtUnitCenter(Entity unit)
    {
        if (CycleUnitsCam.Instance.Alive() && !KeepsStillFor(unit.Transform))
        {
            CycleUnitsCam.Instance.PanCameraToPointTime(unit.Transform.Position);
            LeftView = null;
        }
        targetTransform = null;
    }
}
