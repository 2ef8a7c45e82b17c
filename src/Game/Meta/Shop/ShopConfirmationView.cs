using ZORV_HORDE.Data.ShopDataModels;

/// <summary>Asks before every purchase.</summary>
public sealed class ShopConfirmationView : HubScreen
{
    /// <summary>Shows the item and its price.</summary>
    public ItemLook look = null!;

    /// <summary>Marks a price in money.</summary>
    public SceneObject? Dollar_Icon;

    /// <summary>Buys the offer; locked once the store's limit is reached.</summary>
    public Button confirmBtn = null!;

    /// <summary>Closes the question.</summary>
    public Button cancelBtn = null!;

    ShopConfirmationController controller => field ??= new(this);

    public void UpdateView(CatalogItemData itemData) => controller.UpdateViewData(itemData);

    protected override void OnCreate()
    {
        confirmBtn.OnClick.Add(controller.Confirm);
        cancelBtn.OnClick.Add(HideWidget);
    }
}
