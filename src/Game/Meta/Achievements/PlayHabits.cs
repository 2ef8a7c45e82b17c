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

/// <summary>Passes on that the player quits, for a button to call.</summary>
public sealed class AnalyticsOnQuit : Component
{
    static AnalyticsOnQuit? instance;

    /// <summary>The player quits.</summary>
    public readonly EventList onQuit = new();

    public static AnalyticsOnQuit? Instance
    {
        get
        {
            if (!instance.Alive())
                Log.Info("Null instance for Analytics Quit");
            return instance.OrNone();
        }
    }

    protected override void OnCreate()
    {
        if (!TheOne.FirstWinsOthersRest(ref instance, this))
            Destroy();
    }

    public void TriggerEvent() => onQuit.Raise();
}

/// <summary>Lets a level hear that the player quits, though the button lies in another scene.</summary>
public sealed class AnalyticsQuitConnection : Component
{
    /// <summary>The player quits.</summary>
    public readonly EventList onQuit = new();

    readonly Listening listening = new();

    protected override void OnFirstStep()
    {
        if (InitialisationManager.Instance.OrNone() is { } start)
            listening.Add(start.onGameStartEvery, Connect);
    }

    protected override void OnDestroy() => listening.End();

    void Connect()
    {
        if (AnalyticsOnQuit.Instance.OrNone() is { } source)
            listening.Add(source.onQuit, onQuit.Raise);
    }
}
