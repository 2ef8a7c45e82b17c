using Brisko.Widget;
using ZORV_HORDE.UI;

/// <summary>The player's items in a battle, to be used on the spot.</summary>
public sealed class InGameInventoryView : TabbedScreen
{
    /// <summary>The page of the boosters, and that of all else.</summary>
    public ItemsTab _boostersView = null!, _itemsView = null!;

    /// <summary>What it covers of the battle: notes of what was used stand beside it.</summary>
    public RectTransform panel = null!;

    public void ShowBoosters(Toggle tab) => Tabs.Show(tab, _boostersView);
    public void ShowItems(Toggle tab) => Tabs.Show(tab, _itemsView);

    /// <summary>Hides the inventory through its switch, which would stay on otherwise.</summary>
    public override void HideWidget() => Scenes.First<InGameInventory>().OrNone()?.Close();
}

public sealed class InGameBoosterInventory : ItemsTab
{
    protected override bool Lists(ItemInstance item) => item.ItemClass == "booster";
}

public sealed class InGameInventoryItemsView : ItemsTab
{
    protected override bool Lists(ItemInstance item) => item.ItemClass != "booster";
}

public sealed class InGameInventoryDescription : ItemPanel
{
    /// <summary>Says when a booster begins to work, or why it wouldn't.</summary>
    public Label? note;

    protected override void Describe(InventoryItemData record)
    {
        note.Show("");
        switch (record.item.ItemClass)
        {
            case "chest":
                Offer("items/unlock", () => Unlock(record));
                break;
            case "accessory":
                Offer("items/equip", () => Bus.onAccessoryEquip.Raise(record));
                break;
            case "booster":
                var rival = Scenes.First<BoosterManager>().OrNone()?.RivalOf(record);
                note.Show(rival is null ? LocaliseUtil.GetTerm("items/booster/at_once")
                    : LocaliseUtil.Format("items/booster/barred", rival.turnDuration));
                Offer("items/activate", () => Bus.onBoosterEquip.Raise(record), isInteractable: rival is null);
                break;
            default:
                Offer("items/equip", () => PutOn(record));
                break;
        }
    }

    static void PutOn(InventoryItemData record)
    {
        Equip(record);
        if (record.unit is { } unit)
            Bus.onSkinApply.Raise(unit, record.item.ItemId);
    }
}
