/// <summary>Goes off, once, when a scroll bar stands at a value.</summary>
public sealed class ScrollBarValueTrigger : Trigger
{
    /// <summary>The value, from 0 to 1.</summary>
    public float scrollValue = 1;

    /// <summary>The scroll bar that is watched.</summary>
    public ScrollBar? scrollBar;

    protected override void OnStep()
    {
        if (!triggered && scrollBar.Alive() && Maths.Nearly(scrollBar.Value, scrollValue))
            SetOffTrigger();
    }
}
