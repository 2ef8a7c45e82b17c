namespace CityBuilding;

// Dragging the view, its glide after the finger has gone, and the zoom.
public sealed partial class CameraManager
{
    /// <summary>Shares of the way that are covered in a second.</summary>
    const float following = 5, braking = 3, springing = 2;

    /// <summary>Metres in a frame: a glide that is slower ends, and a flick beyond the second glides at the third.</summary>
    const float leastGlide = 0.05f, wildFlick = 20, tamedFlick = 10;

    /// <summary>So far inside its bounds the zoom comes to rest.</summary>
    const float softBand = 2;

    /// <summary>The upper left and the lower right corner of what may be seen.</summary>
    public Transform CameraClampLeft = null!, CameraClampRight = null!;

    /// <summary>The least and the greatest size of what the camera shows.</summary>
    public float _minZoomFactor = 3, _maxZoomFactor = 30;

    /// <summary>How much smaller a notch of the wheel makes what the camera shows.</summary>
    public float wheelStep = 0.2f;

    /// <summary>The player may move the view; taps and item drags go on without this.</summary>
    public bool AllowPanning = true;

    int previousTouchCount;
    Vector3? panAnchor;
    float? pinchDistance;
    bool isPanning;

    /// <summary>How far the view glides in a frame, in metres along the ground.</summary>
    public Vector3 PanVelocity { get; private set; }

    bool IsAtRest => !Input.PointerHeld && !Input.PointerReleased && previousTouchCount == 0 && Input.Wheel == 0
        && PanVelocity == Vector3.Zero && (!AllowPanning || MainCamera.Size == Rested(MainCamera.Size));

    /// <summary>Corrects a place for the camera by as much as the room's edges are in sight from where it is now.</summary>
    public Vector3 ClampCamera(Vector3 proposal)
    {
        var metresToAPixel = MainCamera.HeightSeen(0) / Screen.Height;
        var (left, right) = (MainCamera.ToScreen(CameraClampLeft.Position), MainCamera.ToScreen(CameraClampRight.Position));
        var sideways = (left.X > -2 ? left.X : 0) + MathF.Min(right.X - Screen.Width, 0);
        var down = MathF.Max(Screen.Height - left.Y, 0) - MathF.Max(right.Y, 0);
        return proposal + (cameraTransform.Right * sideways + new Vector3(down, 0, down)) * metresToAPixel;
    }

    void UpdateScenePan()
    {
        var touches = Input.Touches;
        var count = touches.Count > 0 ? touches.Count : Input.PointerHeld ? 1 : 0;
        var hasCountChanged = count != previousTouchCount;
        previousTouchCount = count;
        if (isDraggingItem)
            return;
        if (count == 0)
            isPanning = false;
        else
            Drag(Under(count > 1 ? (touches[0].Point + touches[1].Point) / 2 : Input.Pointer, groundMask), hasCountChanged);
        if (!isPanning)
            UpdatePanInertia();
    }

    /// <summary>The ground that was under the finger is pulled back under it.</summary>
    void Drag(Vector3? ground, bool isNewGrip)
    {
        if (isNewGrip)
            panAnchor = ground;
        if (panAnchor - ground is not { } delta)
            return;
        isPanning |= delta.Length() >= leastDrag;
        if (!isPanning || !AllowPanning)
            return;
        PanVelocity = delta.Length() > wildFlick ? Vector3.Normalize(delta) * tamedFlick : delta;
        MoveBy(delta);
    }

    void UpdatePanInertia()
    {
        if (PanVelocity.Length() < leastGlide || !AllowPanning)
            PanVelocity = Vector3.Zero;
        else
            MoveBy(PanVelocity *= 1 - Share(braking));
    }

    void UpdateSceneZoom()
    {
        if (!AllowPanning || isDraggingItem)
            return;
        var size = Math.Clamp(MainCamera.Size + Pinch() - Input.Wheel * wheelStep, _minZoomFactor, _maxZoomFactor);
        // The last hair's breadth would never be covered, and the camera never rest.
        size = MathF.Abs(size - Rested(size)) < 0.005f ? Rested(size) : float.Lerp(size, Rested(size), Share(springing));
        if (size == MainCamera.Size)
            return;
        MainCamera.Size = size;
        MoveBy(Vector3.Zero);
    }

    /// <summary>Measured on the ground, so it ends by itself when the zoom has followed the fingers.</summary>
    float Pinch()
    {
        if (Input.Touches is not [var first, var second]
            || Under(first.Point, groundMask) - Under(second.Point, groundMask) is not { } between)
        {
            pinchDistance = null;
            return 0;
        }
        return ((pinchDistance ??= between.Length()) - between.Length()) / (2f * Screen.Width / Screen.Height);
    }

    /// <summary>A close-up may be nearer than the view otherwise stays.</summary>
    float Rested(float size)
    {
        var nearest = MathF.Min(_minZoomFactor + softBand, visited.OrNone()?.size ?? float.MaxValue);
        return MathF.Min(MathF.Max(size, nearest), _maxZoomFactor - softBand);
    }

    void MoveBy(Vector3 delta)
    {
        var place = cameraTransform.LocalPosition;
        cameraTransform.LocalPosition = Vector3.Lerp(place, ClampCamera(place + delta), Share(following));
    }

    static float Share(float perSecond) => Math.Clamp(perSecond * Time.Step, 0, 1);
}
