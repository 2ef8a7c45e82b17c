/// <summary>Changes where the keys lead from a control.</summary>
public sealed class ButtonNavigationOverride : Component
{
    /// <summary>A side that is left empty stays as it is.</summary>
    public Control? selectOnUp, selectOnDown, selectOnLeft, selectOnRight;

    public void PerformOverride(Control? control)
    {
        if (!control.Alive())
            return;
        (control.Up, control.Down) = (selectOnUp.OrNone() ?? control.Up, selectOnDown.OrNone() ?? control.Down);
        (control.Left, control.Right) = (selectOnLeft.OrNone() ?? control.Left, selectOnRight.OrNone() ?? control.Right);
    }
}
