/// <summary>Lets the player move, turn and zoom the camera.</summary>
public sealed class LookAtPointInputCam : CameraControlBase, ILookAtPointController
{
    /// <summary>How far a stick must be moved before the camera follows.</summary>
    const float panTolerance = 0.25f;

    /// <summary>A notch of the wheel does as much as a trigger held for so many seconds.</summary>
    const float notch = 0.25f;

    /// <summary>From here on a held button pulls the view and is no click, as a share of the screen's height.</summary>
    const float pull = 0.015f;

    double rotateNext;
    Vector2 dragStart;
    bool hasDragged;

    /// <summary>The controller whose point this one moves.</summary>
    public LookAtPointCam lookAtPointCam = null!;

    /// <summary>How far one press of a key zooms.</summary>
    public float zoomIncrement = 2;

    /// <summary>How fast triggers and the wheel zoom, in degrees a second.</summary>
    public float zoomSpeed = 10;

    /// <summary>While one of these is enabled, the player can't move the camera.</summary>
    public List<CameraControlBase> ignoreInput = [];

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static LookAtPointInputCam Instance { get; private set; } = null!;

    /// <summary>A lesson on the screen doesn't stop the player's camera.</summary>
    public bool OverrideTutorialCamCheck { get; private set; }

    /// <summary>The real time at which the player last moved, turned or zoomed the view.</summary>
    public double LastMove { get; private set; } = double.NegativeInfinity;

    /// <summary>What he saw at that real time is no longer what he looks at.</summary>
    public static bool HasMovedSince(double time) => !(Instance.OrNone()?.LastMove < time);

    /// <summary>The player lets go of the view in this frame: whatever else a click of that button does wasn't meant.</summary>
    public bool EndsDrag => hasDragged && Actions["Drag View"].Released;

    public bool IsOverriding => true;
    public float ExtraZoom => 0;

    /// <summary>
    /// The player may move the camera. Ask once for each thing to do: after a checkpoint the first few askings are refused.
    /// </summary>
    public bool IsInputAllowed
    {
        get
        {
            if (!Moment.IsViewPlayers || IsAnyEnabled(ignoreInput)
                || Tutorial.IsTutorialDisplaying && !OverrideTutorialCamCheck)
                return false;
            if (CheckpointAction.inputAfterSave <= 0)
                return true;
            CheckpointAction.inputAfterSave--;
            return false;
        }
    }

    static ActionSet Actions => PlayerBindings.Instance.playerActions;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    public override void OnUpdate(CameraData data)
    {
        if (Actions["Drag View"].Pressed)
            (dragStart, hasDragged) = (Input.Pointer, false);
        hasDragged |= Vector2.Distance(Input.Pointer, dragStart) > Screen.Height * pull;
        if (!IsInputAllowed)
            return;
        if (IsInputAllowed)
            TurnByKeys();
        if (IsInputAllowed)
        {
            Zoom(Actions["Zoom Positive"], 1);
            Zoom(Actions["Zoom Negative"], -1);
        }
    }

    void TurnByKeys()
    {
        if (Actions["Rotate Anti-Clockwise"].Pressed)
            Turn(-1, pause: 0.5f);
        if (Actions["Rotate Clockwise"].Pressed)
            Turn(1, pause: 0.75f);
    }

    void Turn(int way, float pause)
    {
        TutorialEvents.onCameraRotation.Raise();
        LastMove = Time.RealNow;
        lookAtPointCam.TargetAngle += way * lookAtPointCam.rotationInterval;
        rotateNext = Time.Now + pause;
    }

    /// <summary>Keys bring the camera nearer, step by step; what moves by degrees narrows its view.</summary>
    void Zoom(InputAction action, int way)
    {
        var key = action.Bindings.Find(static binding => Input.Value(binding.Key) != 0).Key;
        var isWheel = key is Key.WheelUp or Key.WheelDown;
        // There it scrolls a list.
        if (isWheel && Interface.IsPointerOver)
            return;
        if (action.Value != 0)
            LastMove = Time.RealNow;
        if (IsGradual(key))
        {
            var seconds = isWheel ? notch : Time.Step;
            var degrees = action.Value * seconds * zoomSpeed;
            if (way > 0)
                manager.ZoomIn(degrees);
            else
                manager.ZoomOut(degrees);
        }
        else if (action.Pressed)
            lookAtPointCam.TargetZoom += way * zoomIncrement;
    }

    static bool IsGradual(Key key) =>
        key is >= Key.MouseLeft and <= Key.WheelDown or Key.LeftTrigger or Key.RightTrigger or >= Key.LeftStickUp;

    public Vector3 DoMovement(Vector3 old, Vector3 proposed)
    {
        if (!IsInputAllowed || Interface.Selected.Alive())
            return proposed;
        var way = Flat(manager.mainPosition.Right) * Pan("Pan Right", "Pan Left")
            + Flat(manager.mainPosition.Forward) * Pan("Pan Up", "Pan Down");
        var drag = Drag();
        if (way != Vector3.Zero || drag != Vector3.Zero)
        {
            TutorialEvents.onCameraMovement.Raise();
            LastMove = Time.RealNow;
        }
        var seconds = Time.Scale == 1 ? Time.SmoothStep : Time.RealStep;
        return proposed + way * (lookAtPointCam.movementSpeed * seconds) + drag;

        static Vector3 Flat(Vector3 direction) => Maths.Normalise(direction with { Y = 0 });
    }

    static float Pan(string forth, string back)
    {
        var value = Actions[forth].Value - Actions[back].Value;
        return MathF.Abs(value) > panTolerance ? value : 0;
    }

    /// <summary>The floor under the pointer stays under it. On a panel it has none: there only the keys move the view.</summary>
    Vector3 Drag() => Actions["Drag View"].Held && !Interface.IsPointerOver
        && manager.mainCamera.RayAt(Input.Pointer - Input.PointerMove).AtHeight(0) is { } before
        && manager.mainCamera.RayAt(Input.Pointer).AtHeight(0) is { } now
            ? before - now
            : Vector3.Zero;

    public void RotateCameraClockwise() => TurnByButton(-1);
    public void RotateCameraAntiClockwise() => TurnByButton(1);

    /// <summary>The buttons turn the level, the keys the camera: the other way round.</summary>
    void TurnByButton(int way)
    {
        if (Time.Now <= rotateNext)
            return;
        lookAtPointCam.TargetAngle += way * lookAtPointCam.rotationInterval;
        (rotateNext, LastMove) = (Time.Now + 0.5f, Time.RealNow);
    }

    public void SetTutorialCamCheck(bool ignore) => OverrideTutorialCamCheck = ignore;
}
