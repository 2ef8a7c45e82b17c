/// <summary>The scavengers' hunt: how long it lasts and what it brings.</summary>
public static class Scavenging
{
    public const long Length = 8 * 60 * 60 * 1000;
    public const int Most = 800;
    const double PerSecond = 0.028f;
    const float PerHunter = 0.2f;

    /// <summary>The mutagen that the scavengers have brought after so many milliseconds.</summary>
    public static int Gathered(long elapsed) => Math.Min((int)(Math.Clamp(elapsed, 0, Length) / 1000.0 * PerSecond), Most);

    /// <summary>What a claim of so much pays: each hunter adds a fifth to what those before it bring.</summary>
    public static int Paid(int gathered, int hunters) =>
        (int)(gathered * Enumerable.Range(0, hunters).Aggregate(1f, (sum, _) => sum + sum * PerHunter));
}
