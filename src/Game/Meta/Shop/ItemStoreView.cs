using ZORV_HORDE.Data.ShopDataModels;

/// <summary>The accessories and boosters of the day, the rarest first.</summary>
public sealed class ItemStoreView : TilePage
{
    /// <summary>Take a tile for each offer.</summary>
    public List accessoriesGridContainer = null!, boosterGridContainer = null!;

    /// <summary>Both count down to the next day's offers.</summary>
    public Countdown accessoryTimer = null!, boosterTimer = null!;

    public override void UpdateWidget()
    {
        var store = Player.userItemStore.itemStoreItems;
        Refill(accessoriesGridContainer, Offers.Of(store.ItemStoreAccessories, "AccessoryStore").Order());
        Refill(boosterGridContainer, Offers.Of(store.ItemStoreBooster, "BoosterStore").Order());
        accessoryTimer.Begin(store.TimeResetItemStore, Countdown.Day);
        boosterTimer.Begin(store.TimeResetItemStore, Countdown.Day);
    }
}

public sealed class ItemStoreItemTile : ShopTile
{
    protected override void Describe(CatalogItemData offer)
    {
        look.Show(offer.itemData, offer.rarity);
        ShowPrice(offer);
        if (offer is { customData: not null, discount: > 0 })
            look.ShowDiscount($"{offer.discount}");
    }
}
