/// <summary>A conversation that grows line by line, with one more tile for whoever is just writing.</summary>
public sealed class List_Chat : TileList<IList>
{
    /// <summary>Told after each new line.</summary>
    public readonly EventList OnAdd = new();

    Icon? secondPrefab;
    bool secondPrefabShowing;

    int Extra => secondPrefabShowing ? 1 : 0;

    /// <param name="childIndex">Counted from the end.</param>
    public void Add(object? value, int childIndex = 0)
    {
        if (value is null)
            return;
        Items!.Add(value);
        var tile = NewTile();
        tile.Index = Math.Clamp(Count - childIndex - Extra, 0, Count - 1);
        tile.Data = value;
        OnAdd.Raise();
    }

    public void Delete(object value)
    {
        var index = Items!.IndexOf(value);
        Items.RemoveAt(index);
        Object.Children[index + Extra].DestroyNow();
    }

    public void ShowSecondPrefab(bool show)
    {
        secondPrefab = secondPrefab.OrNone() ?? NewTile();
        secondPrefab.Object.SetActive(secondPrefabShowing = show);
    }

    public override void Clear()
    {
        base.Clear();
        secondPrefabShowing = false;
    }
}
