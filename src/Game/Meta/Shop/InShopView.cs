/// <summary>The shop, with a page for each kind of offer.</summary>
public sealed class InShopView : TabbedScreen
{
    /// <summary>The pages of the shop, one for each kind of offer.</summary>
    public TilePage promotionsView = null!, galactocoinView = null!, itemStoreView = null!, subscriptionsView = null!;

    public void ShowPromotions(Toggle tab) => Tabs.Show(tab, promotionsView);
    public void ShowGalactocoinStore(Toggle tab) => Tabs.Show(tab, galactocoinView);
    public void ShowItemStore(Toggle tab) => Tabs.Show(tab, itemStoreView);
    public void ShowSubscriptions(Toggle tab) => Tabs.Show(tab, subscriptionsView);

    public override void HideWidget() => ReturnToHub();
}
