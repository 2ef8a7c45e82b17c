namespace Engine;

/// <summary>A list to walk while hooks change what it was filled from. It makes no garbage.</summary>
public readonly struct Borrowed<T> : IDisposable
{
    static readonly Stack<List<T>> spare = [];

    public Borrowed() => Items = spare.TryPop(out var list) ? list : [];
    public Borrowed(List<T> copied) : this() => Items.AddRange(copied);

    public List<T> Items { get; }

    public void Dispose()
    {
        Items.Clear();
        spare.Push(Items);
    }
}
