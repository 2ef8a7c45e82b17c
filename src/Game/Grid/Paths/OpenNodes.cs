using System.Runtime.CompilerServices;

namespace Tarnwick;

/// <summary>
/// The nodes that a search has reached and not yet looked at, smallest key first; among equal keys the first to come.
/// Keys are costs of a way, which rise slowly: spread over narrow slots, most find their place without a comparison.
/// </summary>
sealed class OpenNodes
{
    // Keys beyond either end share the slot there: in order still, only slower.
    const int SlotsPerPoint = 128, Slots = 512 * SlotsPerPoint;

    // Each slot is a sorted ring of entries, held by its last one.
    readonly int[] lastIn = new int[Slots];
    readonly ulong[] isUsed = new ulong[Slots / 64];
    (float Key, int Node, int Next)[] entries = new (float, int, int)[256];
    int came, lowest;

    public int Count { get; private set; }

    public void Clear()
    {
        while (Count > 0)
            Take();
        (came, lowest) = (0, isUsed.Length);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Add(int node, float key)
    {
        if (came == entries.Length)
            Array.Resize(ref entries, came * 2);
        var (all, entry) = (entries, came++);
        var slot = float.ConvertToIntegerNative<int>(float.ClampNative(key * SlotsPerPoint, 0, Slots - 1));
        Count++;
        lowest = Math.Min(lowest, slot >> 6);
        ref var last = ref lastIn[slot];
        if ((isUsed[slot >> 6] & 1UL << slot) == 0)
        {
            isUsed[slot >> 6] |= 1UL << slot;
            all[last = entry] = (key, node, entry);
            return;
        }
        var before = last;
        if (all[last].Key <= key)
            last = entry;
        else
            while (all[all[before].Next].Key <= key)
                before = all[before].Next;
        all[entry] = (key, node, all[before].Next);
        all[before].Next = entry;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public int Take()
    {
        while (isUsed[lowest] == 0)
            lowest++;
        var slot = lowest * 64 + BitOperations.TrailingZeroCount(isUsed[lowest]);
        ref var last = ref entries[lastIn[slot]];
        var first = last.Next;
        isUsed[lowest] ^= (first == lastIn[slot] ? 1UL : 0) << slot;
        last.Next = entries[first].Next;
        Count--;
        return entries[first].Node;
    }
}
