namespace Engine;

/// <summary>A value between two ends, set by dragging or with the keys.</summary>
public sealed class Slider : Control, IDragListener
{
    /// <summary>Hears of every new value.</summary>
    public readonly EventList<float> OnChange = new();

    /// <summary>The values at its two ends.</summary>
    public float Low, High = 1;

    /// <summary>Only whole numbers.</summary>
    public bool Whole;

    /// <summary>From bottom to top instead of left to right.</summary>
    public bool Upright;

    /// <summary>Filled up to the value.</summary>
    public Picture? Bar;

    /// <summary>Moves with the value, within its parent.</summary>
    public RectTransform? Handle;

    /// <summary>Where it stands at first.</summary>
    [Data] float value;

    /// <summary>Setting it tells the listeners, whoever sets it.</summary>
    public float Value
    {
        get => value;
        set
        {
            value = Fitting(value);
            if (value == this.value)
                return;
            this.value = value;
            Show();
            OnChange.Raise(value);
        }
    }

    float Share => High == Low ? 0 : (value - Low) / (High - Low);

    public override void OnPointerDown(Vector2 at)
    {
        base.OnPointerDown(at);
        OnDrag(at);
    }

    public void OnDrag(Vector2 at)
    {
        if (!IsUsable)
            return;
        var track = Handle.Alive() && Handle.Object.Parent.OrNone()?.Transform is RectTransform parent ? parent : Rect;
        var share = ShareOf(track, at);
        Value = Low + Math.Clamp(Upright ? share.Y : share.X, 0, 1) * (High - Low);
    }

    internal override bool TakesStep(Vector2 way)
    {
        var step = Upright ? way.Y : way.X;
        if (step != 0 && IsUsable)
            Value += step * (Whole ? 1 : (High - Low) / 10);
        return step != 0;
    }

    protected internal override void OnCreate()
    {
        base.OnCreate();
        value = Fitting(value);
        Show();
    }

    float Fitting(float value) =>
        Math.Clamp(Whole ? MathF.Round(value) : value, MathF.Min(Low, High), MathF.Max(Low, High));

    void Show()
    {
        if (Bar.Alive())
            (Bar.Fill, Bar.From) = (Share, Upright ? FillFrom.Bottom : FillFrom.Left);
        if (Handle.Alive())
            Handle.AnchorLow = Handle.AnchorHigh = Upright
                ? new(Handle.AnchorLow.X, Share)
                : new(Share, Handle.AnchorLow.Y);
    }
}
