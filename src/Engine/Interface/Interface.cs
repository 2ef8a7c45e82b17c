namespace Engine;

/// <summary>What the player does with the interface as a whole: where the pointer is, and which element has the keys.</summary>
public static class Interface
{
    /// <summary>Real seconds until the player can have seen what is new. What he presses in a hurry means what was there before.</summary>
    public const float Noticing = 0.5f;

    static SceneObject? selected;
    static bool isSelecting;

    /// <summary>The one element that keyboard and controller act on.</summary>
    public static SceneObject? Selected => selected.OrNone();

    /// <summary>The pointer is over something that catches it, or has just clicked that away: what lies behind must not react.</summary>
    public static bool IsPointerOver => Pointing.WasReleasedOver || At(Input.Pointer).Alive();

    /// <summary>In this frame keys are letters, and no action hears them.</summary>
    public static bool IsTyping { get; private set; }

    /// <summary>In this frame a selected element was confirmed: the key is spent, even if the element has gone since.</summary>
    public static bool HasSubmitted { get; internal set; }

    /// <summary>The player can have seen what has come up last, and what his last press has done.</summary>
    public static bool IsSeen => Attention.HasSeen;

    /// <summary>Something comes up that the player may not expect. What he presses in this moment isn't meant for it.</summary>
    /// <param name="seconds">How long he needs to take it in.</param>
    public static void Surprise(float seconds = Noticing)
    {
        Select(null);
        Attention.Renew(seconds);
    }

    /// <summary>Selects an element, or with none gives up the selection.</summary>
    public static void Select(SceneObject? element)
    {
        // Who hears of a selection may not change it in the middle.
        if (selected == element || isSelecting)
            return;
        isSelecting = true;
        var before = selected;
        selected = element;
        if (before.Alive())
            Listeners.Tell<ISelectListener>(before, static listener => listener.OnDeselect());
        if (element.Alive())
            Listeners.Tell<ISelectListener>(element, static listener => listener.OnSelect());
        isSelecting = false;
    }

    /// <summary>The foremost element that catches the pointer at a point of the screen, in pixels from the lower left.</summary>
    public static SceneObject? At(Vector2 pixel)
    {
        var (plane, under) = (default(Canvas), default(Vector3?));
        for (var i = Arrangement.Shown.Count - 1; i >= 0; i--)
        {
            var (graphic, canvas, _, within, catches) = Arrangement.Shown[i];
            // The picture is the last frame's: what has gone since is no longer there.
            if (!catches || !graphic.IsRunning)
                continue;
            // All that stands on one canvas is asked for the same point.
            if (plane != canvas)
                (plane, under) = (canvas, canvas.Under(pixel));
            if (under is { } point && graphic.Rect.Holds(point)
                && within.Holds(Flat(Vector3.Transform(point, canvas.FromWorld)))
                && (canvas.Space == CanvasSpace.Screen || Reacts(graphic.Object)))
                return graphic.Object;
        }
        return null;

        // A mere sign in the world floats over the tile or the door that is meant.
        static bool Reacts(SceneObject element) =>
            Listeners.Above<IPressListener>(element).Alive() || Listeners.Above<IClickListener>(element).Alive();

        static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
    }

    /// <summary>The interface has the first word on what the player did.</summary>
    internal static void Step()
    {
        IsTyping = Selected.OrNone()?.Get<InputField>().Alive() ?? false;
        HasSubmitted = false;
        Attention.Step();
        Pointing.Step();
        Navigation.Step();
    }

    internal static void Reset()
    {
        (selected, isSelecting, IsTyping) = (null, false, false);
        Pointing.Reset();
        Attention.Reset();
    }
}
