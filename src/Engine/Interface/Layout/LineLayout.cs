namespace Engine;

/// <summary>Where a row or column stands when there is more room than it needs.</summary>
public enum LineStart { Start, Middle, End }

/// <summary>
/// One child after the other. Along the line a child has the length that it or its contents ask for, and those who ask for
/// none share what is left; across, each keeps its own distances from the edges.
/// </summary>
public abstract class LineLayout : Layout
{
    /// <summary>Where the line stands when there is more room than it needs.</summary>
    public LineStart From;

    readonly List<float> lengths = [];

    /// <summary>Fills <see cref="lengths"/> for the items and answers their sum with all spacing.</summary>
    private protected float Measure(List<RectTransform> items, float room, Func<RectTransform, float?> own, Func<RectTransform, float?> wanted)
    {
        lengths.Clear();
        var spacing = Spacing * Math.Max(items.Count - 1, 0);
        float taken = spacing, soft = 0;
        var takers = 0;
        foreach (var item in items)
        {
            var length = own(item) ?? wanted(item);
            lengths.Add(length ?? float.NaN);
            taken += length ?? 0;
            soft += own(item) is null ? length ?? 0 : 0;
            takers += length is null ? 1 : 0;
        }
        if (!float.IsFinite(room))
            return taken;
        // Texts and the like give way when there is too little room.
        var squeeze = taken > room && soft > 0 ? MathF.Max(soft - (taken - room), 0) / soft : 1;
        var share = takers > 0 ? MathF.Max(room - taken, 0) / takers : 0;
        taken = spacing;
        for (var i = 0; i < items.Count; i++)
        {
            lengths[i] = float.IsNaN(lengths[i]) ? share : own(items[i]) is null ? lengths[i] * squeeze : lengths[i];
            taken += lengths[i];
        }
        return taken;
    }

    private protected float LengthOf(int item) => lengths[item];
    private protected float Lead(float free) => MathF.Max(free, 0) * (int)From / 2;
}

/// <summary>From left to right.</summary>
public sealed class RowLayout : LineLayout
{
    static readonly Func<RectTransform, float?> own = static rect => rect.OwnWidth;
    static readonly Func<RectTransform, float?> wanted = static rect => WidthOf(rect);

    internal override float WantedWidth => Measure(Items, float.PositiveInfinity, own, wanted) + Edges.X;

    internal override float WantedHeight(float width)
    {
        var items = Items;
        Measure(items, width - Edges.X, own, wanted);
        var highest = 0f;
        for (var i = 0; i < items.Count; i++)
            highest = MathF.Max(highest, HeightOf(items[i], LengthOf(i)) ?? 0);
        return highest + Edges.Y;
    }

    internal override void Arrange(Vector2 size)
    {
        var items = Items;
        var room = size - Edges;
        var x = Padding.X + Lead(room.X - Measure(items, room.X, own, wanted));
        for (var i = 0; i < items.Count; i++)
        {
            var (low, high) = items[i].Upward(room.Y);
            items[i].Give(new(new(x, Padding.W + low), new(x + LengthOf(i), Padding.W + high)));
            x += LengthOf(i) + Spacing;
        }
    }
}

/// <summary>From top to bottom.</summary>
public sealed class ColumnLayout : LineLayout
{
    static readonly Func<RectTransform, float?> own = static rect => rect.OwnHeight;

    readonly Func<RectTransform, float?> wanted;
    float width;

    public ColumnLayout() => wanted = rect => HeightOf(rect, rect.Across(width) is var (left, right) ? right - left : 0);

    internal override float WantedWidth
    {
        get
        {
            var widest = 0f;
            foreach (var item in Items)
                widest = MathF.Max(widest, WidthOf(item) ?? 0);
            return widest + Edges.X;
        }
    }

    internal override float WantedHeight(float width)
    {
        this.width = width - Edges.X;
        return Measure(Items, float.PositiveInfinity, own, wanted) + Edges.Y;
    }

    internal override void Arrange(Vector2 size)
    {
        var items = Items;
        var room = size - Edges;
        width = room.X;
        var y = size.Y - Padding.Y - Lead(room.Y - Measure(items, room.Y, own, wanted));
        for (var i = 0; i < items.Count; i++)
        {
            var (left, right) = items[i].Across(room.X);
            items[i].Give(new(new(Padding.X + left, y - LengthOf(i)), new(Padding.X + right, y)));
            y -= LengthOf(i) + Spacing;
        }
    }
}
