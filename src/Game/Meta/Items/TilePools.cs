using QUON.Utils;

/// <summary>Lists that are refilled after every popup keep their tiles in a pool.</summary>
static class TilePools
{
    /// <summary>In place of the tiles that it has, which go back to their pool.</summary>
    /// <param name="poolSize">How many tiles the pool begins with, if their template has none yet.</param>
    public static void Refill(this List list, IEnumerable records, int poolSize)
    {
        ObjectPool.CreatePool(list.Prefab!, poolSize);
        list.Recycle();
        list.Items = records;
    }

    public static void Recycle(this List list) => list.Object.Children.ToList().ForEach(ObjectPool.Recycle);
}
