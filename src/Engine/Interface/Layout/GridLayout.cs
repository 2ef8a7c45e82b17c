namespace Engine;

/// <summary>Cells of one size, row by row from the upper left.</summary>
public sealed class GridLayout : Layout
{
    /// <summary>The width and height of every child.</summary>
    public Vector2 Cell = new(64);

    /// <summary>0 for as many as fit.</summary>
    public int Columns;

    internal override float WantedWidth => Span(Columns > 0 ? Columns : Items.Count, Cell.X) + Edges.X;

    internal override float WantedHeight(float width) =>
        Span((Items.Count + ColumnsWithin(width) - 1) / ColumnsWithin(width), Cell.Y) + Edges.Y;

    internal override void Arrange(Vector2 size)
    {
        var items = Items;
        var columns = ColumnsWithin(size.X);
        for (var i = 0; i < items.Count; i++)
        {
            var corner = new Vector2(
                Padding.X + i % columns * (Cell.X + Spacing),
                size.Y - Padding.Y - Cell.Y - i / columns * (Cell.Y + Spacing));
            items[i].Give(new(corner, corner + Cell));
        }
    }

    int ColumnsWithin(float width) =>
        Columns > 0 ? Columns : Math.Max((int)((width - Edges.X + Spacing + 0.01f) / (Cell.X + Spacing)), 1);

    float Span(int cells, float length) => MathF.Max(cells * (length + Spacing) - Spacing, 0);
}
