namespace Engine;

/// <summary>The one source of chance. The same seed gives the same game; its state can be kept and put back.</summary>
public static class Chance
{
    public static ulong State { get; set; }

    public static void Seed(int seed) => State = (ulong)seed;

    /// <summary>A whole number from 0 up to, but not including, the limit.</summary>
    public static int Below(int limit) => limit <= 1 ? 0 : (int)((Next() >> 32) * (ulong)limit >> 32);

    /// <summary>A whole number from the first up to, but not including, the second.</summary>
    public static int Between(int from, int below) => from + Below(below - from);

    /// <summary>From 0 to 1, both included.</summary>
    public static float Share() => (Next() >> 40) / (float)((1 << 24) - 1);

    public static float Between(float from, float to) => from + (to - from) * Share();

    /// <summary>True in so many of a hundred cases.</summary>
    public static bool Percent(int chance) => Below(100) < chance;

    public static T Of<T>(IReadOnlyList<T> choices) => choices[Below(choices.Count)];

    // SplitMix64: one word of state, passes the usual statistical tests.
    static ulong Next()
    {
        var z = State += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
}
