namespace Engine;

/// <summary>An upright rectangle on a plane.</summary>
readonly record struct Area(Vector2 Low, Vector2 High)
{
    public static readonly Area Everywhere = new(new(float.NegativeInfinity), new(float.PositiveInfinity));

    public Vector2 Size => High - Low;
    public Vector2 Middle => (Low + High) / 2;
    public bool IsEmpty => Low.X >= High.X || Low.Y >= High.Y;

    public Area Cut(Area other) => new(Vector2.Max(Low, other.Low), Vector2.Min(High, other.High));
    public bool Holds(Vector2 point) => point.X >= Low.X && point.Y >= Low.Y && point.X < High.X && point.Y < High.Y;
}

/// <summary>An element as this frame shows it, after all groups and masks above it.</summary>
readonly record struct ShownGraphic(Graphic Graphic, Canvas Canvas, float Alpha, Area Within, bool CatchesPointer);

/// <summary>
/// Once a frame, puts every element in its place and lists what there is to see, from back to front. The window draws this
/// list, and the pointer meets what it shows.
/// </summary>
static class Arrangement
{
    readonly record struct Mood(Canvas Canvas, float Alpha, Area Within, bool CatchesPointer);

    static readonly List<ShownGraphic> shown = [];
    static readonly List<Canvas> canvases = [];

    public static List<ShownGraphic> Shown => shown;

    /// <summary>A plain area covers the whole screen, as behind a loading bar.</summary>
    public static bool HidesWorld => shown.Exists(static one =>
        one is { Graphic: Picture { ShownSprite: null, Skin: null, Tint.A: >= 1 }, Alpha: >= 1, Canvas.Space: CanvasSpace.Screen }
        && AreaOf(one.Graphic.Rect, Matrix4x4.Identity).Cut(one.Within) is var area
        && area.Holds(Vector2.One) && area.Holds(new(Screen.Width - 1, Screen.Height - 1)));

    public static void Step()
    {
        shown.Clear();
        canvases.Clear();
        var seen = Camera.Main.Alive() ? Camera.Main.Mask : Layers.All;
        foreach (var canvas in Canvas.Running)
            if ((canvas.Space == CanvasSpace.Screen || Layers.Holds(seen, canvas.Object.Layer)) && !IsNested(canvas))
                canvases.Add(canvas);
        canvases.Sort(static (a, b) =>
            a.Space != b.Space ? b.Space - a.Space : a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Id.CompareTo(b.Id));
        foreach (var canvas in canvases)
        {
            canvas.Cover();
            Visit(canvas.Object, new(canvas, 1, Area.Everywhere, true));
        }
    }

    public static void Reset() => shown.Clear();

    static bool IsNested(Canvas canvas)
    {
        var parent = canvas.Object.Parent;
        return parent.Alive() && parent.Above<Canvas>().Alive();
    }

    static void Visit(SceneObject element, Mood mood)
    {
        if (!element.ActiveSelf || element.Transform is not RectTransform rect)
            return;
        rect.FitContents();
        rect.TellSize();
        var isMask = false;
        Layout? layout = null;
        var components = element.ComponentList;
        // Hooks, and code in them, may change the lists: they are walked by number. The first is the rectangle.
        for (var i = 1; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.IsRunning)
            {
                if (component is Canvas)
                    return;
                continue;
            }
            if (component is CanvasGroup group)
                mood = mood with { Alpha = mood.Alpha * group.Alpha, CatchesPointer = mood.CatchesPointer && group.BlocksPointer };
            else if (component is Control control)
                mood = mood with { Alpha = mood.Alpha * control.Alpha };
            else if (component is Layout own)
                layout = own;
            else if (component is Mask)
                isMask = true;
        }
        for (var i = 1; i < components.Count; i++)
            if (components[i] is Graphic { IsRunning: true } graphic)
                shown.Add(new(graphic, mood.Canvas, mood.Alpha, mood.Within, mood.CatchesPointer && graphic.CatchesPointer));
        if (isMask)
            mood = mood with { Within = mood.Within.Cut(AreaOf(rect, mood.Canvas.FromWorld)) };
        rect.PlaceChildren(layout);
        for (var i = 0; i < element.ChildList.Count; i++)
            Visit(element.ChildList[i], mood);
    }

    /// <summary>A rectangle as its canvas sees it. Masks don't turn.</summary>
    static Area AreaOf(RectTransform rect, Matrix4x4 fromWorld)
    {
        var matrix = rect.Matrix * fromWorld;
        Vector3 low = Vector3.Transform(new(rect.Corner, 0), matrix), high = Vector3.Transform(new(rect.Corner + rect.Size, 0), matrix);
        return new(new(low.X, low.Y), new(high.X, high.Y));
    }
}
