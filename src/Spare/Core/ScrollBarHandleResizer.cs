/// <summary>Makes a scroll bar's handle as long as the share of the content that is seen.</summary>
public sealed class ScrollBarHandleResizer : Component
{
    /// <summary>The window through which the content is seen.</summary>
    public RectTransform? maskedRect;

    /// <summary>All that scrolls behind the window.</summary>
    public RectTransform? contentRect;

    protected override void OnLateStep()
    {
        if (Get<ScrollBar>() is var scroll && scroll.Alive())
            scroll.Size = maskedRect.Alive() && contentRect.Alive() && contentRect.Size.Y > 0
                ? maskedRect.Size.Y / contentRect.Size.Y
                : 1;
    }
}
