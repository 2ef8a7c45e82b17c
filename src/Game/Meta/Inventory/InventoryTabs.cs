using ZORV_HORDE.UI;

public sealed class InventoryChestsView : ItemsTab
{
    protected override bool Lists(ItemInstance item) => item.ItemClass == "chest";
}

public sealed class InventoryAccessoriesView : ItemsTab
{
    protected override bool Lists(ItemInstance item) => item.ItemClass == "accessory";
}

public sealed class InventoryBoosterView : ItemsTab
{
    protected override bool Lists(ItemInstance item) => item.ItemClass == "booster";
}

public sealed class AllInventoryView : ItemsTab
{
    protected override bool Lists(ItemInstance item) => item.ItemClass is "booster" or "accessory" or "chest";
}

/// <summary>The skins of the creature that is chosen in the hive, each once.</summary>
public sealed class InventorySkinsView : ItemsTab
{
    static string? Kind => StoreController.Instance.OrNone()?.SelectedEntity.OrNone()?.labels.ElementAtOrDefault(1);

    protected override bool Lists(ItemInstance item) =>
        item.ItemClass == "skin" && Kind is { } kind && item.ItemId.Contains(kind, StringComparison.Ordinal);

    protected override IEnumerable<InventoryItemData> Arrange(IEnumerable<InventoryItemData> records) =>
        records.DistinctBy(skin => skin.item.ItemId).OrderBy(skin => skin.OrderId ?? int.MaxValue);
}
