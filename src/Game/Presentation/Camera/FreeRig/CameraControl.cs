/// <summary>
/// A camera rig that needs no others: it pans, turns in quarters, zooms and visits the swarm. Battles use the chain of the
/// <see cref="CameraManager"/> instead. It moves by a fixed step in each frame, so a faster machine makes it quicker.
/// </summary>
public sealed partial class CameraControl : Component
{
    const float zoomStep = 0.2f, sinkSpeed = 200;

    /// <summary>The camera, a child of the rig.</summary>
    public Camera cam = null!;

    /// <summary>Metres a second that the rig moves, and quarter turns a second that it turns.</summary>
    public int movementSpeed = 1, rotationSpeed = 1;

    /// <summary>How far the camera has come in: from 0, where it stands in the data, to 1.</summary>
    public float zoom;

    /// <summary>Metres that the whole zoom brings it forward.</summary>
    public float maxZoom = 4;

    /// <summary>How quickly the zoom follows the keys.</summary>
    public float zoomSpeed = 10;

    /// <summary>On a full screen, the pointer at an edge pans.</summary>
    public bool allowEdgePanning = true;

    /// <summary>Holds the player's ears between the rig and the camera.</summary>
    public TransformLerp? audioListenerLerp;

    /// <summary>Seconds from one unit to the next.</summary>
    public float tabCycleTime = 1;

    /// <summary>Takes the rig's place when a list asks for it.</summary>
    public Transform? tempCamTransform;

    Vector3 startingPosition;
    Quaternion startingRotation;
    bool mayTurn, rotating, isCameraPanning, applicationFocus = true;
    float targetYRotation;
    Routine? panningCo;

    public static CameraControl? Instance { get; private set; }

    /// <summary>While set, the camera stands where this does.</summary>
    public Transform? OverrideTransform { get; set; }

    /// <summary>While set, the player only waits.</summary>
    public FocusPoint? Focus { get; set; }

    public float OriginalFOV { get; private set; } = 90;
    public float FieldOfView { get => cam.FieldOfView; set => cam.FieldOfView = value; }
    public float TargetZoom { get; private set; }
    public Vector3 TargetCameraRotation => Transform.Angles with { Y = targetYRotation };

    public bool IsInputAllowed => Cutscene.current.OrNone() is not { allowInput: false }
        && TimeManager.Instance.OrNone() is not { paused: true }
        && Focus.OrNone() is null or { finished: true, IsFinishedLinger: true }
        && !isCameraPanning;

    static PlayerActions Actions => PlayerBindings.Instance.playerActions;

    protected override void OnCreate()
    {
        Instance = this;
        (startingPosition, startingRotation) = (cam.Transform.LocalPosition, cam.Transform.LocalRotation);
        (targetYRotation, OriginalFOV) = (Transform.Angles.Y, cam.FieldOfView);
        mayTurn = Object.Children.Any(child => child.Name == "RotationPoint");
    }

    protected override void OnFocus(bool hasFocus) => applicationFocus = hasFocus;

    protected override void OnLateStep()
    {
        audioListenerLerp.OrNone()?.ratio = OverrideTransform.Alive() ? 1 : 0.5f;
        if (OverrideTransform.Alive())
        {
            (cam.Transform.Position, cam.Transform.Rotation) = (OverrideTransform.Position, OverrideTransform.Rotation);
            return;
        }
        if (!Focus.Alive() && IsInputAllowed)
        {
            if (Actions.cycleUnitsPositive.Pressed && !Cutscene.current.Alive())
                CycleUnit();
            Transform.Position = Maths.MoveToward(Transform.Position, Transform.Position with { Y = 0 }, sinkSpeed * Time.Step);
            CameraMovement(Time.FixedStep);
            CameraRotationInput(Time.FixedStep);
        }
        HandleZoom(Time.FixedStep, 0);
    }

    public void CycleUnit()
    {
        if (GameStateManager.IsOver || !TurnManager.IsPlayersTurn)
            return;
        var swarm = LifeformManager.Instance.AllEntities.Living()
            .FindAll(unit => unit.IsAlive && unit.faction == Faction.Alien && unit.uiInfo.OrNone() is { canBeSelected: true });
        if (swarm.Count == 0)
            return;
        var next = swarm[(swarm.IndexOf(FindInteractableObjects.SelectedUnit.OrNone() ?? swarm[0]) + 1) % swarm.Count];
        var thing = next.hidingSpot.OrNone()?.Object.OrNone() ?? next.Object;
        FindInteractableObjects.Instance.Select(thing);
        panningCo?.Stop();
        panningCo = Run(PanCameraToPointTime(thing.Transform.Position, tabCycleTime));
    }

    public void CameraMovement(float delta)
    {
        var (up, left, down, right) = (Actions.panUp.Held, Actions.panLeft.Held, Actions.panDown.Held, Actions.panRight.Held);
        if (allowEdgePanning && Screen.IsFull && applicationFocus)
        {
            var pointer = TarnwickCursor.CursorPos;
            // The cursor never goes below the first row.
            down |= AtEdge(pointer.Y <= 1);
            up |= AtEdge(pointer.Y > Screen.Height - 2);
            left |= AtEdge(pointer.X < 1);
            right |= AtEdge(pointer.X > Screen.Width - 2);
        }
        Transform.Position += (Transform.Forward * Way(up, down) + Transform.Right * Way(right, left)) * delta * movementSpeed;

        bool AtEdge(bool touches)
        {
            delta *= touches ? 0.5f : 1;
            return touches;
        }
    }

    public void CameraRotationInput(float delta)
    {
        if (mayTurn && !rotating && Way(Actions.rotateCW.Pressed, Actions.rotateCCW.Pressed) is not 0 and var way)
            Run(Rotate(90 * way, delta));
        cam.Transform.LocalRotation = startingRotation;
    }

    public void HandleZoom(float delta, float extraZoom)
    {
        if (IsInputAllowed)
            TargetZoom += zoomStep * Way(Actions.zoomNegative.Value > 0, Actions.zoomPositive.Value > 0);
        var goal = (TargetZoom = Math.Clamp(TargetZoom, 0, 1)) + extraZoom;
        zoom = Maths.MoveToward(zoom, goal, MathF.Abs(goal - zoom) * delta * zoomSpeed);
        cam.Transform.LocalPosition =
            startingPosition + Vector3.Transform(Vector3.UnitZ, startingRotation) * maxZoom * Math.Clamp(zoom, 0, 1);
    }

    public void DistanceZoom(float wantedZoom) => TargetZoom = wantedZoom;
    public void UpdateMaxZoom(float maxZoom) => this.maxZoom = maxZoom;

    public void UpdateTempCamTransform()
    {
        if (tempCamTransform.Alive())
            (tempCamTransform.Position, tempCamTransform.Rotation) = (Transform.Position, Transform.Rotation);
    }

    static int Way(bool forth, bool back) => (forth ? 1 : 0) - (back ? 1 : 0);
}
