/// <summary>Notes among the player's figures how soon they have come back.</summary>
public sealed class AnalyticsRecentlyPlayed : Component
{
    const string lastPlayed = "LAST_PLAYED_TIME";

    public sealed class HoursStat
    {
        /// <summary>Counts those who return within so many whole hours.</summary>
        public int hours;

        /// <summary>The player's figure that is set to 1 for whoever returns in that time.</summary>
        public string apiKey = "";
    }

    /// <summary>It looks by itself, not only when a list calls it.</summary>
    public bool checkOnStart = true;

    /// <summary>The spans of time that are looked at.</summary>
    public List<HoursStat> hoursToCheck = [];

    protected override void OnFirstStep()
    {
        if (checkOnStart)
            CheckPlayedTimes();
    }

    public void CheckPlayedTimes()
    {
        if (Achievements.Instance.OrNone() is not { } figures)
            return;
        var (last, now) = (figures.GetIntStat(lastPlayed), (int)(DateTime.Now.Ticks / TimeSpan.TicksPerHour));
        foreach (var span in hoursToCheck)
            figures.UpdateBoolStat(span.apiKey, last > 0 && now - last <= span.hours);
        figures.UpdateStat(lastPlayed, now);
    }
}
