namespace Engine;

/// <summary>
/// Something on a canvas that the player works. Its two switches differ: one that isn't interactable is still there and
/// looks locked; one that isn't enabled hears nothing.
/// </summary>
public abstract class Control : Component, IHoverListener, IPressListener, ISelectListener
{
    static readonly Colour hoveredTint = new(1.45f, 1.45f, 1.45f, 1.6f), pressedTint = new(0.75f, 0.75f, 0.75f, 1.3f);

    static readonly List<Control> running = [];

    /// <summary>False locks it, and it looks so.</summary>
    public bool Interactable = true;

    /// <summary>What shows its state; else the first graphic of its own object.</summary>
    public Graphic? Face;

    /// <summary>What a picture that is its face shows while it is hovered, pressed or locked; none keeps the picture's own.</summary>
    public Sprite? HoveredSprite, PressedSprite, LockedSprite;

    /// <summary>How much is seen of it, and of all that stands on it, while it is locked.</summary>
    public float LockedAlpha = 0.4f;

    /// <summary>Where the keys lead from here. A side that is left open leads to the nearest control there.</summary>
    public Control? Up, Down, Left, Right;

    /// <summary>A side that is left open leads nowhere.</summary>
    public bool OnlyNamedSides;

    /// <summary>False keeps keyboard and controller away: also after a click on it, the keys belong to the game.</summary>
    public bool Reachable = true;

    /// <summary>It closes its screen, as the cross in the corner does: the keys come to it only where nothing else lies.</summary>
    public bool LeadsOut;

    bool isHovered, isPressed;

    internal static List<Control> Running => running;

    /// <summary>A locked control fades with all that stands on it.</summary>
    internal float Alpha { get; private set; } = 1;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The player may use it now, and so say all groups above it.</summary>
    public bool IsUsable => Interactable && IsAtHand;

    /// <summary>It is there, and no group above it is locked; it may be locked itself.</summary>
    public bool IsAtHand
    {
        get
        {
            if (!IsActiveAndEnabled)
                return false;
            for (var at = Object; at.Alive(); at = at.Parent)
                if (at.Get<CanvasGroup>() is var group && group.Alive() && group.enabled && !group.Interactable)
                    return false;
            return true;
        }
    }

    public void Select() => Interface.Select(Object);

    public virtual void OnPointerEnter() => isHovered = true;
    public virtual void OnPointerExit() => isHovered = false;
    public virtual void OnPointerDown(Vector2 at) => isPressed = true;
    public virtual void OnPointerUp(Vector2 at) => isPressed = false;
    public virtual void OnSelect() { }
    public virtual void OnDeselect() { }

    /// <summary>What a key toward one side does before it leads on; true when that was all.</summary>
    internal virtual bool TakesStep(Vector2 way) => false;

    protected internal override void OnAttach() => Object.BecomeRectangle();

    protected internal override void OnCreate()
    {
        if (!Face.Alive())
            Face = Get<Graphic>();
    }

    protected internal override void OnStep()
    {
        var share = MathF.Min(Time.RealStep * 16, 1);
        var isUsable = IsUsable;
        Alpha += ((isUsable ? 1 : LockedAlpha) - Alpha) * share;
        if (!Face.Alive())
            return;
        // Who works the screen by keys has the pointer lying somewhere, perhaps unseen.
        var isKeyed = Interface.Selected.Alive() && Input.LastDevice is Device.Keyboard or Device.Controller;
        var (tint, sprite) = !isUsable ? (Colour.White, LockedSprite)
            : isPressed ? (pressedTint, PressedSprite)
            : (isKeyed ? Interface.Selected == Object : isHovered) ? (hoveredTint, HoveredSprite)
            : (Colour.White, null);
        if (Face is Picture picture)
            picture.StateSprite = sprite;
        if (Face.StateTint != tint)
            Face.StateTint = Colour.Lerp(Face.StateTint, tint, share);
    }

    protected internal override void OnDisable()
    {
        (isHovered, isPressed) = (false, false);
        if (Interface.Selected == Object)
            Interface.Select(null);
    }

    private protected override void OnRunning(bool runs)
    {
        if (runs)
            running.Add(this);
        else
            running.Remove(this);
    }

    /// <summary>A point of the screen as a share of a rectangle: 0 at its lower left corner, 1 at its upper right one.</summary>
    private protected static Vector2 ShareOf(RectTransform rect, Vector2 pixel)
    {
        if (rect.Object.Above<Canvas>() is var canvas && !canvas.Alive() || canvas.Under(pixel) is not { } point)
            return Vector2.Zero;
        var local = rect.ToLocal(point);
        return (new Vector2(local.X, local.Y) - rect.Corner) / Vector2.Max(rect.Size, new(0.001f));
    }
}
