namespace Engine;

/// <summary>What is wrong in the content: one line each, with the place to mend and what to write instead.</summary>
public sealed class Problems(Action<string>? hear = null) : IReadOnlyCollection<string>
{
    readonly List<string> lines = [];
    readonly HashSet<string> known = [];

    public int Count => lines.Count;

    /// <summary>Notes a problem once, however many files inherit it.</summary>
    public void Add(string line)
    {
        lock (known)
        {
            if (!known.Add(line))
                return;
            lines.Add(line);
        }
        hear?.Invoke(line);
    }

    public void Clear()
    {
        lines.Clear();
        known.Clear();
    }

    public IEnumerator<string> GetEnumerator() => lines.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
