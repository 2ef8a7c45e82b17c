using System.Runtime.CompilerServices;

namespace Tarnwick;

/// <summary>
/// The nodes that a search has reached and not yet looked at, smallest key first; among equal keys the first to come.
/// </summary>
sealed class OpenNodes
{
    // Each entry holds its key above and its place in the order of coming below, so that one comparison sees both.
    ulong[] heap = new ulong[256];
    PathNode[] reached = new PathNode[512];
    int came;

    public int Count { get; private set; }

    public void Clear()
    {
        Count = 0;
        came = 0;
    }

    public void Add(PathNode node, float key)
    {
        if (came == reached.Length)
            Array.Resize(ref reached, came * 2);
        if (Count == heap.Length)
            Array.Resize(ref heap, Count * 2);
        reached[came] = node;
        var entry = (ulong)InOrder(key) << 32 | (uint)came++;
        var at = Count++;
        for (; at > 0 && heap[(at - 1) / 4] > entry; at = (at - 1) / 4)
            heap[at] = heap[(at - 1) / 4];
        heap[at] = entry;
    }

    public PathNode Take()
    {
        var first = heap[0];
        var last = heap[--Count];
        var at = 0;
        while (at * 4 + 1 is var child && child < Count)
        {
            var smallest = child;
            for (var other = child + 1; other < Math.Min(child + 4, Count); other++)
                if (heap[other] < heap[smallest])
                    smallest = other;
            if (heap[smallest] >= last)
                break;
            heap[at] = heap[smallest];
            at = smallest;
        }
        heap[at] = last;
        return reached[(uint)first];
    }

    /// <summary>The bits of a float as a whole number that sorts as the float does.</summary>
    static uint InOrder(float key)
    {
        var bits = BitConverter.SingleToUInt32Bits(key);
        return (int)bits < 0 ? ~bits : bits | 0x8000_0000;
    }
}
