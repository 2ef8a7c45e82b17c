using System.Runtime.CompilerServices;

namespace Tarnwick;

/// <summary>
/// The nodes that a search has reached and not yet looked at, smallest key first; among equal keys the first to come.
/// </summary>
sealed class OpenNodes
{
    // Each entry holds its key above and its place in the order of coming below, so that one comparison sees both.
    ulong[] heap = Ends(256);
    int[] reached = new int[512];
    int came;

    const ulong End = ulong.MaxValue;
    static ulong[] Ends(int count) { var ends = new ulong[count]; Array.Fill(ends, End); return ends; }

    public int Count { get; private set; }

    public void Clear()
    {
        Array.Fill(heap, End, 0, Count);
        Count = 0;
        came = 0;
    }

    public void Add(int node, float key)
    {
        if (came == reached.Length)
            Array.Resize(ref reached, came * 2);
        if (Count + 4 >= heap.Length)
            heap = [.. heap, .. Ends(heap.Length)];
        reached[came] = node;
        var entry = (ulong)InOrder(key) << 32 | (uint)came++;
        var at = Count++;
        for (; at > 0 && heap[(at - 1) / 4] > entry; at = (at - 1) / 4)
            heap[at] = heap[(at - 1) / 4];
        heap[at] = entry;
    }

    public int Take()
    {
        var first = heap[0];
        var last = heap[--Count];
        // Behind the last entry the heap is full of ends, so that every entry has four below it.
        heap[Count] = End;
        var at = 0;
        while (at * 4 + 1 is var child && child < Count)
        {
            var below = heap.AsSpan(child, 4);
            var left = below[1] < below[0] ? 1 : 0;
            var right = below[3] < below[2] ? 3 : 2;
            var smallest = below[right] < below[left] ? right : left;
            if (below[smallest] >= last)
                break;
            heap[at] = below[smallest];
            at = child + smallest;
        }
        if (Count > 0)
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
