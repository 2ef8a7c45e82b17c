using ZORV_HORDE.Data.ShopDataModels;

/// <summary>Running subscriptions, which pay mutagen for every day begun.</summary>
static class Subscribing
{
    public const string Key = "userSubscriptions";
    const double DayLength = 24 * 60 * 60 * 1000;

    public static List<SubscriptionsCustomData> Running(Profile player) =>
        (player.Read<List<SubscriptionsCustomData>>(Key) ?? [])
            .FindAll(running => running.daysPassed < running.totalSubDays);

    /// <summary>Pays the days that have begun since the last time, and forgets what has run out.</summary>
    public static int Pay(Profile player, DateTime localNow, DateTime now)
    {
        var running = Running(player);
        var today = (localNow - DateTime.UnixEpoch).TotalMilliseconds;
        var paid = 0;
        foreach (var subscription in running)
        {
            var begun = (int)Math.Floor((today - subscription.currentTimeStamp) / DayLength) + 1;
            var due = Math.Max(0, Math.Min(begun, subscription.totalSubDays) - subscription.daysPassed);
            subscription.daysPassed += due;
            subscription.daysRemaining = subscription.totalSubDays - subscription.daysPassed;
            paid += due * subscription.perDayValue;
        }
        Goods.Add(player, Goods.Mutagen, paid);
        player.Write(Key, Json.Write(running.FindAll(subscription => subscription.daysRemaining > 0)), now);
        return paid;
    }
}
