using Brisko.Widget;

/// <summary>The shop, with a page for each kind of offer.</summary>
public sealed class InShopView : TabbedScreen
{
    /// <summary>Its four pages.</summary>
    public ShopTab promotionsView = null!, galactocoinView = null!, itemStoreView = null!, subscriptionsView = null!;

    public void ShowPromotions(Toggle tab) => Tabs.Show(tab, promotionsView);
    public void ShowGalactocoinStore(Toggle tab) => Tabs.Show(tab, galactocoinView);
    public void ShowItemStore(Toggle tab) => Tabs.Show(tab, itemStoreView);
    public void ShowSubscriptions(Toggle tab) => Tabs.Show(tab, subscriptionsView);

    public override void HideWidget()
    {
        base.HideWidget();
        MainUIHandler.Instance.OrNone()?.ShowHub();
    }
}

/// <summary>A page of the shop: it lists its offers anew whenever it is shown.</summary>
public abstract class ShopTab : Widget
{
    /// <summary>How many tiles are made ahead.</summary>
    public int poolSize;

    protected static PlayerState Player => PlayerState.Instance;

    public override void Show(bool IsPlayTween)
    {
        base.Show(IsPlayTween);
        UpdateWidget();
    }

    public override void Hide(bool IsPlayTween, bool setActive, bool disableCanvas)
    {
        AllBelow<List>().ForEach(list => list.Recycle());
        base.Hide(IsPlayTween, setActive, true);
    }
}
