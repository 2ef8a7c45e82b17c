/// <summary>Circles around a point on the floor.</summary>
public sealed class LookAtPointCam : CameraControlBase
{
    List<ILookAtPointController> lookAtPointControllers = [];
    float currentZoom;
    float targetZoom;

    /// <summary>Metres from the swarm towards the middle of the level at which a new battle looks.</summary>
    public float openingLead;

    /// <summary>How fast the player moves the point, in metres a second.</summary>
    public float movementSpeed = 10;

    /// <summary>How fast the camera turns at most, in degrees a second.</summary>
    public float rotationSpeed = 10;

    /// <summary>The direction from the point to the camera.</summary>
    public Vector3 offset;

    /// <summary>Degrees for one turn.</summary>
    public float rotationInterval = 90;

    /// <summary>How far the camera looks down, and what is added to every heading.</summary>
    public Vector2 rotationOffset;

    /// <summary>The camera's least and greatest height.</summary>
    public Vector2 zoomBounds;

    /// <summary>How quickly the camera closes in on the zoom that is wanted.</summary>
    public float zoomSpeed = 1;

    /// <summary>Shows where the point is.</summary>
    public Transform? tempLookAtPosition;

    /// <summary>Where the battle is heard from: 0 at the camera, 1 at the point.</summary>
    public float audioLerp = 0.5f;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static LookAtPointCam Instance { get; private set; } = null!;

    [GameSave] public float TargetAngle { get; set; }

    /// <summary>The point that the camera looks at. Setting it goes there at once.</summary>
    [GameSave] public Vector3 LookAtPoint
    {
        get => manager.mainPosition.Position - Around(manager.mainPosition.Rotation);
        set => manager.mainPosition.Position = value + Around(manager.mainPosition.Rotation);
    }

    /// <summary>
    /// Where the view rests, or will once the player has it back, or once it has come to whom it is brought: a load goes there at once.
    /// </summary>
    [GameSave] public Vector3 Goal
    {
        get => UnitFollowAtCommand.Instance.OrNone()?.LeftView ?? TrackingCam.Instance.OrNone()?.LeftView
            ?? (CycleUnitsCam.Instance.OrNone() is not { IsOverriding: true } way ? LookAtPoint
            : way.IsGivingBack ? way.Goal
            : CameraBoundsLimiter.ToShow(way.Goal));
        set => LookAtPoint = value;
    }

    /// <summary>How far the camera is to come in, in metres from its highest place.</summary>
    [GameSave] public float TargetZoom
    {
        get => targetZoom;
        set => targetZoom = Math.Clamp(value, 0, TotalZoomDistance);
    }

    /// <summary>How far the camera has come in, in metres from its highest place. Setting it goes there at once.</summary>
    public float CurrentZoom
    {
        get => currentZoom;
        set
        {
            var point = LookAtPoint;
            TargetZoom = value;
            currentZoom = targetZoom;
            LookAtPoint = point;
        }
    }

    public Quaternion TargetRotation =>
        Maths.FromAngles(new(rotationOffset.X, TargetAngle + rotationOffset.Y, 0));

    public float TotalZoomDistance => Vector3.Distance(At(zoomBounds.X), At(zoomBounds.Y));

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
        lookAtPointControllers = GetAll<ILookAtPointController>();
        tempLookAtPosition.OrNone()?.Object.SetParent(null);
    }

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        Reset();
    }

    /// <summary>A new battle begins at the swarm, with some of what lies before it in view.</summary>
    public override async Task OnPostLoadFirst()
    {
        await base.OnPostLoadFirst();
        var units = LifeformManager.Instance;
        var lead = units.Matriarch.OrNone() ?? units.AlienCharacterEntities.FirstOrDefault();
        if (lead.Alive())
            LookAtPoint = Tarnwick.Grid.Instance.OrNone() is { } grid
                ? Maths.MoveToward(lead.Transform.Position, grid.Bounds.Centre, openingLead)
                : lead.Transform.Position;
    }

    /// <summary>Takes over the camera as it stands, turned to the nearest heading.</summary>
    public void Reset()
    {
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalRotation = Quaternion.Identity;
        var rig = manager.mainPosition;
        rig.Rotation = manager.mainCamera.Transform.Rotation;
        ResetSnappedAngle();
        rig.Rotation = TargetRotation;
        var height = (rig.Position.Y - zoomBounds.X) / (zoomBounds.Y - zoomBounds.X);
        currentZoom = targetZoom = TotalZoomDistance * (1 - Math.Clamp(height, 0, 1));
    }

    /// <summary>Turns the camera to the nearest of its headings.</summary>
    public void ResetSnappedAngle() =>
        TargetAngle = MathUtil.Round(Maths.ToAngles(manager.mainPosition.Rotation).Y - rotationOffset.Y, rotationInterval);

    public void SetRotationY(float yaw) => TargetAngle = yaw;

    public void SetTempLookAtPosition()
    {
        if (tempLookAtPosition.Alive())
            tempLookAtPosition.Position = LookAtPoint;
    }

    public override void OnUpdate(CameraData data)
    {
        var point = MovePoint(data.position - Around(data.rotation));
        Turn(data);
        Zoom();
        point.Y = Maths.MoveToward(point.Y, 0, MathF.Abs(point.Y) * Time.RealStep * movementSpeed);
        data.position = point + Around(data.rotation);
        data.audioPosition = Vector3.Lerp(data.position, point, Math.Clamp(audioLerp, 0, 1));
    }

    Vector3 MovePoint(Vector3 point)
    {
        var old = LookAtPoint;
        foreach (var controller in lookAtPointControllers)
            if (controller is CameraControlBase { enabled: true } component && component.Alive())
                point = controller.DoMovement(old, point);
        return point;
    }

    void Turn(CameraData data) => data.rotation = InitialisationManager.initialising
        ? TargetRotation
        : Maths.RotateToward(data.rotation, TargetRotation, rotationSpeed * Time.SmoothStep);

    void Zoom()
    {
        // The bounds may have changed.
        var goal = TargetZoom = targetZoom;
        foreach (var controller in lookAtPointControllers)
            goal += controller.ExtraZoom * TotalZoomDistance;
        var step = Time.RealStep * zoomSpeed * MathF.Abs(goal - currentZoom);
        currentZoom = Math.Clamp(Maths.MoveToward(currentZoom, goal, step), 0, TotalZoomDistance);
    }

    /// <summary>Where a place would have to be to look as it does when the camera looks at that point, at the player's own zoom.</summary>
    public Vector3 AsSeenFrom(Vector3 point, Vector3 place) =>
        place + manager.mainPosition.Position - point - Around(manager.mainPosition.Rotation, targetZoom);

    /// <summary>From the point to a camera that looks in this direction.</summary>
    Vector3 Around(Quaternion rotation) => Around(rotation, currentZoom);

    Vector3 Around(Quaternion rotation, float zoom) => Vector3.Transform(TotalOffset(zoom), Maths.Yaw(Maths.ToAngles(rotation).Y));

    /// <summary>From the point to the camera at a zoom, looking north.</summary>
    Vector3 TotalOffset(float zoom)
    {
        Vector3 far = At(zoomBounds.Y), near = At(zoomBounds.X);
        return Vector3.Lerp(far, near, Math.Clamp(zoom / Vector3.Distance(near, far), 0, 1));
    }

    Vector3 At(float height) => offset * (height / offset.Y);
}
