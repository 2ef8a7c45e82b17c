using ZORV_HORDE.UI;

/// <summary>The hub's description of an item. Only a chest shows its button: all else is used in a battle.</summary>
public sealed class ItemDescriptionView : ItemPanel
{
    /// <summary>How many the player has.</summary>
    public Label? itemCount;

    /// <summary>Says where to use what has no button.</summary>
    public SceneObject? battleHint;

    /// <summary>Decides what the button of an accessory or a booster does; its tab may set it.</summary>
    public InventoryType type;

    protected override void Describe(InventoryItemData record)
    {
        var (kind, isInGame) = (record.item.ItemClass, type == InventoryType.InGame);
        itemCount.OrNone()?.Text = LocaliseUtil.Format("items/count", record.count);
        onClick.Object.SetActive(kind == "chest");
        battleHint.OrNone()?.SetActive(kind != "chest");
        switch (kind)
        {
            case "chest":
                Offer("items/unlock", () => Unlock(record));
                break;
            case "accessory" when isInGame:
                Offer("items/equip", () => Bus.onAccessoryEquip.Raise(record));
                break;
            case "accessory":
                Offer("items/preview", () => StoreController.Instance.OrNone()?.EquipAccessory(record.item.ItemId), false);
                break;
            case "booster":
                Offer("items/activate", isInGame ? () => Bus.onBoosterEquip.Raise(record) : null, isInGame);
                break;
            default:
                Offer("items/equip",
                    () => Equip(record, () => Popups.Tell(LocaliseUtil.Format("items/equipped", record.item.DisplayName))),
                    !isInGame);
                break;
        }
    }
}
