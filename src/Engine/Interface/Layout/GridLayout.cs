namespace Engine;

/// <summary>Cells of one size, row by row from the upper left.</summary>
public sealed class GridLayout : Layout
{
    /// <summary>The width and height of every child.</summary>
    public Vector2 Cell = new(64);

    /// <summary>0 for as many as fit.</summary>
    public int Columns;

    /// <summary>Above 0 it stacks columns of so many cells instead, from the lower right corner.</summary>
    public int Rows;

    internal override float WantedWidth =>
        Span(Rows > 0 ? (Items.Count + Rows - 1) / Rows : Columns > 0 ? Columns : Items.Count, Cell.X) + Edges.X;

    internal override float WantedHeight(float width) =>
        Span(Rows > 0 ? Math.Min(Items.Count, Rows) : (Items.Count + ColumnsWithin(width) - 1) / ColumnsWithin(width), Cell.Y) + Edges.Y;

    internal override void Arrange(Vector2 size)
    {
        var items = Items;
        var columns = ColumnsWithin(size.X);
        for (var i = 0; i < items.Count; i++)
        {
            var step = Cell + new Vector2(Spacing);
            var corner = Rows > 0
                ? new Vector2(size.X - Padding.Z - Cell.X - i / Rows * step.X, Padding.W + i % Rows * step.Y)
                : new Vector2(Padding.X + i % columns * step.X, size.Y - Padding.Y - Cell.Y - i / columns * step.Y);
            items[i].Give(new(corner, corner + Cell));
        }
    }

    int ColumnsWithin(float width) =>
        Columns > 0 ? Columns : Math.Max((int)((width - Edges.X + Spacing + 0.01f) / (Cell.X + Spacing)), 1);

    float Span(int cells, float length) => MathF.Max(cells * (length + Spacing) - Spacing, 0);
}
