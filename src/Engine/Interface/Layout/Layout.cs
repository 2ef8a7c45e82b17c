namespace Engine;

/// <summary>Places the active children of its object, in their order.</summary>
public abstract class Layout : Component
{
    /// <summary>Kept free at the edges: left, top, right, bottom.</summary>
    public Vector4 Padding;

    /// <summary>Kept free between two children.</summary>
    public float Spacing;

    readonly List<RectTransform> items = [];

    protected internal override void OnAttach() => Object.BecomeRectangle();

    private protected List<RectTransform> Items
    {
        get
        {
            items.Clear();
            for (var i = 0; i < Object.Children.Count; i++)
                if (Object.Children[i].ActiveSelf && Object.Children[i].Transform is RectTransform { IgnoresLayout: false } rect)
                    items.Add(rect);
            return items;
        }
    }

    private protected Vector2 Edges => new(Padding.X + Padding.Z, Padding.Y + Padding.W);

    internal abstract float WantedWidth { get; }
    internal abstract float WantedHeight(float width);
    internal abstract void Arrange(Vector2 size);

    /// <summary>The width that an element asks for: its own, else that of what it holds; none if it takes what it gets.</summary>
    private protected static float? WidthOf(RectTransform rect) => rect.OwnWidth ?? ContentWidth(rect);

    private protected static float? HeightOf(RectTransform rect, float width) => rect.OwnHeight ?? ContentHeight(rect, width);

    internal static float? ContentWidth(RectTransform rect)
    {
        float? widest = null;
        for (var i = 0; i < rect.Object.Components.Count; i++)
            widest = Larger(widest, rect.Object.Components[i] switch
            {
                Graphic graphic => graphic.WantedWidth,
                Layout layout => layout.WantedWidth,
                _ => null,
            });
        return widest;
    }

    internal static float? ContentHeight(RectTransform rect, float width)
    {
        float? highest = null;
        for (var i = 0; i < rect.Object.Components.Count; i++)
            highest = Larger(highest, rect.Object.Components[i] switch
            {
                Graphic graphic => graphic.WantedHeight(width),
                Layout layout => layout.WantedHeight(width),
                _ => null,
            });
        return highest;
    }

    static float? Larger(float? one, float? other) => one > other || other is null ? one : other;
}
