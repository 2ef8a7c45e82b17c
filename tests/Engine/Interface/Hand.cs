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

    public static void Click(this TestRun run, Vector2 at)
    {
        run.Point(at);
        run.Press(Key.MouseLeft);
    }

    public static void Click(this TestRun run, Component element) => run.Click(MiddleOf(element));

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
}
