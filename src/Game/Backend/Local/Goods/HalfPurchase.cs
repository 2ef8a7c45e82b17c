using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>
/// Two things take the game two requests to buy: an upgrade is written, then paid; a subscription is paid, then written.
/// When the second request never comes, the next sign-in takes the first one back.
/// </summary>
sealed class HalfPurchase
{
    const string Upgrades = UserMutagenUpgradeData.USER_MUTAGEN_UPGRADES_KEY;

    /// <summary>The upgrades as they were before the level that isn't paid; none when all are.</summary>
    public string? upgradesBefore;

    /// <summary>The subscriptions that are paid and not written.</summary>
    public List<Payment> payments = [];

    public sealed record Payment(string Item, string Currency, int Price);

    public void BeforeWriting(Profile player, string key, string value)
    {
        var before = player.Data.GetValueOrDefault(key)?.Value ?? "[]";
        if (key == Upgrades)
        {
            var paid = upgradesBefore ?? before;
            upgradesBefore = Levels(value) > Levels(paid) ? paid : null;
        }
        else if (key == Subscribing.Key
            && payments.Find(one => Times(value, one.Item) > Times(before, one.Item)) is { } written)
            payments.Remove(written);
    }

    public void AfterPaying(string currency)
    {
        if (currency == Goods.Mutagen)
            upgradesBefore = null;
    }

    public void TakeBack(Profile player, DateTime now)
    {
        if (upgradesBefore != null)
            player.Write(Upgrades, upgradesBefore, now);
        foreach (var payment in payments)
            Goods.Add(player, payment.Currency, payment.Price);
        player.HalfPurchase = new();
    }

    static int Levels(string upgrades) => Json.Read<List<UserMutagenUpgrade>>(upgrades).Sum(one => one.CurrentLevel);

    static int Times(string subscriptions, string item) =>
        Json.Read<List<SubscriptionsCustomData>>(subscriptions).Find(one => one.itemId == item)?.totalSubs ?? 0;
}
