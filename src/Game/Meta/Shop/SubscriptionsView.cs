using ui;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>The offers that are bought once and pay every day.</summary>
public sealed class SubscriptionsView : TilePage
{
    /// <summary>Takes a tile for each offer.</summary>
    public List gridContainerList = null!;

    public void SetGridSize() => gridContainerList.Get<GridLayoutMaximiser>().OrNone()?.setSizes();

    public override void UpdateWidget() => Refill(gridContainerList,
        Offers.Of(Player.userSubscriptions.subscriptions.subscriptions, "SubscriptionStore").Where(IsComplete));

    static bool IsComplete(CatalogItemData offer) =>
        offer.Has(offer.itemData.VirtualCurrencyPrices.ContainsKey("GC"), "a GC price") && Array.TrueForAll(
            ["totalDays", "perDayValue", "totalValue"], key => offer.Has(offer.customData?.ContainsKey(key) == true, $"'{key}'"));
}

public sealed class SubscriptionsItemTile : ShopTile
{
    /// <summary>Show how long the subscription runs, and what it pays on a day and in all.</summary>
    public Label totalDays = null!, perDayValue = null!, totalValue = null!;

    /// <summary>Show how many of the subscription run, and for how long yet; hidden while none does.</summary>
    public Label activeAmount = null!, daysLeft = null!;

    public static List<SubscriptionsCustomData> Running(CatalogItemData offer) =>
        PlayerState.Instance.userActiveSubscriptions.activeSubscriptions.activeSubscriptions
            .FindAll(running => running.itemId == offer.itemData.ItemId);

    protected override void Describe(CatalogItemData offer)
    {
        look.Show(offer.itemData, offer.rarity);
        look.ShowPrice($"{offer.itemData.VirtualCurrencyPrices["GC"]}", isInCoins: true);
        totalDays.Text = LocaliseUtil.Format("shop/subscription/days", offer.customData!["totalDays"]);
        (perDayValue.Text, totalValue.Text) = (offer.customData["perDayValue"], offer.customData["totalValue"]);

        var running = Running(offer);
        activeAmount.Object.SetActive(running.Count > 0);
        daysLeft.Object.SetActive(running.Count > 0);
        if (running is not [.., var last])
            return;
        activeAmount.Text = LocaliseUtil.Format("items/count", last.totalSubs);
        daysLeft.Text = LocaliseUtil.Format("shop/subscription/left",
            running.Sum(one => one.totalSubDays - one.daysPassed), last.totalSubDays);
    }
}
