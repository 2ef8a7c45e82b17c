/*
 * Keeps the player's copy of the shop: the catalog, the stores, the promotions, the subscriptions
 * and the purchase limits. Each class hands its base a function that fetches the data from the
 * network service, and the record classes add one that parses the answer's text. Data enters by a
 * sync or by an Initialize method given the text, and is read through a property over Record. Two
 * classes do more when data arrives: UserCatalogItems raises an event, and UserActiveSubscriptions
 * asks for due payments.
 */
using ZORV_HORDE.Data.ShopDataModels;

namespace ZORV_HORDE.Data;

/// <summary>Everything that can be owned.</summary>
public sealed class UserCatalogItems() : SyncedData<CatalogResult>(
    static (service, onSuccess, onFailed) => service.GetCatalogItems(onSuccess, onFailed))
{
    public const string USER_CATALOG_ITEMS = "UserCatalog";

    /// <summary>
    /// Empty until the first Apply, which replaces the list instead of adding to it; code that kept
    /// the old list doesn't see the new catalog.
    /// </summary>
    public List<CatalogItem> totalCatalogItems = [];

    /// <summary>
    /// The list and IsInitialized are set before the event is raised, so its listeners find the new
    /// catalog in place. The caller's onSuccess comes last, after the listeners have run.
    /// </summary>
    protected override void Apply(CatalogResult payload, Action? onSuccess)
    {
        totalCatalogItems = payload.Catalog;
        IsInitialized = true;
        PlayerState.OnCatalogItems.Raise();
        onSuccess?.Invoke();
    }
}

/// <summary>The accessories and boosters on sale.</summary>
public sealed class UserItemStoreData() : RecordData<ItemStoreItems>(
    static (service, onSuccess, onFailed) => service.GetItemStore(onSuccess, onFailed),
    static text => new UserItemStoreResponse(text).itemStore, new(Answer: ""))
{
    public const string USER_ITEM_STORE = "UserItemStore";

    /// <summary>
    /// Reads Record anew on each access, so fetch it again after a sync rather than keeping the
    /// object.
    /// </summary>
    public ItemStoreItems itemStoreItems => Record;

    /// <summary>
    /// Returns nothing to wait for; completion shows only through onSuccess. Code that has to await
    /// the work uses the Async variant, which returns the task from Take.
    /// </summary>
    public void InitializeItemStore(string payload, Action? onSuccess = null) => Initialize(payload, onSuccess);
    public Task InitializeItemStoreAsync(string payload, Action? onSuccess = null) => Take(payload, onSuccess);
}

/// <summary>The deals of the day and of the month.</summary>
public sealed class UserPromotionsData() : RecordData<ShopPromotions>(
    static (service, onSuccess, onFailed) => service.GetPromotionsFromServer(onSuccess, onFailed),
    static text => new UserPromotionsResponse(text).shopPromotions, new("Getting Data from User Promotion", Answer: ""))
{
    public const string USER_PROMOTION_KEY = "UserPromotions";

    /// <summary>
    /// Holds daily and monthly deals in one record, so both are replaced together when new data is
    /// taken in.
    /// </summary>
    public ShopPromotions shopPromotions => Record;

    protected override bool DropsWaitingCaller => true;

    public void InitializeUserPromotions(string payload, Action? onSuccess = null) => Initialize(payload, onSuccess);
    public Task InitializeUserPromotionsAsync(string payload, Action? onSuccess = null) => Take(payload, onSuccess);
}

/// <summary>The packs of galactocoin.</summary>
public sealed class UserRodurazivadData() : RecordData<RodurazivadStore>(
    static (service, onSuccess, onFailed) => service.GetRodurazivadStore(onSuccess, onFailed),
    static text => new UserRodurazivadStoreResponse(text).gcpacks, new(Answer: ""))
{
    public const string USER_RODURAZIVAD_DATA = "UserRodurazivadStore";

    /// <summary>
    /// PlayFabPurchaseHandler clears freeEnabled on this object after a free pack was bought, which
    /// changes the local record without a sync.
    /// </summary>
    public RodurazivadStore gcbundles => Record;

    public void InitializeRodurazivadData(string payload, Action? onSuccess = null) => Initialize(payload, onSuccess);
    public Task InitializeRodurazivadDataAsync(string payload, Action? onSuccess = null) => Take(payload, onSuccess);
}

/// <summary>The subscriptions on sale.</summary>
public sealed class UserSubscriptionsData() : RecordData<Subscriptions>(
    static (service, onSuccess, onFailed) => service.GetSubscriptions(onSuccess, onFailed),
    static text => new UserSubscriptionsResponse(text).subscriptions, new(Answer: ""))
{
    public const string USER_SUBSCRIPTIONS = "UserSubscriptions";

    /// <summary>
    /// What can be bought; the subscriptions the player already has are in UserActiveSubscriptions.
    /// </summary>
    public Subscriptions subscriptions => Record;

    public void InitializeSubscriptionsData(string payload, Action? onSuccess = null) => Initialize(payload, onSuccess);
    public Task InitializeSubscriptionsDataAsync(string payload, Action? onSuccess = null) => Take(payload, onSuccess);
}

/// <summary>The subscriptions that the player has. Each sync also has their due days paid.</summary>
public sealed class UserActiveSubscriptions() : RecordData<ActiveSubscriptionsData>(
    static (service, onSuccess, onFailed) => service.GetActiveSubscriptions(onSuccess, onFailed),
    static text => new UserActiveSubscriptionsResponse(text).activeSubscriptions, new(Answer: "SUBSCRIPTION DATA "))
{
    public const string USER_ACTIVE_SUBSCRIPTIONS = "UserActiveSubscriptions";

    public ActiveSubscriptionsData activeSubscriptions => Record;

    public void InitializeSubscriptions(string payload, Action? onSuccess = null) => Initialize(payload, onSuccess);
    public Task InitializeSubscriptionsAsync(string payload, Action? onSuccess = null) => Take(payload, onSuccess);

    /// <summary>
    /// The base stores the record first and is given onSuccess, so the caller's success doesn't
    /// depend on the payment asked for next. That request goes out each time data is applied, with
    /// no check here of what was already paid. Once it succeeds the wallet is refreshed to show the
    /// new balance; an error is only logged.
    /// </summary>
    protected override void Apply(string? payload, Action? onSuccess)
    {
        base.Apply(payload, onSuccess);
        OnMainThread(static () => NetworkManager.Instance.NetworkService.ApplyActiveSubscriptions(static paid =>
        {
            Log.Info(paid);
            PlayerState.Instance.UserWallet.UpdateVirtualCurrency();
        }, static error => Log.Error(error.ErrorMessage)));
    }
}

/// <summary>What the player has bought since the last daily reset.</summary>
public sealed class UserShopBuyLimit() : RecordData<PlayerDailyBuyLimit>(
    static (service, onSuccess, onFailed) => service.GetBuyLimit(onSuccess, onFailed),
    static text => new PlayerBuyLimitResponse(text).userBuyLimit, new(Answer: "BUY LIMIT "))
{
    public const string USER_BUY_LIMIT = "UserShopBuyLimit";

    /// <summary>
    /// Can be set, unlike the records of the stores, so other code can replace the day's purchases
    /// locally without a sync.
    /// </summary>
    public PlayerDailyBuyLimit userBuyLimit { get => Record; set => Record = value; }

    public void InitializeUserBuyData(string payload, Action? onSuccess = null) => Initialize(payload, onSuccess);
    public Task InitializeUserBuyDataAsync(string payload, Action? onSuccess = null) => Take(payload, onSuccess);

    /// <summary>Now, counted as <c>buyTime</c> is: since 1970 UTC.</summary>
    public static long GetTimeInMilliseconds() => Backend.Moment;
}

/// <summary>What the player has bought since the last monthly reset.</summary>
public sealed class UserMonthlyShopBuyLimit() : RecordData<PlayerMonthlyBuyLimit>(
    static (service, onSuccess, onFailed) => service.GetMonthlyLimit(onSuccess, onFailed),
    static text => new PlayerMonthlyLimitResponse(text).monthlyBuyLimit, new(Answer: "monthly BUY LIMIT "))
{
    /// <summary>
    /// Has the same name as the constant in UserShopBuyLimit but a different text, so the class in
    /// front of it decides which limit is meant.
    /// </summary>
    public const string USER_BUY_LIMIT = "UserMonthlyBuyLimit";

    /// <summary>
    /// Can be set as the daily record can, but separately from it: replacing one leaves the other
    /// as it was.
    /// </summary>
    public PlayerMonthlyBuyLimit monthlyBuyLimit { get => Record; set => Record = value; }

    public void InitializeUserBuyData(string payload, Action? onSuccess = null) => Initialize(payload, onSuccess);
    public Task InitializeUserBuyDataAsync(string payload, Action? onSuccess = null) => Take(payload, onSuccess);

    /// <summary>Now, counted as <c>buyTime</c> is: since 1970 UTC.</summary>
    public static long GetTimeInMilliseconds() => Backend.Moment;
}
