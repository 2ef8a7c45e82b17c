namespace ui;

/// <summary>Makes the cells of the grid beside it as large as fit.</summary>
public sealed class GridLayoutMaximiser : Component
{
    /// <summary>
    /// How many there shall be room for; with only one of the two, cells are square. The grid's own come first.
    /// </summary>
    public int numColumnsOverride, numRowsOverride;

    public void setSizes()
    {
        if (Get<GridLayout>().OrNone() is not { Transform: RectTransform rect } grid)
            return;
        var count = new Vector2(grid.Columns > 0 ? grid.Columns : numColumnsOverride, grid.Rows > 0 ? grid.Rows : numRowsOverride);
        var padding = new Vector2(grid.Padding.X + grid.Padding.Z, grid.Padding.Y + grid.Padding.W);
        var cell = (rect.Size - padding - grid.Spacing * (count - Vector2.One)) / count;
        if (count.X >= 1 || count.Y >= 1)
            grid.Cell = new(count.X >= 1 ? cell.X : cell.Y, count.Y >= 1 ? cell.Y : cell.X);
    }

    protected override void OnEnable() => setSizes();
}
