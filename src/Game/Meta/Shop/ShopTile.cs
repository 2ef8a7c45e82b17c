using Brisko.Widget;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>An offer of a store. Its button asks the player whether to buy it.</summary>
public abstract class ShopTile : Icon
{
    const float dimmed = 0.45f;

    /// <summary>Shows the item and its price.</summary>
    public ItemLook look = null!;

    /// <summary>None on a tile that is only looked at.</summary>
    public Button? BuyBtn;

    public CatalogItemData? itemData => Data as CatalogItemData;

    protected virtual bool IsOnSale => itemData?.IsOwned() == false;

    /// <summary>Shows the tile's offer; a tile without one is hidden.</summary>
    public override void Refresh()
    {
        Object.SetActive(itemData is not null);
        if (itemData is not { } offer)
            return;
        Describe(offer);
        var refusal = ShopConfirmationController.Refusal(offer);
        if (refusal is not null)
            look.ShowPrice(refusal, isInCoins: false);
        if (!BuyBtn.Alive())
            return;
        BuyBtn.Interactable = IsOnSale;
        // Dim, and yet it can be clicked: then the player reads more.
        var isForNow = refusal is null && offer.prices.GetValueOrDefault("GC") <= PlayerState.Instance.GlactoCoin.data.Value;
        BuyBtn.Get<CanvasGroup>().OrNone()?.Alpha = isForNow || !IsOnSale ? 1 : dimmed;
    }

    protected override void OnCreate() => BuyBtn.OrNone()?.OnClick.Add(OnBuyButtonClicked);

    protected abstract void Describe(CatalogItemData offer);

    /// <summary>Shows an offer's price; money without its cents.</summary>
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
