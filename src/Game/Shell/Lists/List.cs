using QUON.Utils;

/// <summary>One tile for each record of any collection. Where the template has a pool, tiles come from there.</summary>
public class List : WaitingList<IEnumerable>
{
    protected override void Fill(IEnumerable records)
    {
        foreach (var record in records)
            (ObjectPool.CountPooled(Prefab!.Object) > 0 ? PooledTile() : NewTile()).Data = record;
    }

    Icon PooledTile()
    {
        var tile = ObjectPool.Spawn(Prefab!);
        tile.Object.SetParent(Object, keepWorld: false);
        tile.Transform.LocalScale = Prefab!.Transform.LocalScale;
        return tile;
    }
}

/// <summary>A list whose records can be asked for by number.</summary>
public sealed class ListUpdated : WaitingList<IList>
{
    public override void Clear()
    {
        base.Clear();
        DestroyLoadingIcon();
    }

    protected override void Fill(IList records) => FillFromWorkingCopy(records);
}

/// <summary>A list whose records can be asked for by number, without a placeholder.</summary>
public sealed class TutorialListUpdated : TileList<IList>
{
    protected override void Fill(IList records) => FillFromWorkingCopy(records);
}
