namespace Engine;

/// <summary>Moves the selection by keys and controller, and confirms with them.</summary>
static class Navigation
{
    static readonly (Key[] Keys, Vector2 Way)[] ways =
    [
        ([Key.Up, Key.PadUp, Key.LeftStickUp], Vector2.UnitY), ([Key.Down, Key.PadDown, Key.LeftStickDown], -Vector2.UnitY),
        ([Key.Left, Key.PadLeft, Key.LeftStickLeft], -Vector2.UnitX), ([Key.Right, Key.PadRight, Key.LeftStickRight], Vector2.UnitX),
    ];

    /// <summary>More pixels than any screen has.</summary>
    const float far = 1e6f;

    static readonly Key[] submit = [Key.Enter, Key.KpEnter, Key.PadSouth];

    public static bool Submits(Key key) => Array.IndexOf(submit, key) >= 0;

    public static void Step()
    {
        // Without a selection the keys belong to the game.
        if (!Interface.Selected.Alive())
            return;
        Interface.HasSubmitted = Array.Exists(submit, Input.Pressed);
        if (Interface.IsTyping && Input.Typed.Count > 0)
            Attention.Lead(Interface.Selected);
        if (Interface.HasSubmitted && Attention.Takes(Interface.Selected, byPointer: false))
            Listeners.Tell<ISubmitListener>(Interface.Selected, static listener => listener.OnSubmit());
        foreach (var (keys, way) in ways)
            if (Array.Exists(keys, static key => Input.Repeats(key) > 0) && Interface.Selected.OrNone()?.Get<Control>() is var from && from.Alive()
                && !(from is InputField && way.Y == 0) && !from.TakesStep(way) && Next(from, way) is var next && next.Alive())
            {
                Attention.Lead(next.Object);
                next.Select();
            }
    }

    static Control? Next(Control from, Vector2 way)
    {
        var named = way.Y > 0 ? from.Up : way.Y < 0 ? from.Down : way.X < 0 ? from.Left : from.Right;
        if (from.OnlyNamedSides || named.Alive() && named.IsUsable)
            return named;
        var next = Nearest(from, way);
        // A list is read from its beginning, whatever of it lies below a tab.
        return way.Y < 0 && next.OrNone()?.Above<ScrollView>().OrNone() is { } list && list != from.Above<ScrollView>()
            ? list.AllBelow<Control>().Find(control => control.Reachable && control.IsUsable)
            : next;
    }

    /// <summary>
    /// What lies straight ahead comes before all that lies aslant, however near. Screens are read in rows: up and down lead to the
    /// next one, even far aside, and a step to the side stays in its panel if it can.
    /// </summary>
    static Control? Nearest(Control from, Vector2 way)
    {
        if (Best(from, way, Control.Running, slope: 0) is var straight && straight.Alive())
            return straight;
        for (var panel = way.X != 0 ? from.Object.Parent : null; panel.Alive(); panel = panel.Parent)
            if (Best(from, way, panel.AllBelow<Control>(), slope: 1) is var relative && relative.Alive() && !relative.LeadsOut)
                return relative;
        var last = Best(from, way, Control.Running, slope: way.X != 0 ? 1 : 8);
        // Rather far aside than out of the screen.
        return last.Alive() && last.LeadsOut ? Best(from, way, Control.Running, slope: 8) : last;
    }

    /// <summary>The nearest on that side.</summary>
    /// <param name="slope">How much further aside than ahead it may lie; with 0 only straight ahead.</param>
    static Control? Best(Control from, Vector2 way, List<Control> choices, float slope)
    {
        var (best, shortest) = (default(Control), float.PositiveInfinity);
        var (start, list) = (Place(from.Rect, way), from.Above<ScrollView>());
        foreach (var control in choices)
        {
            if (control == from || !control.Reachable || !control.IsUsable || IsCovered(control))
                continue;
            var place = Place(control.Rect, way);
            // What has scrolled out of sight is reached from within its list alone.
            if (control.Above<ScrollView>() is var other && other.Alive() && other != list)
                place = place.Cut(Place(other.Rect, way));
            var (step, smaller) = (place.Middle - start.Middle, Vector2.Min(start.Size, place.Size));
            var ahead = place.Low.X - start.High.X;
            var shared = MathF.Min(start.High.Y, place.High.Y) - MathF.Max(start.Low.Y, place.Low.Y);
            // On a map, corners overlap.
            var isStraight = shared > smaller.Y / 8;
            if (place.IsEmpty || ahead < -smaller.X / (isStraight ? 2 : 8) || !isStraight && MathF.Abs(step.Y) > step.X * slope)
                continue;
            // Of two that lie straight ahead in one row, the one that does so with more of its length is meant.
            var length = MathF.Max(ahead, 0) - shared * (isStraight ? 0.25f : 2) + (control.LeadsOut ? far : 0);
            if (length < shortest)
                (best, shortest) = (control, length);
        }
        return best;
    }

    /// <summary>A screen lies over what stands in the world: that is out of reach then, as it is for the mouse.</summary>
    static bool IsCovered(Control control) => control.Above<Canvas>().OrNone() is { Space: CanvasSpace.World }
        && Interface.At(control.Rect.Pixel).OrNone()?.Above<Canvas>().OrNone() is { Space: CanvasSpace.Screen };

    /// <summary>Where it is seen by who looks that way: x leads ahead, and y aside. Some stand in the world, and others on the screen.</summary>
    static Area Place(RectTransform rect, Vector2 way)
    {
        var canvas = rect.Above<Canvas>();
        var (one, other) = (Seen(rect.Corner), Seen(rect.Corner + rect.Size));
        return new(Vector2.Min(one, other), Vector2.Max(one, other));

        Vector2 Seen(Vector2 corner)
        {
            var place = rect.ToWorld(new(corner, 0));
            var pixel = canvas.Alive() ? canvas.ToScreen(place) : place.AsVector2();
            return new(Vector2.Dot(pixel, way), Vector2.Dot(pixel, new(way.Y, way.X)));
        }
    }
}
