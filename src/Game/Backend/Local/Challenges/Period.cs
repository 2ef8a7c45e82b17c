/// <summary>A stretch of days after which something begins anew. All moments are milliseconds since 1970 UTC.</summary>
readonly record struct Period(int Days, int FirstDay = 0)
{
    public static readonly Period Day = new(1);

    /// <summary>Begins on a Monday; 1970 began on a Thursday.</summary>
    public static readonly Period Week = new(7, FirstDay: 4);
    public static readonly Period Month = new(30);

    const long DayLength = 24 * 60 * 60 * 1000;

    /// <summary>How many such periods have begun since 1970, up to that moment.</summary>
    public long Number(DateTime now) => (Moment(now) / DayLength - FirstDay) / Days;

    public long Start(DateTime now) => (Number(now) * Days + FirstDay) * DayLength;

    public static long Moment(DateTime now) => new DateTimeOffset(now).ToUnixTimeMilliseconds();
}
