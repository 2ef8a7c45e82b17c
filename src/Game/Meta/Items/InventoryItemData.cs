namespace ZORV_HORDE.UI;

/// <summary>Something that the player owns, as the screens show it.</summary>
public sealed class InventoryItemData
{
    public ItemInstance item = new();
    public CatalogItem? itemFromCatalog;

    /// <summary>It is used up.</summary>
    public bool consumable;

    /// <summary>The unit that a skin is for.</summary>
    public string? unit;
}
