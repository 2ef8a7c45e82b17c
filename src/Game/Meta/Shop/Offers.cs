using System.Text.Json;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>Joins what a store lists with the catalog. What can't be shown or paid is left out, with a line in the log.</summary>
static class Offers
{
    /// <param name="hasOwnDiscount">The store says how much is taken off; else that follows from the price.</param>
    public static IEnumerable<CatalogItemData> Of(List<StoreItem> listed, string storeId, bool hasOwnDiscount = false) =>
        listed.Select(item => Of(item, storeId, hasOwnDiscount)).OfType<CatalogItemData>();

    public static CatalogItemData? Of(StoreItem? listed, string storeId, bool hasOwnDiscount = false)
    {
        if (listed is null || !Catalog.IsLoaded || Catalog.Find(listed.ItemId) is not { } entry)
            return null;
        try
        {
            var offer = new CatalogItemData(entry, listed.VirtualCurrencyPrices, storeId, hasOwnDiscount ? listed : null);
            var hasPrice = offer.purchaseType == PurchaseType.Regular
                ? offer.prices.ContainsKey("GC")
                : offer.prices.ContainsKey("RM") && entry.VirtualCurrencyPrices.ContainsKey("RM");
            return offer.Has(hasPrice, "a price") ? offer : null;
        }
        catch (Exception exception) when (exception is JsonException or FormatException)
        {
            Log.Warning($"The offer '{entry.ItemId}' is left out: {exception.Message}");
            return null;
        }
    }

    /// <summary>Whether an offer has something that it needs; logs what it lacks.</summary>
    public static bool Has(this CatalogItemData offer, bool isThere, string what)
    {
        if (!isThere)
            Log.Warning($"The offer '{offer.itemData.ItemId}' is left out: it lacks {what}.");
        return isThere;
    }

    /// <summary>The player has it, and it is never used up.</summary>
    public static bool IsOwned(this CatalogItemData offer) => offer.itemData.ItemClass is "accessory" or "skin"
        && PlayerState.Instance.userInventory.data.inventory?.Inventory.Exists(item => item.ItemId == offer.itemData.ItemId) == true;

    /// <summary>An offer's price in money: 499 cents are 4.99.</summary>
    public static float Dollars(this CatalogItemData offer) => offer.itemData.VirtualCurrencyPrices["RM"] / 100f;

    public static string PriceInMoney(this CatalogItemData offer) =>
        offer.Dollars() > 0 ? $"${offer.Dollars()}" : LocaliseUtil.GetTerm("shop/free");
}
