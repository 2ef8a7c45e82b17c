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

    /// <summary>What the player looked at as he gave the last order, and the real time.</summary>
    (Entity? Unit, Vector3 View, double At) order;

    /// <summary>What he looked at before the camera came close to a blow, and the real time.</summary>
    (Vector3 View, double At)? left;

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

    /// <summary>What the player is to find again after a blow: not once he has moved the view himself.</summary>
    public Vector3? LeftView => left is var (view, at) && !LookAtPointInputCam.HasMovedSince(at) ? view : null;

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
        // An attack's own walk is another command, and no order.
        if (targetTransform.Alive() && unit!.actions.OrNone()?.activeActions.Count < 2)
            order = (unit, lookAtPointCam.Goal, Time.RealNow);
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
        if (!isClose && IsUnderMouse && Moment.IsPlayers && CycleUnitsCam.Instance.Alive())
        {
            // Since the order the camera may have gone along with the attacker, or with another of his group.
            var isOrdered = order.Unit.Alive() && (order.Unit == attacker || attacker.isGroupAttacking)
                && attacker.actions.OrNone()?.activeActions.Count > 0 && !LookAtPointInputCam.HasMovedSince(order.At);
            left = isOrdered ? (order.View, order.At) : (lookAtPointCam.Goal, Time.RealNow);
            // The view may be far from the blow, and to follow would take too long.
            if (attacker.faction == AllowedFaction)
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
        // Meanwhile somebody may have been told to walk on.
        (isClose, targetTransform) = (false, order.Unit.OrNone() is { movement.IsMoving: true } walker ? walker.Transform : null);
        if (LeftView is { } view)
            CycleUnitsCam.Instance.GiveBack(view);
        left = null;
    }

    void LookAtUnitCenter(Entity unit)
    {
        targetTransform = null;
        // Who goes on to another has left what he saw as he gave the order.
        if (unit != order.Unit)
            order = default;
        var before = LeftView;
        left = null;
        // That ends the close-up at once: later, the view would go away from under the next click.
        if (before is { } view && IsWellSeenFrom(view))
        {
            CycleUnitsCam.Instance.GiveBack(view);
            isClose = false;
        }
        else if (CycleUnitsCam.Instance.Alive() && !IsClicked && !IsWellSeenFrom(lookAtPointCam.Goal))
            CycleUnitsCam.Instance.PanCameraToPointTime(unit.Transform.Position);

        bool IsWellSeenFrom(Vector3 point) => KeepsStillFor(lookAtPointCam.AsSeenFrom(point, unit.Transform.Position));
    }

    /// <summary>Whoever clicks on somebody sees him, also at the picture's edge.</summary>
    static bool IsClicked => IsUnderMouse && FindInteractableObjects.Instance.OrNone() is { } taps
        && taps.Selectable.Alive() && taps.Interactable == taps.Selectable;
}
