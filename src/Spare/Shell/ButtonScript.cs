/// <summary>Gives a list that runs sideways a push.</summary>
public sealed class ButtonScript : Component
{
    /// <summary>The list.</summary>
    public ScrollView? scrollrect;

    /// <summary>Canvas units a second.</summary>
    public int velocity;

    public void ScrollRight() => scrollrect.OrNone()?.Velocity = new(-velocity, 0);
    public void ScrollLeft() => scrollrect.OrNone()?.Velocity = new(velocity, 0);
}
