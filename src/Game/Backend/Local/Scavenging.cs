/// <summary>The scavengers' hunt: how long it lasts and what it brings.</summary>
public static class Scavenging
{
    public const long Length = 8 * 60 * 60 * 1000;
    public const int Most = 800;
    const double PerSecond = 0.028f;
    const float PerHunter = 0.2f;

    /// <summary>The mutagen that has come together after so many milliseconds. Hunters lift the limit too.</summary>
    public static int Gathered(long elapsed, int hunters = 0)
    {
        var all = (int)(Math.Clamp(elapsed, 0, Length) / 1000.0 * PerSecond * Factor(hunters));
        return hunters > 0 ? all : Math.Min(all, Most);
    }

    /// <summary>Each hunter adds a fifth to what those before it bring.</summary>
    public static float Factor(int hunters) => Enumerable.Range(0, hunters).Aggregate(1f, (sum, _) => sum + sum * PerHunter);
}
