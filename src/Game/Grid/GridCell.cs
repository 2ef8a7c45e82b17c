namespace Tarnwick;

/// <summary>What is filed under one cell, in the order of filing. It stays the cell's own for the whole battle.</summary>
sealed class GridCell
{
    public readonly List<GridObject> Objects = [];

    /// <summary>The objects that stand for a unit: path searches ask for no others, and in most cells for none.</summary>
    public List<GridObject>? Units { get; private set; }

    public Action? onFirstUnit;

    public void Add(GridObject gridObject)
    {
        Objects.Add(gridObject);
        if (!gridObject.Above<Entity>(inactive: true).Alive())
            return;
        if (Units is null)
            onFirstUnit?.Invoke();
        (Units ??= []).Add(gridObject);
    }

    public void Remove(GridObject gridObject)
    {
        Objects.Remove(gridObject);
        Units?.Remove(gridObject);
    }

    public void Clear()
    {
        Objects.Clear();
        Units?.Clear();
    }
}
