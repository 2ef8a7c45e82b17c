/// <summary>A player's hand in a test: it points, clicks and types as a device would report it.</summary>
static class Hand
{
    public static void Point(this TestRun run, Vector2 at)
    {
        Signals.Point(at);
        run.Frames(1);
    }

    public static void Press(this TestRun run, Key key)
    {
        Signals.Press(key);
        run.Frames(1);
        Signals.Release(key);
        run.Frames(1);
    }

    public static void Hold(this TestRun run, Key key, float seconds)
    {
        Signals.Press(key);
        run.Seconds(seconds);
        Signals.Release(key);
        run.Frames(1);
    }

    /// <summary>With the right button.</summary>
    public static void Drag(this TestRun run, Vector2 from, Vector2 by)
    {
        run.Point(from);
        Signals.Press(Key.MouseRight);
        run.Frames(1);
        run.Point(from + by);
        Signals.Release(Key.MouseRight);
        run.Frames(1);
    }

    public static void Click(this TestRun run, Vector2 at)
    {
        run.Point(at);
        run.Press(Key.MouseLeft);
    }

    /// <summary>Clicks on an element of the interface, or on something in the world as the camera sees it.</summary>
    public static void Click(this TestRun run, Component thing)
    {
        run.Click(PlaceOf(thing));
        // The world takes its time between two taps.
        if (!IsOnScreen(thing))
            run.Seconds(0.3f);
    }

    /// <summary>Where it is seen.</summary>
    public static Vector2 PlaceOf(Component thing) =>
        IsOnScreen(thing) ? MiddleOf(thing) : Camera.Main!.ToScreen(thing.Transform.Position).AsVector2();

    public static void Type(this TestRun run, string text)
    {
        foreach (var character in text)
            Signals.Type(character);
        run.Frames(1);
    }

    /// <summary>Where an element of a screen canvas is seen.</summary>
    public static Vector2 MiddleOf(Component element)
    {
        var rect = (RectTransform)element.Transform;
        var middle = rect.ToWorld(new(rect.Corner + rect.Size / 2, 0));
        return new(middle.X, middle.Y);
    }

    static bool IsOnScreen(Component thing) =>
        thing.Transform is RectTransform && thing.Above<Canvas>().OrNone() is not { Space: CanvasSpace.World };
}
