/// <summary>Tells which way the pointer was last pulled over its element; no way for a tap.</summary>
public sealed class SwipeIdentity : Component, IPressListener, IDragListener, IHoverListener
{
    public readonly EventList<Vector2> OnSwipe = new();

    bool isDragging;
    Vector2 prevPos, currentPos;

    public void OnPointerDown(Vector2 at) => (isDragging, prevPos, currentPos) = (true, at, at);

    public void OnPointerEnter()
    {
        // A mouse that merely passes over swipes nothing.
        if (Input.PointerHeld)
            OnPointerDown(Input.Pointer);
    }

    public void OnDrag(Vector2 at)
    {
        if (isDragging && at != currentPos)
            (prevPos, currentPos) = (currentPos, at);
    }

    public void OnPointerUp(Vector2 at) => End();
    public void OnPointerExit() => End();

    void End()
    {
        if (!isDragging)
            return;
        isDragging = false;
        OnSwipe.Raise(Maths.Normalise(new(currentPos - prevPos, 0)).AsVector2());
    }
}
