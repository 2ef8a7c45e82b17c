/// <summary>A sign in the hub's room that shows the day's two single offers in turn.</summary>
public sealed class ShopDisplayView : Component
{
    /// <summary>The two offers.</summary>
    public PromotionUIItemTile blackMarket = null!, specialPromo = null!;

    /// <summary>Brings one after the other into sight.</summary>
    public Timeline displayTimeline = null!;

    public void InitializeShopDisplay()
    {
        if (!PlayerState.Instance.IsInitialized || !Catalog.IsLoaded)
            return;
        var deals = PlayerState.Instance.UserPromotions.shopPromotions;
        blackMarket.Data = Offers.Of(deals.blackMarketItem, "BlackMarket");
        specialPromo.Data = Offers.Of(deals.specialPromoItem, "SpecialPromos");
    }

    /// <summary>For a click on the sign.</summary>
    public void GoToStore()
    {
        var opensAt = PlayerState.Instance.MetaData?.GameplayData?.unlockStoreAt;
        if (PlayerState.Instance.userXP.PlayerAccountLevel >= opensAt)
            MainUIHandler.Instance.OrNone()?.ShowShopUIWidget();
        else if (opensAt is not null)
            Popups.Notify(LocaliseUtil.Format("shop/opens_at", opensAt));
    }

    public void RestartTimeline()
    {
        displayTimeline.Stop();
        displayTimeline.Play();
    }

    /// <summary>What it offers may have come out of a chest while the inventory lay over the room.</summary>
    protected override void OnEnable()
    {
        PlayerState.Instance.OnInitialized.Add(InitializeShopDisplay);
        InitializeShopDisplay();
    }

    protected override void OnFirstStep() => RestartTimeline();

    protected override void OnDisable() => PlayerState.Instance.OrNone()?.OnInitialized.Remove(InitializeShopDisplay);
}
