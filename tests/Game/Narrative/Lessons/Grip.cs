/// <summary>How a player points, clicks, looks around and works a menu.</summary>
class Grip(TestRun run)
{
    protected TestRun Run { get; } = run;

    public static Grip Of(Device device, TestRun run) => device switch
    {
        Device.Controller => new SteeringGrip(run, Key.PadSouth, Key.PadSouth, Key.PadDown, Key.RightBumper,
            [Key.RightStickRight, Key.RightStickLeft, Key.RightStickUp, Key.RightStickDown],
            [Key.LeftStickRight, Key.LeftStickLeft, Key.LeftStickUp, Key.LeftStickDown]),
        Device.Keyboard => new SteeringGrip(run, Key.F, Key.Enter, Key.Down, Key.E,
            [Key.L, Key.J, Key.I, Key.K], [Key.D, Key.A, Key.W, Key.S]),
        _ => new Grip(run),
    };

    public virtual void Choose(Component control) => Run.Click(control);

    public virtual void Press(Vector2 pixel, float seconds = 0)
    {
        Run.Point(pixel);
        Run.Hold(Key.MouseLeft, seconds);
    }

    /// <summary>Brings what lies that way into the middle.</summary>
    public virtual void Look(Vector2 way)
    {
        var screen = new Vector2(Screen.Width, Screen.Height);
        Run.Drag(screen / 2, Vector2.Clamp(-way, -screen / 4, screen / 4));
    }

    public virtual void Turn() => Run.Hold(Key.E, 0.1f);
}

/// <summary>Without a mouse: keys or sticks move the pointer, and the menus' buttons are stepped through.</summary>
/// <param name="pointer">Right, left, up and down, as those for the view.</param>
sealed class SteeringGrip(TestRun run, Key click, Key submit, Key next, Key turn, Key[] pointer, Key[] view) : Grip(run)
{
    public override void Choose(Component control)
    {
        for (var steps = 0; steps < 20 && Interface.Selected != control.Object; steps++)
            Run.Press(next);
        Assert.Equal(control.Object, Interface.Selected);
        Run.Press(submit);
    }

    public override void Press(Vector2 pixel, float seconds = 0)
    {
        for (var moves = 0; moves < 500 && Vector2.Distance(pixel, Input.Pointer) > 6; moves++)
        {
            Push(pointer, pixel - Input.Pointer, deadZone: 3);
            // Near its goal a key is only tapped.
            if (Vector2.Distance(pixel, Input.Pointer) < 150)
                Push(pointer, Vector2.Zero);
        }
        Push(pointer, Vector2.Zero);
        Run.Hold(click, seconds);
    }

    public override void Look(Vector2 way)
    {
        Push(view, way, deadZone: 50);
        Run.Seconds(0.1f);
        Push(view, Vector2.Zero);
    }

    public override void Turn() => Run.Hold(turn, 0.1f);

    void Push(Key[] keys, Vector2 way, float deadZone = 0)
    {
        foreach (var (key, far) in keys.Zip((float[])[way.X, -way.X, way.Y, -way.Y]))
            Signals.Set(key, far <= deadZone ? 0 : key < Key.LeftStickUp ? 1 : MathF.Min(far / 60, 1));
        // A window reports the resting mouse in every frame.
        Signals.Point(Vector2.Zero);
        Run.Frames(1);
    }
}
