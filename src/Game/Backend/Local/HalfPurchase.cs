/// <summary>
/// Two things take the game two requests to buy: an upgrade is written, then paid; a subscription is paid, then written.
/// When the program ends between them, the next sign-in takes the first one back.
/// </summary>
public sealed class HalfPurchase
{
    const string Upgrades = "UserMutagenUpgrade";
    const string Subscriptions = "userSubscriptions";

    /// <summary>The upgrades before the one that isn't paid; none when all are.</summary>
    public string? upgradesBefore;

    /// <summary>What was paid for a subscription that isn't written, by currency.</summary>
    public Dictionary<string, int> refund = [];

    internal void BeforeWriting(Profile player, string key)
    {
        if (key == Upgrades)
            upgradesBefore ??= player.Data.GetValueOrDefault(key)?.Value ?? "[]";
        else if (key == Subscriptions)
            refund.Clear();
    }

    internal void TakeBack(Profile player, DateTime now)
    {
        if (upgradesBefore != null)
            player.Write(Upgrades, upgradesBefore, now);
        foreach (var (currency, price) in refund)
            Goods.Add(player, currency, price);
        player.HalfPurchase = new();
    }
}
