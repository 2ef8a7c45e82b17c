namespace CityBuilding;

/// <summary>Where in the world a gesture happened; the origin for a tap on an item.</summary>
public sealed record CameraEvent(Vector3 point);

/// <summary>The hub's camera: makes pointer and fingers into taps, into dragging an item, and into moving the view.</summary>
public sealed partial class CameraManager : Component
{
    const float reach = 1000;

    /// <summary>Metres that a finger travels before it drags anything.</summary>
    const float leastDrag = 0.2f;

    /// <summary>None outside the hub.</summary>
    public static CameraManager? instance;

    /// <summary>Orthographic, and looking south-west; the main camera when left empty.</summary>
    public Camera MainCamera = null!;

    /// <summary>The transform by which the camera is moved.</summary>
    public Transform cameraTransform = null!;

    public readonly EventList<CameraEvent> OnItemTap = new(), OnItemDragStart = new(), OnItemDrag = new(), OnTapGround = new();
    public readonly EventList<CameraEvent?> OnItemDragStop = new();

    int itemMask, groundMask, dragMask;
    Vector3? tapItemStart;

    /// <summary>An item is dragged by tapping it once, then pressing again and moving.</summary>
    bool isItemTapped, isDraggingItem;

    protected override void OnCreate()
    {
        TheOne.LastWins(ref instance, this);
        (itemMask, groundMask, dragMask) =
            (Layers.Mask("ItemCollider"), Layers.Mask("GroundCollider"), Layers.Mask("ItemDragCollider"));
    }

    // No camera runs before all of a scene is created.
    protected override void OnEnable() => MainCamera = MainCamera.OrNone() ?? Camera.Main!;

    protected override void OnLateStep()
    {
        // Asking what lies under the pointer walks every canvas.
        if (IsAtRest)
            return;
        // What a screen interrupts doesn't go on behind it, or later.
        if (Interface.Selected.Alive())
        {
            (previousTouchCount, isPanning, PanVelocity) = (0, false, Vector3.Zero);
            return;
        }
        // Who has taken hold of the floor keeps it over a button, too, and no button stops a glide.
        var isOverButton = Interface.IsPointerOver;
        if (isOverButton && previousTouchCount == 0)
        {
            UpdatePanInertia();
            return;
        }
        if (!isOverButton)
            UpdateBaseItemTap();
        UpdateBaseItemMove();
        if (!isOverButton)
            UpdateGroundTap();
        UpdateScenePan();
        UpdateSceneZoom();
    }

    void UpdateBaseItemTap()
    {
        if (!Input.PointerReleased || Input.PointerPressed || isPanning || isDraggingItem)
            return;
        if (isItemTapped = Under(Input.Pointer, itemMask) is not null)
            OnItemTap.Raise(new(Vector3.Zero));
    }

    void UpdateBaseItemMove()
    {
        if (Input.PointerPressed)
            (tapItemStart, isDraggingItem) = (Under(Input.Pointer, groundMask), false);
        if (Input.PointerHeld && isItemTapped && tapItemStart is { } start && Under(Input.Pointer, dragMask) is { } point
            && Vector3.Distance(point, start) >= leastDrag)
        {
            if (!isDraggingItem)
                OnItemDragStart.Raise(new(point));
            isDraggingItem = true;
            OnItemDrag.Raise(new(point));
        }
        if (!Input.PointerReleased)
            return;
        tapItemStart = null;
        if (!isDraggingItem)
            return;
        isDraggingItem = false;
        OnItemDragStop.Raise(null);
    }

    void UpdateGroundTap()
    {
        if (Input.PointerReleased && !isItemTapped && !isPanning && Under(Input.Pointer, groundMask) is { } point)
            OnTapGround.Raise(new(point));
    }

    Vector3? Under(Vector2 pixel, int mask)
    {
        var ray = MainCamera.RayAt(pixel);
        return Physics.Ray(ray.From, ray.Direction, out var hit, reach, mask) ? hit.Point : null;
    }
}
