/*
 * Holds calls in the order they were added; each step runs those due and drops those whose owner
 * is destroyed, due or not.
 */
namespace Engine;

/// <summary>Calls that come after some game time, unless their owner is gone by then.</summary>
static class Delays
{
    static readonly List<(Component Owner, double At, Action Call)> calls = [];

    public static void Add(Component owner, float seconds, Action call) => calls.Add((owner, Time.Now + seconds, call));

    public static void Step()
    {
        // With the count taken beforehand, a call added during this step waits for the next.
        for (int i = 0, count = calls.Count; i < count; i++)
        {
            var (owner, at, call) = calls[i];
            if (!owner.IsDestroyed && Time.Now < at - Time.Nearly)
                continue;
            // Removing index 1 moves index 2 there, so i steps back to meet it.
            calls.RemoveAt(i--);
            count--;
            if (!owner.IsDestroyed)
                Guard.Call(call, static go => go());
        }
    }

    public static void Reset() => calls.Clear();
}
