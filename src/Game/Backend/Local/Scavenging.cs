/// <summary>The scavengers' hunt: how long it lasts and what it brings.</summary>
public static class Scavenging
{
    public const long Length = 8 * 60 * 60 * 1000;
    public const int Most = 800;
    const double PerSecond = 0.028f;

    /// <summary>The mutagen gathered after so many milliseconds.</summary>
    public static int Gathered(long elapsed) =>
        (int)Math.Min(Most, Math.Clamp(elapsed, 0, Length) / 1000.0 * PerSecond);
}
