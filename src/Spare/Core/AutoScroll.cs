namespace Tarnwick.UI;

/// <summary>Scrolls a list to what the player has selected with a controller.</summary>
public sealed class AutoScroll : Component
{
    const float tolerance = 0.005f;

    /// <summary>The list that is scrolled: its direct children are the items.</summary>
    public RectTransform? scrollRect;

    /// <summary>Children of the list that are no items.</summary>
    public List<SceneObject> ignoreChildren = [];

    /// <summary>How fast it scrolls.</summary>
    public float scrollSpeed = 10;

    ScrollBar scrollbar = null!;
    SceneObject? selected;
    Routine? glide;

    protected override void OnCreate() => scrollbar = Get<ScrollBar>()!;

    protected override void OnLateStep()
    {
        if (Interface.Selected == selected || Input.LastDevice != Device.Controller)
            return;
        selected = Interface.Selected;
        if (!selected.Alive() || !scrollRect.Alive())
            return;
        var items = scrollRect.Object.Children.Where(child => child.Active && !ignoreChildren.Contains(child)).ToList();
        var index = items.FindIndex(item => selected.HasAncestor(item));
        if (items.Count < 2 || index < 0)
            return;
        glide?.Stop();
        glide = Run(GoToPosition(1 - index / (items.Count - 1f)));
    }

    /// <summary>Ends where it is when the player takes the bar.</summary>
    public IEnumerator GoToPosition(float target)
    {
        var last = scrollbar.Value;
        while (MathF.Abs(scrollbar.Value - target) > 0.01f && MathF.Abs(scrollbar.Value - last) < tolerance)
        {
            var speed = MathF.Max(MathF.Abs(target - last) * scrollSpeed, 0.1f);
            var step = MathF.Max(speed * Time.RealStep, 0.001f);
            scrollbar.Value = last = Maths.MoveToward(scrollbar.Value, target, step);
            yield return null;
        }
        if (MathF.Abs(scrollbar.Value - last) < tolerance)
            scrollbar.Value = target;
    }
}
