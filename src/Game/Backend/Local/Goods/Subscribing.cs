using ZORV_HORDE.Data.ShopDataModels;

/// <summary>Running subscriptions, which pay mutagen for every day begun.</summary>
static class Subscribing
{
    public const string Key = "userSubscriptions";
    const double DayLength = 24 * 60 * 60 * 1000;

    /// <summary>The subscriptions that haven't run out, with every day begun, paid or not.</summary>
    public static List<SubscriptionsCustomData> Running(Profile player, DateTime localNow) => Count(player, localNow).Running;

    /// <summary>Pays the days that have begun since the last time, and forgets what has run out.</summary>
    public static int Pay(Profile player, DateTime localNow, DateTime now)
    {
        var (running, due) = Count(player, localNow);
        Goods.Add(player, Goods.Mutagen, due);
        player.Write(Key, Json.Write(running), now);
        return due;
    }

    static (List<SubscriptionsCustomData> Running, int Due) Count(Profile player, DateTime localNow)
    {
        var all = player.Read<List<SubscriptionsCustomData>>(Key) ?? [];
        var today = (localNow - DateTime.UnixEpoch).TotalMilliseconds;
        var due = 0;
        foreach (var subscription in all)
        {
            subscription.currentTimeStamp = Math.Min(subscription.currentTimeStamp, today);
            // By the calendar: whoever comes back the next morning finds that day's share.
            var begun = (int)(Math.Floor(today / DayLength) - Math.Floor(subscription.currentTimeStamp / DayLength)) + 1;
            var unpaid = Math.Max(0, Math.Min(begun, subscription.totalSubDays) - subscription.daysPassed);
            subscription.daysPassed += unpaid;
            subscription.daysRemaining = subscription.totalSubDays - subscription.daysPassed;
            due += unpaid * subscription.perDayValue;
        }
        return (all.FindAll(subscription => subscription.daysRemaining > 0), due);
    }
}
