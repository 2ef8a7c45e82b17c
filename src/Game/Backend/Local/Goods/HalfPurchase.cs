using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>
/// Some things take the game two requests to buy: levels and hunters are written, then paid; a subscription is paid, then
/// written. When the second request never comes, the next sign-in takes the first one back.
/// </summary>
sealed class HalfPurchase
{
    const string Levels = UserPlayerUnitLevels.PLAYERUNITLEVELS, Evolutions = UserUnitUpgradesData.USER_UNITUPGRADE_DATA;

    /// <summary>Entries as they were before what isn't paid; "" for one that wasn't there.</summary>
    public Dictionary<string, string> unpaid = [];

    /// <summary>The subscriptions that are paid and not written.</summary>
    public List<Payment> payments = [];

    public sealed record Payment(string Item, string Currency, int Price);

    public void BeforeWriting(Profile player, Dictionary<string, string> written)
    {
        foreach (var (key, value) in written)
            if (Amount(key, value) is { } amount)
                Note(key, paid => amount > Amount(key, paid));
            else if (key == Subscribing.Key
                && payments.Find(one => Times(value, one.Item) > Times(Before(key), one.Item)) is { } bought)
                payments.Remove(bought);
        // A unit's first level brings its evolution, which is written alone when it is free.
        if (written.ContainsKey(Levels) && written.ContainsKey(Evolutions))
            Note(Evolutions, _ => unpaid.ContainsKey(Levels));

        string Before(string key) => player.Data.GetValueOrDefault(key)?.Value ?? "";

        void Note(string key, Func<string, bool> isMore)
        {
            var paid = unpaid.GetValueOrDefault(key, Before(key));
            if (isMore(paid))
                unpaid[key] = paid;
            else
                unpaid.Remove(key);
        }
    }

    public void AfterPaying() => unpaid.Clear();

    public void TakeBack(Profile player, DateTime now)
    {
        foreach (var (key, paid) in unpaid)
            if (paid == "")
                player.Data.Remove(key);
            else
                player.Write(key, paid, now);
        foreach (var payment in payments)
            Goods.Add(player, payment.Currency, payment.Price);
        player.HalfPurchase = new();
    }

    /// <summary>How much an entry holds of what is written before it is paid; none for other entries.</summary>
    static int? Amount(string key, string text) => key switch
    {
        UserMutagenUpgradeData.USER_MUTAGEN_UPGRADES_KEY =>
            Json.ReadOrNone<List<UserMutagenUpgrade>>(text)?.Sum(one => one.CurrentLevel) ?? 0,
        Levels => Json.ReadOrNone<Dictionary<string, int>>(text)?.Values.Sum() ?? 0,
        UserHuntingGroundsData.USER_HUNTINGGROUNDS_DATA => Json.ReadOrNone<List<UserHuntingGrounds>>(text)?.Count ?? 0,
        _ => null,
    };

    static int Times(string subscriptions, string item) =>
        Json.ReadOrNone<List<SubscriptionsCustomData>>(subscriptions)?.Find(one => one.itemId == item)?.totalSubs ?? 0;
}
