/// <summary>Slides its panel sideways, between a shut place and an open one.</summary>
public sealed class SliderAnimation : Component
{
    const float seconds = 0.5f;

    /// <summary>What the panel's button shows while it is shut, and while it is open.</summary>
    public Picture closed = null!, opened = null!;

    /// <summary>Mark the shut place and the open one. They stand beside the panel and hold to the same edge.</summary>
    public RectTransform _start = null!, _end = null!;

    /// <summary>The curve of the slide.</summary>
    public Ease tweenEase = Ease.OutSine;

    Tween? slideTween;

    public bool slideAnimatorOpened { get; private set; }

    RectTransform Rect => (RectTransform)Transform;

    // Not in the screen's pixels: those change with the window.
    Vector2 Goal => Rect.Place with { X = (slideAnimatorOpened ? _end : _start).Place.X };

    protected override void OnFirstStep() =>
        (Rect.Place, closed.enabled, opened.enabled) = (Goal, !slideAnimatorOpened, slideAnimatorOpened);

    public void PlayAnimation() => SetAnimatorState(!slideAnimatorOpened);

    public void SetAnimatorState(bool isOpen)
    {
        (slideAnimatorOpened, opened.enabled, closed.enabled) = (isOpen, isOpen, !isOpen);
        slideTween?.Stop();
        slideTween = Rect.SlideTo(Goal, seconds).Eased(tweenEase);
    }
}

/// <summary>Scrolls a list to one of its rows, unless that is in view.</summary>
public sealed class ScrollToPoint : Component
{
    /// <summary>The list that is scrolled.</summary>
    public ScrollView scrollRect = null!;

    /// <summary>What moves in the list.</summary>
    public RectTransform contentPanel = null!;

    /// <summary>How far to the right of the list's edge the row comes to stand.</summary>
    public int offset = 120;

    public void SnapTo(RectTransform target)
    {
        contentPanel.LayOut();
        // Else the player's next click there would be on another row.
        var (view, row) = (FreePlace.Of(scrollRect.Rect), FreePlace.Of(target));
        if (row.Low.Y > view.Low.Y - 1 && row.High.Y < view.High.Y + 1)
            return;
        var way = scrollRect.Transform.ToLocal(contentPanel.Position) - scrollRect.Transform.ToLocal(target.Position);
        contentPanel.Place = new(way.X + offset, way.Y);
        scrollRect.Offset = way.Y;
    }
}
