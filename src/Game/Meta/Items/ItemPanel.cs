using Brisko.Widget;
using ZORV_HORDE.UI;

/// <summary>Whether a screen stands in the hub or in a battle.</summary>
public enum InventoryType { MainMenu, InGame }

/// <summary>Describes the chosen item of a list, with one button for what can be done with it.</summary>
public abstract class ItemPanel : Icon
{
    /// <summary>Seen while nothing is chosen.</summary>
    public SceneObject defaultText = null!;

    /// <summary>Shows the item; its object is hidden while nothing is chosen.</summary>
    public ItemLook look = null!;

    /// <summary>Opens, uses or puts on the item.</summary>
    public Button onClick = null!;

    /// <summary>Says whether the button opens, uses or puts on the item.</summary>
    public Label buttonText = null!;

    public InventoryItemData? itemData => Data as InventoryItemData;

    protected static GlobalEventsManager Bus => GlobalEventsManager.Instance;

    public override void Refresh()
    {
        defaultText.SetActive(itemData is null);
        look.Object.SetActive(itemData is not null);
        onClick.OnClick.Clear();
        if (itemData is not { } record)
            return;
        look.Show(record.itemFromCatalog, record.rarity);
        Describe(record);
    }

    protected abstract void Describe(InventoryItemData record);

    protected void Offer(string term, Action? deed, bool isInteractable = true)
    {
        (buttonText.Text, onClick.Interactable) = (LocaliseUtil.GetTerm(term), isInteractable);
        if (deed is not null)
            onClick.OnClick.Add(deed);
    }

    protected static void Unlock(InventoryItemData chest)
    {
        var (overlay, player) = (Overlay.Show(WidgetName.ACCESSORYLOADING), PlayerState.Instance);
        player.UnlockChestItems(chest.item.ItemId, found => overlay.Close(() =>
        {
            player.UserWallet.UpdateVirtualCurrency();
            Popups.Open<ItemOpenView>(WidgetName.ITEMOPEN, reveal => reveal.SetItemsToShow(found));
        }), overlay.Fail);
    }

    protected static void Equip(InventoryItemData record, Action? then = null)
    {
        var overlay = Overlay.Show(WidgetName.ACCESSORYLOADING);
        PlayerState.Instance.EquipItemsToPlayer(record, () => overlay.Close(then), overlay.Fail);
    }
}
