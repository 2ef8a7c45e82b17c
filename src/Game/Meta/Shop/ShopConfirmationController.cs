/*
 * Shows one offer in the purchase popup and carries its purchase through to the closing message.
 * UpdateViewData must come first: it stores the offer that Confirm later sends to PlayerState. A
 * successful purchase goes on to Count, which logs it and raises the store's counter, and then to
 * Finish once the overlay has closed. The static checks hold no popup state, so ShopTile calls
 * Refusal as well, and tile and popup refuse an offer for the same reasons.
 */
using Brisko.Widget;
using ZORV_HORDE.Data.ShopDataModels;
using static ZORV_HORDE.Tracking.InAppEvents;

/// <summary>Buys an offer, and keeps to the limit of its store: the backend only counts.</summary>
public sealed class ShopConfirmationController(ShopConfirmationView view) : BaseController<ShopConfirmationView>(view)
{
    CatalogItemData? data;

    static PlayerState Player => PlayerState.Instance;

    /// <summary>Whether the player may buy it now.</summary>
    public static bool CheckBuyLimit(CatalogItemData offer)
    {
        var (today, caps) = (Player.BuyLimit.userBuyLimit, Player.MetaData?.PlayerBuyLimit ?? new());
        // A running subscription blocks its own offer before any counter is read. The comparison
        // is strict: with a cap of 3, a count of 2 still allows a purchase and a count of 3
        // doesn't. Stores without a counter here, such as GCbundle, fall through to true.
        return SubscriptionsItemTile.Running(offer).Count == 0 && offer.storeId switch
        {
            "DailyPackage" => today.dailyPackagelimit < caps.dailyPackagelimit,
            "MonthlyPackages" => Player.MonthlyBuyLimit.monthlyBuyLimit.monthlyPackageLimit < caps.monthlyPackageLimit,
            "BlackMarket" => today.blackMarketLimit < caps.blackMarketLimit,
            "SpecialPromos" => today.specialPromoLimit < caps.specialPromoLimit,
            "AccessoryStore" => today.accessoryLimit < caps.accessoryLimit,
            "BoosterStore" => today.boosterLimit < caps.boosterLimit,
            _ => true,
        };
    }

    /// <summary>What stands in the place of an offer's price once the player can't buy it again; none before.</summary>
    public static string? Refusal(CatalogItemData offer) =>
        offer.IsOwned() ? LocaliseUtil.GetTerm("shop/owned")
        : CheckBuyLimit(offer) ? null
        : LocaliseUtil.GetTerm(SubscriptionsItemTile.Running(offer).Count > 0 ? "shop/subscription/running"
            : offer.storeId == "MonthlyPackages" ? "shop/taken_this_month" : "shop/taken");

    public void UpdateViewData(CatalogItemData offer)
    {
        data = offer;
        var isInCoins = offer.purchaseType == PurchaseType.Regular;
        var refusal = Refusal(offer);
        View.confirmBtn.Interactable = refusal is null;
        // The coin test has to come first: Dollars reads the RM entry, which Offers.Of demands
        // only of offers paid in money. An RM price of 0 gives "shop/accept".
        View.confirmBtn.Below<Localize>().OrNone()?.Term = isInCoins || offer.Dollars() > 0 ? "shop/buy" : "shop/accept";
        View.look.Show(offer.itemData, offer.rarity);
        // A refusal takes the price's place and also turns the coin flag off, since the text is
        // then no amount.
        View.look.ShowPrice(refusal ?? (isInCoins ? $"{offer.prices["GC"]}" : offer.PriceInMoney()), isInCoins && refusal is null);
        View.Dollar_Icon.OrNone()?.SetActive(!isInCoins);
    }

    public void Confirm()
    {
        if (data is not { } offer)
            return;
        var overlay = Overlay.Show(WidgetName.ACCESSORYLOADING);
        Player.StartPurchaseRequest(offer, _ => Count(offer, () => overlay.Close(Finish)), overlay.Fail);
    }

    /// <summary>The goods are the player's by now, whether or not the count gets through.</summary>
    static void Count(CatalogItemData offer, Action done)
    {
        var deals = Player.UserPromotions.shopPromotions;
        LogTrackingEvent(offer);
        // The monthly store passes its own reset time, and all others the daily one. Both
        // callbacks end in done, without which the overlay would stay open after a failed count.
        Player.UpdatePlayerBuyLimit(offer.storeId, offer.storeId == "MonthlyPackages" ? deals.monthlyTime : deals.dailyTime, () =>
        {
            // The sign in the room would offer what has just been bought.
            Player.BuyLimit.SyncDataFromServer(static () => Scenes.First<ShopDisplayView>().OrNone()?.InitializeShopDisplay());
            Player.MonthlyBuyLimit.SyncDataFromServer();
            done();
        }, reason =>
        {
            Log.Warning($"The purchase of {offer.itemData.ItemId} wasn't counted: {reason}");
            done();
        });
    }

    /// <summary>The reports have always had the daily and the monthly name crossed.</summary>
    static void LogTrackingEvent(CatalogItemData offer)
    {
        // Subscriptions share the booster store's event name, so only StoreType tells them apart.
        // An unlisted store gets an empty name, which skips the event below.
        var (name, storeType) = offer.storeId switch
        {
            "DailyPackage" => (MONTHLY_DEALS, "Promotions"),
            "MonthlyPackages" => (DAILY_DEALS, "Promotions"),
            "BlackMarket" => (BLACK_MARKET, "Promotions"),
            "SpecialPromos" => (SPECIAL_PROMOS, "Promotions"),
            "AccessoryStore" => (ACCESSORY_STORE, "AccessoryStore"),
            "BoosterStore" => (BOOSTER_STORE, "BoosterStore"),
            "GCbundle" => (GC_BUNDLES, "GCBundle"),
            "SubscriptionStore" => (BOOSTER_STORE, "SubscriptionStore"),
            _ => ("", ""),
        };
        (string, object)[] item = offer.storeId == "MonthlyPackages" ? [("item", offer.itemData.ItemId)] : [];
        if (name != "")
            FbAnalytics.Instance.LogEvent(name, [.. item, ("StoreType", storeType), ("ItemClass", offer.itemData.ItemClass)]);
    }

    /// <summary>
    /// Runs after a failed count too, because the purchase itself went through.
    /// </summary>
    void Finish()
    {
        View.HideWidget();
        Popups.Notify("shop/complete");
    }
}
