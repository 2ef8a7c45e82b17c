/// <summary>The backend's clock in a test. It runs with the frames, in which an hour of play takes a minute.</summary>
sealed class FrameClock : TimeProvider
{
    /// <summary>A Wednesday noon.</summary>
    static readonly DateTimeOffset start = new(2025, 3, 5, 12, 0, 0, TimeSpan.Zero);

    TimeSpan passed;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => start + passed + TimeSpan.FromSeconds(Time.RealNow);

    public void Pass(TimeSpan time) => passed += time;

    /// <summary>Before a run ends: the next one counts its frames anew.</summary>
    public void Keep() => Pass(TimeSpan.FromSeconds(Time.RealNow));
}
