namespace Engine;

/// <summary>Moves the selection by keys and controller, and confirms with them.</summary>
static class Navigation
{
    static readonly (Key[] Keys, Vector2 Way)[] ways =
    [
        ([Key.Up, Key.PadUp, Key.LeftStickUp], Vector2.UnitY), ([Key.Down, Key.PadDown, Key.LeftStickDown], -Vector2.UnitY),
        ([Key.Left, Key.PadLeft, Key.LeftStickLeft], -Vector2.UnitX), ([Key.Right, Key.PadRight, Key.LeftStickRight], Vector2.UnitX),
    ];

    static readonly Key[] submit = [Key.Enter, Key.KpEnter, Key.PadSouth];

    public static void Step()
    {
        // Without a selection the keys belong to the game.
        if (!Interface.Selected.Alive())
            return;
        Interface.HasSubmitted = Array.Exists(submit, Input.Pressed);
        if (Interface.HasSubmitted)
            Listeners.Tell<ISubmitListener>(Interface.Selected, static listener => listener.OnSubmit());
        foreach (var (keys, way) in ways)
            if (Array.Exists(keys, Input.Repeats) && Interface.Selected.OrNone()?.Get<Control>() is var from && from.Alive()
                && !(from is InputField && way.Y == 0) && !from.TakesStep(way) && Next(from, way) is var next && next.Alive())
                next.Select();
    }

    static Control? Next(Control from, Vector2 way)
    {
        var named = way.Y > 0 ? from.Up : way.Y < 0 ? from.Down : way.X < 0 ? from.Left : from.Right;
        return from.OnlyNamedSides || named.Alive() && named.IsUsable ? named : Nearest(from, way);
    }

    /// <summary>What stands in the same panel, and straight ahead, comes before all that is merely nearer.</summary>
    static Control? Nearest(Control from, Vector2 way)
    {
        for (var panel = from.Object.Parent; panel.Alive(); panel = panel.Parent)
            if (Best(from, way, panel.AllBelow<Control>(), straightness: 0.7f) is var relative && relative.Alive())
                return relative;
        return Best(from, way, Control.Running, straightness: 0);
    }

    /// <summary>The best of those on that side: near, and rather straight ahead than aslant.</summary>
    static Control? Best(Control from, Vector2 way, List<Control> choices, float straightness)
    {
        Control? best = null;
        var bestScore = 0f;
        var start = Middle(from);
        foreach (var control in choices)
        {
            if (control == from || !control.Reachable || !control.IsUsable)
                continue;
            var distance = Middle(control) - start;
            var ahead = Vector2.Dot(distance, way);
            var score = ahead <= straightness * distance.Length() ? 0 : ahead / distance.LengthSquared();
            if (score > bestScore)
                (best, bestScore) = (control, score);
        }
        return best;
    }

    /// <summary>Where it is seen: some stand in the world, and others on the screen before it.</summary>
    static Vector2 Middle(Control control)
    {
        var middle = control.Rect.ToWorld(new(control.Rect.Corner + control.Rect.Size / 2, 0));
        return control.Above<Canvas>() is var canvas && canvas.Alive() ? canvas.ToScreen(middle) : middle.AsVector2();
    }
}
