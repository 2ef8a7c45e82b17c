namespace Engine;

/// <summary>Shows which part of something long is seen: 1 is its top, 0 its end.</summary>
public sealed class ScrollBar : Control, IDragListener
{
    /// <summary>Hears of every new value.</summary>
    public readonly EventList<float> OnChange = new();

    /// <summary>Lies in its parent, as long as the part that is seen.</summary>
    public RectTransform? Handle;

    /// <summary>Where the handle stands at first, and the share of the bar that it covers.</summary>
    [Data] float value = 1, size = 1;

    float gripped;

    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (value == this.value)
                return;
            this.value = value;
            Show();
            OnChange.Raise(value);
        }
    }

    /// <summary>The share that is seen.</summary>
    public float Size
    {
        get => size;
        set
        {
            size = Math.Clamp(value, 0, 1);
            Show();
        }
    }

    float Low => value * (1 - size);
    RectTransform Track => Handle.Alive() && Handle.Object.Parent.OrNone()?.Transform is RectTransform parent ? parent : Rect;

    /// <summary>The handle stays under the point where it was taken; beside it, it comes to the pointer.</summary>
    public override void OnPointerDown(Vector2 at)
    {
        base.OnPointerDown(at);
        var share = ShareOf(Track, at).Y;
        gripped = share >= Low && share <= Low + size ? share - Low : size / 2;
        OnDrag(at);
    }

    public void OnDrag(Vector2 at)
    {
        if (IsUsable && size < 1)
            Value = (ShareOf(Track, at).Y - gripped) / (1 - size);
    }

    protected internal override void OnCreate()
    {
        base.OnCreate();
        Show();
    }

    void Show()
    {
        if (Handle.Alive())
            (Handle.AnchorLow, Handle.AnchorHigh) = (new(Handle.AnchorLow.X, Low), new(Handle.AnchorHigh.X, Low + size));
    }
}
