/// <summary>
/// Lies around the control to which keys or a controller have come, on whatever screen that is. It steps last of all, so that a screen
/// that closes takes it along.
/// </summary>
[StepOrder(101)]
public sealed class ChosenFrame : Component
{
    /// <summary>In pixels of a screen of 720 lines, between the control's edge and the frame's.</summary>
    public float gap = 5;

    /// <summary>None while a mouse or a finger works, or one screen fades into another.</summary>
    static Control? Chosen => PlayerBindings.IsKeyed && !Transitions.IsTransitioning
        && Interface.Selected.OrNone()?.Get<Control>().OrNone() is { IsAtHand: true } control ? control : null;

    protected override void OnLateStep()
    {
        var (picture, chosen) = (Get<Picture>()!, Chosen);
        picture.enabled = chosen.Alive();
        if (!chosen.Alive())
            return;
        var canvas = chosen.Above<Canvas>()!;
        var corner = Place(chosen.Rect.Corner);
        var far = Place(chosen.Rect.Corner + chosen.Rect.Size);
        picture.Rect.Size = far - corner + new Vector2(2 * gap);
        picture.Rect.LocalPosition = new((corner + far) / 2, 0);

        Vector2 Place(Vector2 point) =>
            Object.Parent!.Transform.ToLocal(new(canvas.ToScreen(chosen.Rect.ToWorld(new(point, 0))), 0)).AsVector2();
    }
}
