/// <summary>Dates for the friends' rows, in local time. Whole numbers are milliseconds since 1970 UTC.</summary>
public static class TimeUtlity
{
    /// <summary>The present time by the backend's clock.</summary>
    public static DateTime Now => Backend.Client.Now.ToLocalTime();

    public static DateTime CalculateCreatedTimeStamp(long moment) => DateTime.UnixEpoch.AddMilliseconds(moment).ToLocalTime();

    /// <summary>How long ago a moment was.</summary>
    public static TimeSpan CalculateTimeEndCountDown(DateTime date) => Backend.Client.Now - date.ToUniversalTime();

    public static string TimeCalculatorTotalDaysLeft(long moment) => $"{TimeSpan.FromMilliseconds(moment - Backend.Moment).Days}";
    public static string TimeCalculatorNumericDays(long moment) => $"{CalculateCreatedTimeStamp(moment).Day}";
    public static string TimeCalculatorAlphaDays(long moment) => $"{CalculateCreatedTimeStamp(moment).DayOfWeek}";
    public static string TimeCalculatorNumericMonths(long moment) => $"{CalculateCreatedTimeStamp(moment).Month}";
    public static string TimeCalculatorAlphaMonths(long moment) => ConvertMonths(CalculateCreatedTimeStamp(moment).Month);
    public static string TimeCalculatorNumericYear(long moment) => $"{CalculateCreatedTimeStamp(moment).Year}";

    public static string ConvertMonths(int month) =>
        LocaliseUtil.GetTerm("friends/months").Split(' ').ElementAtOrDefault(month - 1) ?? "XXXX";

    /// <summary>The ending of a day's number, such as "st".</summary>
    public static string ConvertDays(DateTime date) =>
        date.Day is >= 11 and <= 13 ? "th" : (date.Day % 10) switch { 1 => "st", 2 => "nd", 3 => "rd", _ => "th" };

    /// <summary>Asks the backend, and writes its answer if the label is still there.</summary>
    public static void ShowLastOnline(this Label label, string playerId) =>
        PlayerState.Instance.GetPlayerLoginTime(playerId, answer =>
        {
            var days = Math.Abs(TimeSpan.FromMilliseconds(Backend.Moment - long.Parse(answer)).Days);
            var term = days switch { 0 => "today", 1 => "day", _ => "days" };
            label.OrNone()?.Text = LocaliseUtil.Format("friends/online/" + term, days);
        }, reason => Log.Error(reason));
}
