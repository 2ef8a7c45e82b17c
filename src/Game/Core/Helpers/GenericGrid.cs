namespace Tarnwick;

/// <summary>A table of columns, each filled from the top; a cell may be empty.</summary>
public class GenericGrid<T, TColumn> where TColumn : GenericGridColumn<T>, new()
{
    [GameSave] public List<TColumn> grid = [];

    public int SizeX => grid.Count;
    public int SizeY => grid.Count == 0 ? 0 : grid[0].Count;

    public T? Get(int x, int y) => y < SizeY && Has(x, y) ? grid[x].Get(y) : default;

    public void Set(int x, int y, T? value)
    {
        if (Has(x, y))
            grid[x].Set(y, value);
    }

    public void SetAll(T? value)
    {
        foreach (var column in grid)
            for (var y = 0; y < Math.Min(column.Count, SizeY); y++)
                column.Set(y, value);
    }

    /// <summary>Gives the table this many columns and rows; cells that remain inside keep their values.</summary>
    public void SetSize(int x, int y)
    {
        Resize(grid, x, () => new TColumn());
        foreach (var column in grid)
            Resize(column.data, y, () => default);
    }

    static void Resize<TItem>(List<TItem> list, int count, Func<TItem> make)
    {
        while (list.Count < count)
            list.Add(make());
        list.RemoveRange(count, list.Count - count);
    }

    /// <summary>The cells that hold something, column by column.</summary>
    public List<T> All() => [.. grid.SelectMany(column => column.data).OfType<T>()];

    bool Has(int x, int y) => x >= 0 && x < grid.Count && y >= 0 && y < grid[x].Count;
}

/// <summary>One column of a <see cref="GenericGrid{T, TColumn}"/>.</summary>
public class GenericGridColumn<T>
{
    [GameSave] public List<T?> data = [];

    public int Count => data.Count;

    public T? Get(int row) => data.GetSafe(row);
    public void Set(int row, T? value) => data[row] = value;
    public void Add(T? value) => data.Add(value);
    public void RemoveAt(int row) => data.RemoveAt(row);
}
