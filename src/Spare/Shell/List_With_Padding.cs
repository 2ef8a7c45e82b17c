/// <summary>A strip that keeps its tiles between refreshes, and puts them side by side itself.</summary>
public sealed class List_With_Padding : List
{
    /// <summary>Where the first tile stands.</summary>
    public float StartingPadding;

    /// <summary>From each tile to the next.</summary>
    public float InBetweenSpace;

    /// <summary>Follows the last tile.</summary>
    public Transform? UpperLimit;

    readonly List<Icon> temp = [];

    public override void Refresh()
    {
        if (Items is not null)
            Fill(Items);
        OnRefresh.Raise();
    }

    public override void Clear()
    {
        base.Clear();
        temp.Clear();
    }

    protected override void OnCreate() => Clear();

    protected override void Fill(IEnumerable records)
    {
        var n = 0;
        foreach (var record in records)
            Place(n++).Data = record;
        for (int last = Math.Min(temp.Count, Count) - 1, i = last; i >= n; i--)
        {
            Log.Error($"{n} ---- {last} ------ {i}");
            temp[i].Object.DestroyNow();
            temp.RemoveAt(i);
        }
    }

    Icon Place(int n)
    {
        if (n == temp.Count)
            temp.Add(NewTile());
        var tile = temp[n];
        tile.Name = $"{n}";
        tile.Transform.LocalPosition = tile.Transform.LocalPosition with { X = StartingPadding + InBetweenSpace * n };
        if (UpperLimit.Alive())
            UpperLimit.Position = UpperLimit.Position with { X = tile.Transform.Position.X + StartingPadding };
        return tile;
    }
}
