/// <summary>Lets the keys for scrolling move the bar beside it.</summary>
public sealed class ScrollBarAction : Component
{
    const float step = 0.05f;

    protected override void OnStep()
    {
        if (PlayerBindings.Instance.OrNone()?.playerActions.scroll.Value is { } way and not 0)
            Get<ScrollBar>().OrNone()?.Value += way * step;
    }
}

/// <summary>Lets the keys for sliding move the slider beside it, while that is selected.</summary>
public sealed class SliderBarAction : Component
{
    /// <summary>Whole lengths a second, for a stick.</summary>
    public float speed = 1;

    /// <summary>The share of its length for each press of a button.</summary>
    public float stepAmount = 0.1f;

    protected override void OnStep()
    {
        if (Interface.Selected != Object || PlayerBindings.Instance.OrNone()?.playerActions is not { } actions
            || Get<Slider>().OrNone() is not { } slider)
            return;
        var (action, way) = actions.slideLeft.Value > 0 ? (actions.slideLeft, -1) : (actions.slideRight, 1);
        var isAnalogue = action.Bindings.Exists(static binding => binding.IsAnalogue && Input.Value(binding.Key) > 0);
        var share = isAnalogue && !slider.Whole ? Time.RealStep * speed * actions.slide.Value
            : action.Pressed ? way * stepAmount
            : 0;
        if (share != 0)
            slider.Value += share * MathF.Abs(slider.High - slider.Low);
    }
}
