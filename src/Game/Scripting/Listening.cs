/// <summary>Names a callback field, to be joined now and left later: <c>() => ref Bus.onEntityDeath</c>.</summary>
public delegate ref T? Callback<T>() where T : Delegate;

/// <summary>All that one component listens to, so that it can leave it all at once: some sources outlive the level.</summary>
public sealed class Listening
{
    readonly List<Action> waysOut = [];

    public void Add<T>(EventListBase<T> source, T handler) where T : Delegate
    {
        source.Add(handler);
        waysOut.Add(() => source.Remove(handler));
    }

    public void Add<T>(Callback<T> source, T handler) where T : Delegate
    {
        source() = (T)Delegate.Combine(source(), handler);
        waysOut.Add(() => source() = (T?)Delegate.Remove(source(), handler));
    }

    public void End()
    {
        foreach (var leave in waysOut)
            leave();
        waysOut.Clear();
    }
}
