namespace Engine;

/// <summary>A window on something longer, moved by wheel, by pulling, or with its scroll bar.</summary>
public sealed class ScrollView : Component, IScrollListener, IDragListener
{
    const float Notch = 60;

    /// <summary>What moves: below this object, held to its top.</summary>
    public RectTransform? Content;

    /// <summary>Shows and sets how far it has moved.</summary>
    public ScrollBar? Bar;

    float offset;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>How far it has moved down from the top, in canvas units.</summary>
    public float Offset
    {
        get => offset;
        set
        {
            offset = Math.Clamp(value, 0, Spare);
            if (Bar.Alive())
                Bar.Value = Spare > 0 ? 1 - offset / Spare : 1;
        }
    }

    float Spare => Content.Alive() ? MathF.Max(Content.Size.Y - Rect.Size.Y, 0) : 0;

    public void OnScroll(float notches) => Offset -= notches * Notch;
    public void OnDrag(Vector2 at) => Offset += Input.PointerMove.Y / Rect.Scale.Y;

    protected internal override void OnAttach() => Object.BecomeRectangle();

    protected internal override void OnEnable()
    {
        if (Bar.Alive())
            Bar.OnChange.Add(Follow);
    }

    protected internal override void OnDisable()
    {
        if (Bar.Alive())
            Bar.OnChange.Remove(Follow);
    }

    protected internal override void OnLateStep()
    {
        if (!Content.Alive())
            return;
        if (Bar.Alive())
            Bar.Size = Content.Size.Y > 0 ? Rect.Size.Y / Content.Size.Y : 1;
        Offset = offset;
        Content.Place = Content.Place with { Y = offset };
    }

    void Follow(float value) => offset = (1 - value) * Spare;
}
