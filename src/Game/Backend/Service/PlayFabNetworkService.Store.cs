/*
 * Reads and changes what the player can buy and owns: catalog, stores, subscriptions, inventory,
 * currencies and purchase limits. Most methods pass their arguments to a named cloud function and
 * hand its text answer to the caller unread. Purchase limits and subscriptions are instead read,
 * altered here and written back, so UpdateBuyLimit and AddSubscriptionsToServer share the queue in
 * rewrites. Inside that queue, Reading turns an unreadable answer into an ordinary failure, which
 * lets the next change begin.
 */
using System.Text.Json;
using ZORV_HORDE.Data.ShopDataModels;
using ZORV_HORDE.Purchase;

/// <summary>Catalog, stores, inventory and both currencies.</summary>
public sealed partial class PlayFabNetworkService
{
    const string subscriptionsKey = "userSubscriptions";

    /// <summary>
    /// An argument pair for the calls that concern the store. The catalog version is read once,
    /// when the type is initialised.
    /// </summary>
    static readonly (string, object) zorvStore = ("CatalogVersion", PlayerState.UserCatalogVersion);

    /// <summary>
    /// Both kinds of change wait in this one line. Each must call done or fail exactly once: with
    /// no call the line stands still, and a second call removes a change that is still under way.
    /// Two purchases at a count of 2 end at 4 here; had they overlapped, both would have written 3.
    /// </summary>
    readonly OneAtATime rewrites = new();

    public override void GetCatalogItems(Action<CatalogResult>? onSuccess, Action<BackendError>? onFailed) =>
        client.GetCatalogItems(PlayerState.UserCatalogVersion, onSuccess, onFailed);

    public override void GetPromotionsFromServer(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_PROMOTIONS, onSuccess, onFailed, zorvStore, Me);

    public override void GetItemStore(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_ITEM_STORE, onSuccess, onFailed, zorvStore, Me);

    public override void GetRodurazivadStore(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_GALACTOCOIN_STORE, result =>
        {
            Log.Info("Result:" + result);
            onSuccess?.Invoke(result);
        }, onFailed, Me);

    public override void GetSubscriptions(Action<string>? onSuccess, Action<BackendError>? onFailed)
    {
        Log.Info("Getting subscriptions");
        Call(PlayFabCloudFunctions.GET_SUBSCRIPTIONS, onSuccess, onFailed, zorvStore, Me);
    }

    public override void GetActiveSubscriptions(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_USER_ACTIVE_SUBSCRIPTIONS, onSuccess, onFailed, zorvStore, Me);

    public override void ApplyActiveSubscriptions(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.APPLY_SUBSCRIPTION, onSuccess, onFailed, zorvStore, Me);

    public override void GetUserInventory(Action<string>? onSuccess, Action<BackendError>? onFailed)
    {
        Log.Info("Getting Inventory");
        Call(PlayFabCloudFunctions.GET_INVENTORY, onSuccess, onFailed, Me);
    }

    public override void GetEquippedItems(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_EQUIPPED_ITEMS, onSuccess, onFailed, Me);

    /// <summary>
    /// The list is copied, so a caller who changes its own list afterwards doesn't alter the
    /// request.
    /// </summary>
    public override void GrantItemToUser(List<string> itemIds, Action<string>? onSuccess,
        Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GRANT_ITEM_TO_USER, onSuccess, onFailed, Me, ("ItemIds", itemIds.ToList()));

    public override void AddVirtualCurrency(string currency, int value, Action? onSuccess = null,
        Action<BackendError>? onFailed = null) => Call(PlayFabCloudFunctions.ADD_VIRTUAL_CURRENCY,
        _ => onSuccess?.Invoke(), onFailed, Me, ("amountToAdd", value), ("VC", currency));

    public override void SubtractVirtualCurrency(string currency, int value, Action? onSuccess = null,
        Action<BackendError>? onFailed = null) => Call(PlayFabCloudFunctions.SUB_VIRTUAL_CURRENCY,
        _ => onSuccess?.Invoke(), onFailed, Me, ("amountToSub", value), ("VC", currency));

    public override void StartPurchase(CatalogItem item, Dictionary<string, uint> prices, string storeId,
        Action<List<ItemInstance>>? onSuccess)
    {
        Log.Info("Networking purchase from store: " + storeId);
        // Pays in the last currency that the price list yields, or in "GC" when the list is empty.
        // The handler is made for this one purchase and uses this service's client.
        new PlayFabPurchaseHandler(client).MakeRegularPurchase(
            new(item, prices, storeId, null), prices.Keys.LastOrDefault("GC"), onSuccess, null);
    }

    public override void UnlockContainerItem(string itemId, Action<List<ItemInstance>>? onSuccess,
        Action<BackendError>? onFailed) =>
        client.UnlockContainerItem(itemId, result => onSuccess?.Invoke(result.GrantedItems), onFailed);

    public override void EquipItemToPlayer(string itemId, string itemInstanceId, string key, bool consumable,
        Action? onSuccess, Action<BackendError>? onFailed)
    {
        // One use is consumed before anything is equipped, so a refused consumption leaves the
        // equipped item as it was. Other items skip that step.
        if (consumable)
            client.ConsumeItem(itemInstanceId, 1, result =>
            {
                Log.Info("Consumed: " + result.ItemInstanceId);
                Equip();
            }, error =>
            {
                Log.Error(error.GenerateErrorReport());
                onFailed?.Invoke(error);
            });
        else
            Equip();

        void Equip()
        {
            // The item id is stored under the given key, replacing what was there. Public lets
            // other players read it.
            client.UpdateUserData(new() { [key] = itemId }, UserDataPermission.Public, null, null);
            onSuccess?.Invoke();
        }
    }

    public override void GetBuyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_BUY_LIMIT, onSuccess, onFailed, Me);

    public override void GetMonthlyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_MONTHLY_LIMIT, onSuccess, onFailed, Me);

    public override void ResetUserBuyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed)
    {
        Log.Info("Reset daily limit");
        Call(PlayFabCloudFunctions.RESET_DAILY_TIME, onSuccess, onFailed, Me);
    }

    public override void ResetMonthlyUserBuyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed)
    {
        Log.Info("Reset monthly limit");
        Call(PlayFabCloudFunctions.RESET_MONTHLY_TIME, onSuccess, onFailed, Me);
    }

    public override void UpdateBuyLimit(string key, long currentTimeStamp, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => rewrites.Add(onSuccess, onFailed, (done, fail) =>
    {
        // "MonthlyPackages" has a record and a cloud function of its own; any other key counts in
        // the daily record.
        if (key == "MonthlyPackages")
            GetMonthlyLimit(Reading<string>(CountMonthly, fail), fail);
        else
            GetBuyLimit(Reading<string>(CountDaily, fail), fail);

        void CountMonthly(string result)
        {
            var bought = new PlayerMonthlyLimitResponse(result).monthlyBuyLimit;
            Log.Info("Old Limit: " + bought.monthlyPackageLimit);
            // The stored count is raised by one and the time of purchase replaced: a count of 2 is
            // written back as 3. The log line above still shows the old count.
            bought.monthlyPackageLimit++;
            bought.buyTime = currentTimeStamp;
            Keep(PlayFabCloudFunctions.UPDATE_MONTHLY_BUY_LIMIT, Json.Write(bought));
        }

        void CountDaily(string result)
        {
            var bought = new PlayerBuyLimitResponse(result).userBuyLimit;
            // Raises the one counter that belongs to the key. A key not listed here raises none,
            // but the purchase time is still renewed and the record written back.
            switch (key)
            {
                case "BlackMarket": bought.blackMarketLimit++; break;
                case "SpecialPromos": bought.specialPromoLimit++; break;
                case "DailyPackage": bought.dailyPackagelimit++; break;
                case "AccessoryStore": bought.accessoryLimit++; break;
                case "BoosterStore": bought.boosterLimit++; break;
            }
            bought.buyTime = currentTimeStamp;
            Keep(PlayFabCloudFunctions.UPDATE_BUY_LIMIT, Json.Write(bought));
        }

        void Keep(string function, string bought)
        {
            Log.Info("Updated BUY: " + bought);
            // Passing done and fail on ends this change only when the write has been answered, so
            // the next one reads the new record.
            Call(function, done, fail, Me, ("UserBuyLimit", bought));
        }
    });

    public override void AddSubscriptionsToServer(SubscriptionsCustomData subscriptions, Action? onSuccess = null,
        Action<BackendError>? onError = null)
    {
        subscriptions.daysPassed = 1;
        subscriptions.daysRemaining = subscriptions.totalDays;
        // Milliseconds on the device's local clock, not in UTC, since the subtraction ignores time
        // zones: two hours ahead of UTC the value is 7,200,000 higher. Fractions are dropped.
        subscriptions.currentTimeStamp = Math.Floor((client.Now.ToLocalTime() - DateTime.UnixEpoch).TotalMilliseconds);
        Log.Info("Subsctiption Data: " + Json.Write(subscriptions));
        rewrites.Add<bool>(isNew =>
        {
            // Runs after the write has been confirmed, so a failed write pays nothing. The first
            // day's amount is paid for a new subscription; an extension gets none here.
            if (isNew)
                AddVirtualCurrency("MT", subscriptions.perDayValue);
            onSuccess?.Invoke();
        }, error =>
        {
            Log.Error(error.ErrorMessage);
            onError?.Invoke(error);
        }, (done, fail) => client.GetUserData([subscriptionsKey], Player.USER_ID, Reading<UserDataResult>(result =>
        {
            var stored = result.Data.GetValueOrDefault(subscriptionsKey)?.Value ?? "";
            // No readable list counts as an empty one, so a first subscription starts a new list.
            var all = Json.ReadOrNone<List<SubscriptionsCustomData>>(stored) ?? [];
            var isNew = AddOrExtend(all, subscriptions);
            // The whole list is written back under one key, including subscriptions that this
            // purchase didn't touch.
            client.UpdateUserData(new() { [subscriptionsKey] = Json.Write(all) }, UserDataPermission.Public,
                _ => done(isNew), fail);
        }, fail), fail));
    }

    /// <summary>Answers whether it was added: one that is running already only lasts longer.</summary>
    static bool AddOrExtend(List<SubscriptionsCustomData> all, SubscriptionsCustomData bought)
    {
        var running = all.FindAll(one => one.itemId == bought.itemId);
        // The count goes up before it is multiplied: 30 days bought once become 30 × 2 = 60. The
        // entry that was just bought is then not added.
        foreach (var one in running)
            one.totalSubDays = one.totalDays * ++one.totalSubs;
        if (running.Count > 0)
            return false;
        // A first purchase covers at least its own length: a total of 0 with 30 days becomes 30,
        // while a larger total is kept.
        bought.totalSubDays = Math.Max(bought.totalSubDays, bought.totalDays);
        bought.totalSubs = 1;
        all.Add(bought);
        return true;
    }

    /// <summary>An answer that can't be read is a failure like any other.</summary>
    static Action<T> Reading<T>(Action<T> read, Action<BackendError> onFailed) => answer =>
    {
        // Covers the parsing done inside read as well. Without it, an exception there would leave
        // the change in the queue unfinished and block those behind it. Exceptions other than
        // JsonException pass through.
        try
        {
            read(answer);
        }
        catch (JsonException exception)
        {
            onFailed(new(BackendError.UnknownError, "The backend's answer can't be read: " + exception.Message));
        }
    };
}
