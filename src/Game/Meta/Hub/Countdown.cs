/// <summary>Shows on the label beside it how much is left of a period, by the backend's clock.</summary>
public sealed class Countdown : Component
{
    public static readonly TimeSpan Day = TimeSpan.FromDays(1), Week = TimeSpan.FromDays(7), Month = TimeSpan.FromDays(30);

    /// <summary>The words around the time, which stands for {0}; empty for the bare time.</summary>
    [Term] public string term = "";

    /// <summary>The days stand before the hours.</summary>
    public bool showsDays;

    (long Stamp, TimeSpan Length)? period;
    Routine? ticking;

    /// <summary>How much is left of a period, in whole seconds and never below zero.</summary>
    /// <param name="stamp">When the period began: milliseconds since 1970 UTC.</param>
    public static TimeSpan Left(long stamp, TimeSpan length) =>
        TimeSpan.FromSeconds(Math.Max(stamp + (long)length.TotalMilliseconds - Backend.Moment, 0) / 1000);

    public static string Format(TimeSpan left, bool withDays = false) =>
        $"{(withDays ? $"{left.Days:00}:" : "")}{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}";

    /// <summary>
    /// Counts down a period in place of the one that runs. It rests while the label is hidden, and goes on by itself.
    /// </summary>
    public void Begin(long stamp, TimeSpan length)
    {
        period = (stamp, length);
        OnEnable();
    }

    protected override void OnEnable()
    {
        ticking?.Stop();
        if (period is var (stamp, length))
        {
            Write(Left(stamp, length));
            ticking = Run(Tick(stamp, length));
        }
    }

    IEnumerator Tick(long stamp, TimeSpan length)
    {
        while (Left(stamp, length) > TimeSpan.Zero)
        {
            // Until the clock's next second, so that none is shown twice or left out.
            yield return Wait.RealSeconds(((stamp + (long)length.TotalMilliseconds - Backend.Moment) % 1000 + 1) / 1000f);
            Write(Left(stamp, length));
        }
        Write(TimeSpan.Zero);
    }

    void Write(TimeSpan left) =>
        Get<Label>().OrNone()?.Text = term == "" ? Format(left, showsDays) : LocaliseUtil.Format(term, Format(left, showsDays));
}
