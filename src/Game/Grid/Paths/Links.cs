namespace Tarnwick;

enum LinkKind { All, Movement, Vision }

/// <summary>
/// The nodes that one node leads to, each once, in the order in which searches take them: that of their coming, but a
/// new one takes the place of the last that left.
/// </summary>
public readonly struct Links : IReadOnlyCollection<PathNode>
{
    /// <summary>
    /// A block holds how many places are used, which became free last, and the places: a node's number, or for a free one
    /// the place that became free before it, below zero. A floor laid twice takes 18 places; the rest is for ladders.
    /// </summary>
    internal const int Block = 24;
    const int Used = 0, Free = 1, First = 2;

    readonly int start;
    readonly LinkKind kind;

    internal Links(int node, LinkKind kind) => (start, this.kind) = (node * Block, kind);

    Span<int> All => Waypoints.Links[(int)kind].AsSpan(start, Block);

    /// <summary>As <see cref="Waypoints"/> knows them; 0 or less for a free place.</summary>
    internal ReadOnlySpan<int> Numbers => All.Slice(First, All[Used]);

    public int Count
    {
        get
        {
            var count = 0;
            foreach (var number in Numbers)
                count += NodeOf(number).Alive() ? 1 : 0;
            return count;
        }
    }

    public bool Contains(PathNode? node) => node.Alive() && Numbers.Contains(node.Number);

    internal void Add(PathNode node)
    {
        if (Contains(node))
            return;
        var all = All;
        var place = all[Free];
        if (place > 0)
            all[Free] = -all[place];
        else if (all[Used] + First < Block)
            place = First + all[Used]++;
        else
            throw new InvalidOperationException($"A tile can't lead to more than {Block - First} others: {node}");
        all[place] = node.Number;
    }

    internal void Remove(PathNode node)
    {
        var all = All;
        var place = First + Numbers.IndexOf(node.Number);
        if (place < First)
            return;
        all[place] = -all[Free];
        all[Free] = place;
    }

    internal void Clear() => All.Clear();

    public IEnumerator<PathNode> GetEnumerator()
    {
        // Whoever walks through them may change them.
        foreach (var number in Numbers.ToArray())
            if (NodeOf(number) is var node && node.Alive())
                yield return node;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    static PathNode? NodeOf(int number) => number > 0 ? Waypoints.All[number].Node : null;
}
