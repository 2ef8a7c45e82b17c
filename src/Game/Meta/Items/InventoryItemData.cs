using ZORV_HORDE.Data.ShopDataModels;

namespace ZORV_HORDE.UI;

/// <summary>Something that the player owns, joined with what the catalog says of it.</summary>
[SuppressMessage("Design", "CA1036", Justification = "Sorted for the screens only; equally rare is not the same.")]
public sealed class InventoryItemData : IComparable<InventoryItemData>
{
    public ItemInstance item = new();
    public int count = 1;

    /// <summary>The panel that shows the item while its tile is chosen.</summary>
    public Icon? itemViewPanel;
    public CatalogItem itemFromCatalog = new();

    /// <summary>The item is gone once it is used.</summary>
    public bool consumable;

    /// <summary>The unit that a skin is for.</summary>
    public string? unit;
    public Dictionary<string, string>? customData;
    public Rarity rarity;

    /// <summary>The place that the item's tile wants in a list, if any.</summary>
    public int? OrderId => int.TryParse(Detail("OrderId"), out var place) ? place : null;

    /// <summary>Joins an owned item with what the catalog says of it; none for what that doesn't know.</summary>
    public static InventoryItemData? Of(ItemInstance item, Icon? panel = null)
    {
        if (Catalog.Find(item.ItemId) is not { } entry)
            return null;
        var record = new InventoryItemData
            { item = item, itemViewPanel = panel, itemFromCatalog = entry, customData = entry.Details() };
        (record.count, record.consumable) = (item.RemainingUses ?? 1, item.RemainingUses != null);
        record.rarity = Catalog.RarityIn(record.customData);
        record.unit = item.ItemClass == "skin" ? record.Detail("unit") : null;
        return record;
    }

    /// <summary>One of the item's details by its key; empty where the catalog says nothing.</summary>
    public string Detail(string key) => customData?.GetValueOrDefault(key) ?? "";

    /// <summary>Puts the rarest first.</summary>
    public int CompareTo(InventoryItemData? other) => other?.rarity.CompareTo(rarity) ?? 1;

    /// <summary>Equally rare, whatever the items are.</summary>
    public bool Equals(InventoryItemData other) => other.rarity == rarity;
}
