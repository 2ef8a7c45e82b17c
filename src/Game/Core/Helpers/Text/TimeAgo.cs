/// <summary>How long ago something was, as the mailbox says it.</summary>
public static class TimeAgo
{
    /// <summary>
    /// A month is a flat 30 days, so years begin at 360 days.
    /// </summary>
    const int k_Minute = 60, k_Hour = 60 * k_Minute, k_Day = 24 * k_Hour, k_Month = 30 * k_Day;

    public static string GetString(DateTime time)
    {
        // A time of unspecified kind counts as local here; one already in UTC stays unchanged.
        var span = DateTime.UtcNow - time.ToUniversalTime();
        // The first bound that fits wins, so order matters: 50 minutes skips "ago/minutes" and
        // gives "ago/hour".
        return Math.Abs(span.TotalSeconds) switch
        {
            < k_Minute => LocaliseUtil.GetTerm("ago/now"),
            < 2 * k_Minute => LocaliseUtil.GetTerm("ago/minute"),
            < 45 * k_Minute => LocaliseUtil.Format("ago/minutes", span.Minutes),
            < 90 * k_Minute => LocaliseUtil.GetTerm("ago/hour"),
            < k_Day => LocaliseUtil.Format("ago/hours", span.Hours),
            < 2 * k_Day => LocaliseUtil.GetTerm("ago/yesterday"),
            < k_Month => LocaliseUtil.Format("ago/days", span.Days),
            < 12 * k_Month => Several("month", span.Days / 30),
            _ => Several("year", span.Days / 365),
        };
    }

    /// <summary>
    /// Division rounds down: 59 days make 1 month, and 362 days make 0 years, which also takes the
    /// singular term.
    /// </summary>
    static string Several(string unit, int count) =>
        count > 1 ? LocaliseUtil.Format($"ago/{unit}s", count) : LocaliseUtil.GetTerm($"ago/{unit}");
}
