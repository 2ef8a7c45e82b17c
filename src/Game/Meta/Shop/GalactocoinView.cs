using ui;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>The packs of galactocoin.</summary>
public sealed class GalactocoinView : TilePage
{
    /// <summary>Takes a tile for each pack.</summary>
    public List gridContainerList = null!;

    public override void UpdateWidget()
    {
        Refill(gridContainerList, Offers.Of(Player.userRodurazivadData.gcbundles.gcpacks, "GCbundle")
            .Where(pack => pack.Has(pack.itemData.VirtualCurrencyPrices.ContainsKey("RM"), "an RM price")));
        gridContainerList.Get<GridLayoutMaximiser>().OrNone()?.setSizes();
    }
}

public sealed class GalactocoinItemTile : ShopTile
{
    /// <summary>Stands in place of the name once the free pack is taken.</summary>
    public SceneObject availedBox = null!;

    protected override bool IsOnSale => itemData?.Dollars() > 0 || PlayerState.Instance.userRodurazivadData.gcbundles.freeEnabled;

    protected override void Describe(CatalogItemData offer)
    {
        look.Show(offer.itemData, offer.rarity);
        look.ShowPrice(offer.PriceInMoney(), isInCoins: false);
        look.itemName.OrNone()?.Object.SetActive(IsOnSale);
        availedBox.SetActive(!IsOnSale);
    }
}
