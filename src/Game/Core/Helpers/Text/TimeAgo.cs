/// <summary>How long ago something was, as the mailbox says it.</summary>
public static class TimeAgo
{
    const int k_Minute = 60, k_Hour = 60 * k_Minute, k_Day = 24 * k_Hour, k_Month = 30 * k_Day;

    public static string GetString(DateTime time)
    {
        var span = DateTime.UtcNow - time.ToUniversalTime();
        return Math.Abs(span.TotalSeconds) switch
        {
            < k_Minute => "less than a minute ago",
            < 2 * k_Minute => "a minute ago",
            < 45 * k_Minute => $"{span.Minutes}sm ago",
            < 90 * k_Minute => "an hour ago",
            < k_Day => $"{span.Hours}h ago",
            < 2 * k_Day => "yesterday",
            < k_Month => $"{span.Days}d ago",
            < 12 * k_Month => span.Days / 30 is > 1 and var months ? $"{months} months ago" : "a month ago",
            _ => span.Days / 365 is > 1 and var years ? $"{years} years ago" : "one year ago",
        };
    }
}
