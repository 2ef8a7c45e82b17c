/// <summary>How a player points, clicks, looks around and works a menu.</summary>
class Grip(TestRun run)
{
    protected TestRun Run { get; } = run;
    protected virtual Key Button => Key.MouseLeft;

    public static Grip Of(Device device, TestRun run) => device switch
    {
        Device.Controller => new SteeringGrip(run, Key.PadSouth, Key.PadSouth, Key.RightBumper,
            [Key.PadRight, Key.PadLeft, Key.PadUp, Key.PadDown],
            [Key.RightStickRight, Key.RightStickLeft, Key.RightStickUp, Key.RightStickDown],
            [Key.LeftStickRight, Key.LeftStickLeft, Key.LeftStickUp, Key.LeftStickDown]),
        Device.Keyboard => new SteeringGrip(run, Key.F, Key.Enter, Key.E,
            [Key.Right, Key.Left, Key.Up, Key.Down], [Key.L, Key.J, Key.I, Key.K], [Key.D, Key.A, Key.W, Key.S]),
        _ => new Grip(run),
    };

    public virtual void Choose(Component control) => Run.Click(control);

    public void Press(Vector2 pixel, float seconds = 0)
    {
        Point(pixel);
        Run.Hold(Button, seconds);
    }

    /// <summary>With the pointer, wherever the menus' keys are.</summary>
    public void Press(Component button)
    {
        Press(Hand.MiddleOf(button));
        Run.Frames(1);
    }

    public void Press(Vector2 pixel, Func<bool> until, float longest)
    {
        Point(pixel);
        Signals.Press(Button);
        for (var began = Time.RealNow; !until() && Time.RealNow < began + longest;)
            Run.Frames(1);
        Signals.Release(Button);
        Run.Frames(1);
    }

    protected virtual void Point(Vector2 pixel) => Run.Point(pixel);

    /// <summary>Brings what lies that way into the middle.</summary>
    public virtual void Look(Vector2 way)
    {
        var screen = new Vector2(Screen.Width, Screen.Height);
        Run.Drag(screen / 2, Vector2.Clamp(-way, -screen / 4, screen / 4));
    }

    public virtual void Turn() => Run.Hold(Key.E, 0.1f);
}

/// <summary>Without a mouse: keys or sticks move the pointer, and the menus' buttons are stepped through.</summary>
/// <param name="steps">Right, left, up and down, as those for the pointer and the view.</param>
sealed class SteeringGrip(TestRun run, Key click, Key submit, Key turn, Key[] steps, Key[] pointer, Key[] view) : Grip(run)
{
    protected override Key Button => click;

    public override void Choose(Component control)
    {
        // He looks before he presses.
        Run.Seconds(0.5f);
        for (var (presses, before) = (0, Interface.Selected); presses < 20 && Interface.Selected != control.Object; presses++)
        {
            var way = Hand.PlaceOf(control) - (Interface.Selected.OrNone() is { } chosen ? Hand.PlaceOf(chosen.Transform) : default);
            // Where it doesn't lead on straight ahead, he tries the other way round.
            var isAcross = MathF.Abs(way.X) > MathF.Abs(way.Y) != (presses > 0 && before == Interface.Selected);
            before = Interface.Selected;
            Run.Press(isAcross ? steps[way.X > 0 ? 0 : 1] : steps[way.Y > 0 ? 2 : 3]);
        }
        Assert.Equal(control.Object, Interface.Selected);
        Run.Press(submit);
    }

    protected override void Point(Vector2 pixel)
    {
        // A prompt has the keys, and the pointer is away.
        for (var moves = 0; moves < 500 && TarnwickCursor.isVisible && Vector2.Distance(pixel, Input.Pointer) > 3; moves++)
        {
            Push(pointer, pixel - Input.Pointer, deadZone: 2);
            // Near its goal a key is only tapped.
            if (Vector2.Distance(pixel, Input.Pointer) < 60)
                Push(pointer, Vector2.Zero);
        }
        Push(pointer, Vector2.Zero);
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
