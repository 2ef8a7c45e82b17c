namespace ZORV_HORDE.UI;

/// <summary>Something that the player owns, as the screens show it.</summary>
public sealed class InventoryItemData
{
    public ItemInstance? item;
    public CatalogItem? itemFromCatalog;
}
