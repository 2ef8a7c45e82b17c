/// <summary>All that one component listens to, so that it can leave it all at once: some sources outlive the level.</summary>
public sealed class Listening
{
    readonly List<Action> waysOut = [];

    public void Add<T>(EventListBase<T> source, T handler) where T : Delegate
    {
        source.Add(handler);
        waysOut.Add(() => source.Remove(handler));
    }

    public void End()
    {
        foreach (var leave in waysOut)
            leave();
        waysOut.Clear();
    }
}
