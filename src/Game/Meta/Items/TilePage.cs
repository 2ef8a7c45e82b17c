using QUON.Utils;

/// <summary>A page of item tiles. It is refilled after every popup, and so keeps its tiles in a pool.</summary>
public abstract class TilePage : HubScreen
{
    /// <summary>How many tiles are made ahead, if their template has no pool yet.</summary>
    public int poolSize = 10;

    protected static PlayerState Player => PlayerState.Instance;

    public override void Hide(bool IsPlayTween, bool setActive, bool disableCanvas)
    {
        AllBelow<List>().ForEach(Recycle);
        base.Hide(IsPlayTween, setActive, disableCanvas);
    }

    protected void Refill<T>(List list, IEnumerable<T> records)
    {
        ObjectPool.CreatePool(list.Prefab!, poolSize);
        Recycle(list);
        list.Items = records.ToList();
    }

    static void Recycle(List list) => list.Object.Children.ToList().ForEach(ObjectPool.Recycle);
}
