using ZORV_HORDE.Data.ShopDataModels;

/// <summary>The packs of the day and of the month, and the day's two single offers.</summary>
public sealed class PromotionsView : TilePage
{
    /// <summary>The two single offers.</summary>
    public PromotionUIItemTile blackMarket = null!, specialMarket = null!;

    /// <summary>Take a tile for each pack.</summary>
    public List dailyDealList = null!, monthlyDealList = null!;

    /// <summary>All count down to the next day's offers.</summary>
    public Countdown dailyDealsTime = null!, specialPromoTime = null!, blackMarketTime = null!;

    /// <summary>Shows the whole days until the next month's offers.</summary>
    public Label monthlyTime = null!;

    public override void UpdateWidget()
    {
        var deals = Player.UserPromotions.shopPromotions;
        Refill(dailyDealList, Offers.Of(deals.dailyDeals, "DailyPackage", hasOwnDiscount: true));
        Refill(monthlyDealList, Offers.Of(deals.monthlyDeals, "MonthlyPackages", hasOwnDiscount: true));
        if (Catalog.IsLoaded)
        {
            blackMarket.Data = Offers.Of(deals.blackMarketItem, "BlackMarket");
            specialMarket.Data = Offers.Of(deals.specialPromoItem, "SpecialPromos", hasOwnDiscount: true);
        }
        foreach (var countdown in (Countdown[])[dailyDealsTime, specialPromoTime, blackMarketTime])
            countdown.Begin(deals.dailyTime, Countdown.Day);
        monthlyTime.Text = LocaliseUtil.Format("shop/days_left", Countdown.Left(deals.monthlyTime, Countdown.Month).Days);
    }
}

/// <summary>Only a pack shows its store's discount; any item shows one that the catalog names.</summary>
public sealed class PromotionUIItemTile : ShopTile
{
    protected override void Describe(CatalogItemData offer)
    {
        look.Show(offer.itemData, offer.rarity, missingIcon: ItemPictures.PackageIcon);
        ShowPrice(offer);
        if (offer.customData?.GetValueOrDefault("disc") is { } named)
            look.ShowDiscount(named);
        else if (offer is { itemData.ItemClass: "dailypackage" or "monthlypackage", discount: > 0 })
            look.ShowDiscount($"{offer.discount}");
    }
}
