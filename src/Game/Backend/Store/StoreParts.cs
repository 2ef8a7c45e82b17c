using ZORV_HORDE.Data.ShopDataModels;

namespace ZORV_HORDE.Data;

/// <summary>Everything that can be owned.</summary>
public sealed class UserCatalogItems() : SyncedData<CatalogResult>(
    static (service, onSuccess, onFailed) => service.GetCatalogItems(onSuccess, onFailed), "User Catalog Load")
{
    public const string USER_CATALOG_ITEMS = "UserCatalog";

    public List<CatalogItem> totalCatalogItems = [];

    protected override void Apply(CatalogResult payload, Action? onSuccess)
    {
        totalCatalogItems = payload.Catalog;
        IsInitialized = true;
        PlayerState.OnCatalogItems?.Invoke();
        onSuccess?.Invoke();
    }
}

/// <summary>The accessories and boosters on sale.</summary>
public sealed class UserItemStoreData() : RecordData<ItemStoreItems>(
    static (service, onSuccess, onFailed) => service.GetItemStore(onSuccess, onFailed), "User Item Store Load")
{
    public const string USER_ITEM_STORE = "UserItemStore";

    public ItemStoreItems itemStoreItems => Record;
}

/// <summary>The deals of the day and of the month.</summary>
public sealed class UserPromotionsData() : RecordData<ShopPromotions>(
    static (service, onSuccess, onFailed) => service.GetPromotionsFromServer(onSuccess, onFailed),
    "Getting Data from User Promotion")
{
    public const string USER_PROMOTION_KEY = "UserPromotions";

    public ShopPromotions shopPromotions => Record;
}

/// <summary>The packs of galactocoin.</summary>
public sealed class UserRodurazivadData() : RecordData<RodurazivadStore>(
    static (service, onSuccess, onFailed) => service.GetRodurazivadStore(onSuccess, onFailed),
    "User Rodurazivad Store Load")
{
    public const string USER_RODURAZIVAD_DATA = "UserRodurazivadStore";

    public RodurazivadStore gcbundles => Record;
}

/// <summary>The subscriptions on sale.</summary>
public sealed class UserSubscriptionsData() : RecordData<Subscriptions>(
    static (service, onSuccess, onFailed) => service.GetSubscriptions(onSuccess, onFailed), "User Subscriptions Load")
{
    public const string USER_SUBSCRIPTIONS = "UserSubscriptions";

    public Subscriptions subscriptions => Record;
}

/// <summary>The subscriptions that the player has. Each sync also has their due days paid.</summary>
public sealed class UserActiveSubscriptions() : RecordData<ActiveSubscriptionsData>(
    static (service, onSuccess, onFailed) => service.GetActiveSubscriptions(onSuccess, onFailed),
    "User Active Subscriptions Load")
{
    public const string USER_ACTIVE_SUBSCRIPTIONS = "UserActiveSubscriptions";

    public ActiveSubscriptionsData activeSubscriptions => Record;

    protected override void Store(ActiveSubscriptionsData record)
    {
        base.Store(record);
        OnMainThread(static () => NetworkManager.Instance.NetworkService.ApplyActiveSubscriptions(
            Log.Info, static error => Log.Error(error.ErrorMessage)));
    }
}

/// <summary>What the player has bought since the last daily reset.</summary>
public sealed class UserShopBuyLimit() : RecordData<PlayerDailyBuyLimit>(
    static (service, onSuccess, onFailed) => service.GetBuyLimit(onSuccess, onFailed), "User Buy Limit Load")
{
    public const string USER_BUY_LIMIT = "UserShopBuyLimit";

    public PlayerDailyBuyLimit userBuyLimit { get => Record; set => Record = value; }
}

/// <summary>What the player has bought since the last monthly reset.</summary>
public sealed class UserMonthlyShopBuyLimit() : RecordData<PlayerMonthlyBuyLimit>(
    static (service, onSuccess, onFailed) => service.GetMonthlyLimit(onSuccess, onFailed),
    "User Monthly Buy Limit Load")
{
    public const string USER_BUY_LIMIT = "UserMonthlyBuyLimit";

    public PlayerMonthlyBuyLimit monthlyBuyLimit { get => Record; set => Record = value; }
}
