namespace Engine;

/// <summary>Turns what the pointer does into what elements hear.</summary>
static class Pointing
{
    static readonly List<SceneObject> hovered = [], above = [];

    /// <summary>What must stay for the press to become a click.</summary>
    static readonly List<SceneObject> held = [];

    static SceneObject? pressed, clicked, dragged;
    static Vector2 pressedAt;
    static bool isDragging, hasPressedNothing, hasPressedBehind;

    /// <summary>In this frame the pointer was let go over an element, or where the press was still meant for one.</summary>
    public static bool WasReleasedOver { get; private set; }

    public static void Step()
    {
        var isAway = Input.IsPointerAway || Input.LastDevice == Device.Touch && !Input.PointerHeld && !Input.PointerReleased;
        var top = isAway ? null : Interface.At(Input.Pointer);
        Hover(top);
        Attention.Point(Listeners.Above<IPressListener>(top));
        if (Input.PointerPressed)
            hasPressedBehind = !top.Alive() && !Attention.HasSeenPoint;
        WasReleasedOver = Input.PointerReleased && (top.Alive() || hasPressedBehind);
        if (Input.PointerPressed || IsAwaited(top))
            Press(top);
        hasPressedNothing = !pressed.Alive() && (Input.PointerPressed || hasPressedNothing && Input.PointerHeld);
        CancelWhatVanished();
        if (Input.PointerHeld)
            Drag();
        if (Input.PointerReleased)
            Release(top);
        if (Input.Wheel != 0 && Listeners.Above<IScrollListener>(top) is var scrolled && scrolled.Alive())
            Listeners.Tell<IScrollListener>(scrolled, static listener => listener.OnScroll(Input.Wheel));
    }

    public static void SpendPress() => hasPressedNothing = false;

    public static void Reset()
    {
        WasReleasedOver = false;
        hovered.Clear();
        held.Clear();
        pressed = clicked = dragged = null;
    }

    static void Hover(SceneObject? top)
    {
        above.Clear();
        for (; top.Alive(); top = top.Parent)
            above.Add(top);
        for (var i = 0; i < hovered.Count; i++)
            if (!above.Contains(hovered[i]))
            {
                var left = hovered[i];
                hovered.RemoveAt(i--);
                if (left.Alive())
                    Listeners.Tell<IHoverListener>(left, static listener => listener.OnPointerExit());
            }
        foreach (var element in above)
            if (!hovered.Contains(element))
            {
                hovered.Add(element);
                Listeners.Tell<IHoverListener>(element, static listener => listener.OnPointerEnter());
            }
    }

    /// <summary>Who has pressed there before it came goes on holding it.</summary>
    static bool IsAwaited(SceneObject? top) => hasPressedNothing && Input.PointerHeld
        && !Input.HasMovedFrom(pressedAt) && Listeners.Above<IHoldListener>(top).Alive();

    /// <summary>
    /// Whatever is pressed, the selection goes there; beside everything that can be selected, it ends. So the world never
    /// shares a tap with a button that was clicked before.
    /// </summary>
    static void Press(SceneObject? top)
    {
        var target = Listeners.Above<IPressListener>(top);
        if (target.Alive() && !Attention.Takes(target, byPointer: true))
            return;
        var selected = Listeners.Above<ISelectListener>(top);
        Interface.Select(selected.OrNone()?.Get<Control>().OrNone() is { Reachable: false } ? null : selected);
        (pressed, clicked, dragged) = (target, Listeners.Above<IClickListener>(top), Listeners.Above<IDragListener>(top));
        (pressedAt, isDragging) = (Input.Pointer, false);
        held.Clear();
        held.AddRange(new[] { pressed, clicked }.Living());
        if (pressed.Alive())
            Listeners.Tell<IPressListener>(pressed, static listener => listener.OnPointerDown(Input.Pointer));
    }

    /// <summary>A control that goes while it is held is let go, and nothing that takes its place is clicked.</summary>
    static void CancelWhatVanished()
    {
        if (held.Exists(static element => !element.Alive() || !element.Active))
            Cancel();
    }

    static void Cancel()
    {
        held.Clear();
        var control = pressed;
        pressed = clicked = null;
        // Switched off or not, it learns that the press is over.
        if (control.Alive())
            foreach (var listener in control.GetAll<IPressListener>())
                Guard.Call(listener, static listener => listener.OnPointerUp(Input.Pointer));
    }

    static void Drag()
    {
        if (!dragged.Alive())
            return;
        if (!isDragging && dragged != pressed && !Input.HasMovedFrom(pressedAt))
            return;
        // A list that is pulled by one of its buttons moves, and the button isn't clicked.
        if (!isDragging && dragged != pressed)
            Cancel();
        isDragging = true;
        Listeners.Tell<IDragListener>(dragged, static listener => listener.OnDrag(Input.Pointer));
    }

    static void Release(SceneObject? top)
    {
        var (control, click) = (pressed, clicked);
        pressed = clicked = dragged = null;
        held.Clear();
        if (control.Alive())
            Listeners.Tell<IPressListener>(control, static listener => listener.OnPointerUp(Input.Pointer));
        if (click.Alive() && Listeners.Above<IClickListener>(top) == click)
            Listeners.Tell<IClickListener>(click, static listener => listener.OnPointerClick());
    }
}
