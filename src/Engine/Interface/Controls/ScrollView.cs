namespace Engine;

/// <summary>A window on something longer, moved by wheel, by pulling, or with its scroll bar.</summary>
public sealed class ScrollView : Component, IScrollListener, IDragListener
{
    const float Notch = 60;

    /// <summary>The share of a push that is left after a second.</summary>
    const float Glide = 0.135f;

    /// <summary>What moves: below this object, held to its top.</summary>
    public RectTransform? Content;

    /// <summary>Shows and sets how far it has moved; hidden while everything fits.</summary>
    public ScrollBar? Bar;

    /// <summary>It runs from left to right, and its content is held to its left edge.</summary>
    public bool Sideways;

    float offset;
    SceneObject? revealed;

    /// <summary>How fast its content moves by itself, in canvas units a second; that dies down.</summary>
    public Vector2 Velocity { get; set; }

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

    /// <summary>How far it can move.</summary>
    public float Spare => Content.Alive() ? MathF.Max(Along(Content.Size - Rect.Size), 0) : 0;

    public void OnScroll(float notches) => Offset -= notches * Notch;
    public void OnDrag(Vector2 at) => Offset += Onward(Input.PointerMove) / Rect.Scale.Y;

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
        {
            Bar.Size = Along(Content.Size) > 0 ? Along(Rect.Size) / Along(Content.Size) : 1;
            Bar.Object.SetActive(Spare > 0);
        }
        Offset = offset + Onward(Velocity) * Time.RealStep;
        Velocity = Velocity.Length() > 1 ? Velocity * MathF.Pow(Glide, Time.RealStep) : Vector2.Zero;
        if (revealed != Interface.Selected)
            Reveal(revealed = Interface.Selected);
        Content.Place = Sideways ? Content.Place with { X = -offset } : Content.Place with { Y = offset };
    }

    /// <summary>Keys and controller can select what has scrolled out of sight.</summary>
    void Reveal(SceneObject? element)
    {
        if (!element.Alive() || Input.PointerHeld || element.Transform is not RectTransform rect || element.Above<ScrollView>() != this)
            return;
        var low = Rect.ToLocal(rect.ToWorld(new(rect.Corner, 0))).AsVector2() - Rect.Corner;
        Offset += Onward(Vector2.Max(-low, Vector2.Zero) - Vector2.Max(low + rect.Size - Rect.Size, Vector2.Zero));
    }

    float Along(Vector2 size) => Sideways ? size.X : size.Y;

    /// <summary>How far a movement of the content leads toward its end.</summary>
    float Onward(Vector2 move) => Sideways ? -move.X : move.Y;

    void Follow(float value) => offset = (1 - value) * Spare;
}
