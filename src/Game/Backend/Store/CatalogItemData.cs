/*
 * Joins a catalog item with its price in one store and derives what the screens need: how it is
 * paid, its rarity and its discount. The full constructor works these out once, so later changes
 * to prices or itemData don't update them. The short constructor sets only the item and leaves the
 * defaults.
 */
using System.Text.Json.Nodes;

namespace ZORV_HORDE.Data.ShopDataModels;

/// <summary>
/// The numbers must rise with rarity, because CompareTo sorts by them. None has to stay 0: it is
/// what the lookup by name falls back to.
/// </summary>
public enum Rarity { None = 0, Common = 2, Uncommon = 4, Rare = 8, Legendary = 16 }

/// <summary>Whether an entry is paid through the device's own store or with galactocoin.</summary>
public enum PurchaseType { InApp, Regular }

/// <summary>One entry of a store as the player sees it.</summary>
[SuppressMessage("Design", "CA1036", Justification = "Sorted for the screens only; equally rare is not the same.")]
public sealed class CatalogItemData : IComparable<CatalogItemData>
{
    public CatalogItem itemData;
    public Dictionary<string, uint> prices = [];

    /// <summary>In percent.</summary>
    public float discount;
    public string storeId = "";
    public Dictionary<string, string>? customData;
    public PurchaseType purchaseType;
    public Rarity rarity;

    public CatalogItemData(CatalogItem itemData) => this.itemData = itemData;

    public CatalogItemData(CatalogItem itemData, Dictionary<string, uint> prices, string storeId, StoreItem? storeItem)
    {
        (this.itemData, this.prices, this.storeId) = (itemData, prices, storeId);
        purchaseType = itemData.Tags.Contains("IAP") ? PurchaseType.InApp : PurchaseType.Regular;
        if (itemData.CustomData.Length > 0)
            customData = Json.Read<Dictionary<string, string>>(itemData.CustomData);
        var named = customData?.GetValueOrDefault("rarity");
        // Ignores case, so "rare" gives Rare. A missing or unknown name matches nothing, and
        // Array.Find then returns the default, None.
        rarity = Array.Find(Enum.GetValues<Rarity>(), one => $"{one}".Equals(named, StringComparison.OrdinalIgnoreCase));

        // A price of 75 against a list price of 100 gives 25. A list price of 0 counts as 100 and
        // avoids dividing by zero. If several currencies match, the last one decides.
        foreach (var (currency, price) in prices)
            if (itemData.VirtualCurrencyPrices.TryGetValue(currency, out var listPrice))
                discount = listPrice == 0 ? 100 : MathF.Round(100 - 100f * price / listPrice);
        // A discount set on the store entry replaces the computed one. It may be a JSON number or
        // string, but must be a whole number, or int.Parse throws.
        if (storeItem?.CustomData?["disc"] is JsonNode disc)
            discount = int.Parse($"{disc}");
    }

    /// <summary>Puts the rarest first.</summary>
    public int CompareTo(CatalogItemData? other) => other?.rarity.CompareTo(rarity) ?? 1;

    /// <summary>Equally rare, whatever the items are.</summary>
    public bool Equals(CatalogItemData other) => other.rarity == rarity;
}
