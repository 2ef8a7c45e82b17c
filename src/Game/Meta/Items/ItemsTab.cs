using ZORV_HORDE.UI;

/// <summary>A page that lists some of what the player owns, anew whenever it is shown.</summary>
public abstract class ItemsTab : TilePage
{
    /// <summary>Takes a tile for each item.</summary>
    public List list = null!;

    /// <summary>Describes the chosen item.</summary>
    public ItemPanel _itemDescriptionPanel = null!;

    /// <summary>Seen while there is nothing to list.</summary>
    public SceneObject? _defaultContainer;

    public override void UpdateWidget()
    {
        var owned = Player.IsInitialized ? Player.userInventory.data.inventory?.Inventory : null;
        var records = Arrange((owned ?? []).Where(Lists)
            .Select(item => InventoryItemData.Of(item, _itemDescriptionPanel)).OfType<InventoryItemData>()).ToList();
        Refill(list, records);
        _itemDescriptionPanel.Clear();
        _itemDescriptionPanel.Object.SetActive(records.Count > 0);
        _defaultContainer.OrNone()?.SetActive(records.Count == 0);
    }

    protected abstract bool Lists(ItemInstance item);

    protected virtual IEnumerable<InventoryItemData> Arrange(IEnumerable<InventoryItemData> records) => records.Order();
}
