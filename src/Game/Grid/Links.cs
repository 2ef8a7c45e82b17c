namespace Tarnwick;

/// <summary>
/// The nodes that one node leads to, each once, in the order in which searches take them: that of their coming, but a
/// new one takes the place of the last that left.
/// </summary>
public sealed class Links : IReadOnlyCollection<PathNode>
{
    // Eight neighbours and the node itself: short enough to look through.
    PathNode?[] nodes = new PathNode?[9];
    int used;
    Stack<int>? gaps;

    public int Count => used - (gaps?.Count ?? 0);

    /// <summary>With the gaps: for searches, which look at thousands of these.</summary>
    internal ReadOnlySpan<PathNode?> Places => nodes.AsSpan(0, used);

    public bool Contains(PathNode? node) => node.Alive() && Array.IndexOf(nodes, node, 0, used) >= 0;

    internal void Add(PathNode node)
    {
        if (Contains(node))
            return;
        if (gaps?.TryPop(out var gap) == true)
        {
            nodes[gap] = node;
            return;
        }
        if (used == nodes.Length)
            Array.Resize(ref nodes, used * 2);
        nodes[used++] = node;
    }

    internal void Remove(PathNode node)
    {
        var place = Array.IndexOf(nodes, node, 0, used);
        if (place < 0)
            return;
        nodes[place] = null;
        (gaps ??= []).Push(place);
    }

    public IEnumerator<PathNode> GetEnumerator() => nodes.Take(used).OfType<PathNode>().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
