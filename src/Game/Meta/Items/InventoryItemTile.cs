using ZORV_HORDE.UI;

/// <summary>An owned item in a list. Chosen, it shows in the panel beside the list.</summary>
public sealed class InventoryItemTile : Icon
{
    /// <summary>Shows the item's icon and rarity.</summary>
    public ItemLook look = null!;

    /// <summary>Shows how many the player has left.</summary>
    public Label remainingUses = null!;

    /// <summary>Holds the number of those that are left; hidden for what is never used up.</summary>
    public SceneObject countPlate = null!;

    /// <summary>Chooses the tile. It joins the group of toggles above it.</summary>
    public Toggle BuyBtnToggle = null!;

    /// <summary>Seen while the tile is chosen.</summary>
    public SceneObject highlight = null!;

    public InventoryItemData? itemData => Data as InventoryItemData;

    public override void Refresh()
    {
        BuyBtnToggle.IsOn = false;
        BuyBtnToggle.Group = Above<ToggleGroup>();
        highlight.SetActive(false);
        if (itemData is not { } record)
            return;
        look.Show(record.itemFromCatalog, record.rarity);
        countPlate.SetActive(record.consumable);
        remainingUses.Text = LocaliseUtil.Format("items/count", record.count);
        if (record.count <= 0)
            Object.Destroy();
        else if (record.OrderId is { } place)
            Index = Math.Clamp(place, 0, Index);
    }

    protected override void OnCreate() => BuyBtnToggle.OnChange.Add(Choose);

    void Choose(bool isChosen)
    {
        highlight.SetActive(isChosen);
        itemData?.itemViewPanel.OrNone()?.Data = isChosen ? itemData : null;
        if (isChosen && itemData?.item is { ItemClass: "skin" } skin)
            StoreController.Instance.OrNone()?.EquipSkin(skin.ItemId);
    }
}
