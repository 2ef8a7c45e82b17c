using Brisko.Widget;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>An offer of a store. Its button asks the player whether to buy it.</summary>
public abstract class ShopTile : Icon
{
    /// <summary>Shows the item and its price.</summary>
    public ItemLook look = null!;

    /// <summary>None on a tile that is only looked at.</summary>
    public Button? BuyBtn;

    public CatalogItemData? itemData => Data as CatalogItemData;

    protected virtual bool IsOnSale => itemData?.IsOwned() == false;

    /// <summary>One without an offer is hidden.</summary>
    public override void Refresh()
    {
        Object.SetActive(itemData is not null);
        if (itemData is not { } offer)
            return;
        Describe(offer);
        if (offer.IsOwned())
            look.ShowPrice(LocaliseUtil.GetTerm("shop/owned"), isInCoins: false);
        BuyBtn.OrNone()?.Interactable = IsOnSale;
    }

    protected override void OnCreate() => BuyBtn.OrNone()?.OnClick.Add(OnBuyButtonClicked);

    protected abstract void Describe(CatalogItemData offer);

    /// <summary>Money without its cents.</summary>
    protected void ShowPrice(CatalogItemData offer)
    {
        var isInCoins = offer.purchaseType == PurchaseType.Regular;
        look.ShowPrice($"{(isInCoins ? offer.prices["GC"] : offer.prices["RM"] / 100)}", isInCoins);
    }

    void OnBuyButtonClicked()
    {
        if (itemData is { } offer)
            Popups.Open<ShopConfirmationView>(WidgetName.SHOPCONFIRMATION, popup => popup.UpdateView(offer));
    }
}
