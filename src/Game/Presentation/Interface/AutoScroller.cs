/// <summary>Draws a scroll bar from one end to the other, once, at a pace that the player can change.</summary>
public sealed class AutoScroller : Component
{
    public enum ScrollDirection { TopToBottom, BottomToTop, LeftToRight, RightToLeft }

    /// <summary>The bars; the direction says which one is drawn.</summary>
    public ScrollBar? verticalScrollBar, horizontalScrollBar;

    /// <summary>Seconds for the whole way, at pace 1.</summary>
    public float scrollTime = 90;

    /// <summary>The pace: at first, at the least and at the most.</summary>
    public float currentTimeStep = 1, minSpeed = 0.5f, maxSpeed = 3;

    /// <summary>How much one press changes the pace.</summary>
    public float speedChange = 0.5f;

    /// <summary>The end to which the bar is drawn.</summary>
    public ScrollDirection scrollDirection;

    /// <summary>Told when the bar has come to its end.</summary>
    public readonly EventList onScrollComplete = new();

    float scrollRatio;
    bool scrollCompleted;

    /// <summary>The bar moves; otherwise it waits where it is.</summary>
    [Data] public bool DoScrolling { get; set; }

    protected override void OnStep()
    {
        if (!DoScrolling || scrollCompleted)
            return;
        CheckSpeed();
        if (scrollRatio < 1)
        {
            Show(scrollRatio = scrollTime > 0 ? MathF.Min(scrollRatio + Time.Step * currentTimeStep / scrollTime, 1) : 1);
            return;
        }
        onScrollComplete.Raise();
        (DoScrolling, scrollCompleted) = (false, true);
    }

    void CheckSpeed()
    {
        if (PlayerBindings.Instance.OrNone()?.playerActions is { } actions)
            currentTimeStep += actions.speedCutsceneUp.Pressed ? speedChange : actions.speedCutsceneDown.Pressed ? -speedChange : 0;
        currentTimeStep = Math.Clamp(currentTimeStep, minSpeed, maxSpeed);
    }

    void Show(float share)
    {
        var bar = scrollDirection is ScrollDirection.TopToBottom or ScrollDirection.BottomToTop ? verticalScrollBar : horizontalScrollBar;
        bar.OrNone()?.Value = scrollDirection is ScrollDirection.TopToBottom or ScrollDirection.LeftToRight ? share : 1 - share;
    }
}
