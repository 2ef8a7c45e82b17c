using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;
using ZORV_HORDE.Purchase;

/// <summary>Catalog, stores, inventory and both currencies.</summary>
public sealed partial class PlayFabNetworkService
{
    const string subscriptionsKey = "userSubscriptions";

    static readonly (string, object) zorvStore = ("CatalogVersion", PlayerState.UserCatalogVersion);

    public override void GetCatalogItems(Action<CatalogResult>? onSuccess, Action<BackendError>? onFailed) =>
        client.GetCatalogItems(PlayerState.UserCatalogVersion, onSuccess, onFailed);

    public override void GetPromotionsFromServer(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_PROMOTIONS, onSuccess, onFailed, zorvStore);

    public override void GetItemStore(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_ITEM_STORE, onSuccess, onFailed, zorvStore);

    public override void GetRodurazivadStore(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_GALACTOCOIN_STORE, result =>
        {
            Log.Info("Result:" + result);
            onSuccess?.Invoke(result);
        }, onFailed);

    public override void GetSubscriptions(Action<string>? onSuccess, Action<BackendError>? onFailed)
    {
        Log.Info("Getting subscriptions");
        Call(PlayFabCloudFunctions.GET_SUBSCRIPTIONS, onSuccess, onFailed, zorvStore);
    }

    public override void GetActiveSubscriptions(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_USER_ACTIVE_SUBSCRIPTIONS, onSuccess, onFailed, zorvStore);

    public override void ApplyActiveSubscriptions(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.APPLY_SUBSCRIPTION, onSuccess, onFailed, zorvStore);

    public override void GetUserInventory(Action<string>? onSuccess, Action<BackendError>? onFailed)
    {
        Log.Info("Getting Inventory");
        Call(PlayFabCloudFunctions.GET_INVENTORY, onSuccess, onFailed);
    }

    public override void GetEquippedItems(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_EQUIPPED_ITEMS, onSuccess, onFailed);

    public override void GrantItemToUser(List<string> itemIds, Action<string>? onSuccess,
        Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GRANT_ITEM_TO_USER, onSuccess, onFailed, ("ItemIds", itemIds.ToList()));

    public override void AddVirtualCurrency(string currency, int value, Action? onSuccess = null,
        Action<BackendError>? onFailed = null) => Call(PlayFabCloudFunctions.ADD_VIRTUAL_CURRENCY,
        _ => onSuccess?.Invoke(), onFailed, ("amountToAdd", value), ("VC", currency));

    public override void SubtractVirtualCurrency(string currency, int value, Action? onSuccess = null,
        Action<BackendError>? onFailed = null) => Call(PlayFabCloudFunctions.SUB_VIRTUAL_CURRENCY,
        _ => onSuccess?.Invoke(), onFailed, ("amountToSub", value), ("VC", currency));

    public override void StartPurchase(CatalogItem item, Dictionary<string, uint> prices, string storeId,
        Action<List<ItemInstance>>? onSuccess) => new PlayFabPurchaseHandler(client).MakeRegularPurchase(
        new(item, prices, storeId, null), prices.Keys.LastOrDefault("GC"), onSuccess, null);

    public override void UnlockContainerItem(string itemId, Action<List<ItemInstance>>? onSuccess,
        Action<BackendError>? onFailed) =>
        client.UnlockContainerItem(itemId, result => onSuccess?.Invoke(result.GrantedItems), onFailed);

    public override void EquipItemToPlayer(string itemId, string itemInstanceId, string key, bool consumable,
        Action? onSuccess, Action<BackendError>? onFailed)
    {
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
            client.UpdateUserData(new() { [key] = itemId }, UserDataPermission.Public, null, null);
            onSuccess?.Invoke();
        }
    }

    public override void GetBuyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_BUY_LIMIT, onSuccess, onFailed);

    public override void GetMonthlyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_MONTHLY_LIMIT, onSuccess, onFailed);

    public override void ResetUserBuyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.RESET_DAILY_TIME, onSuccess, onFailed);

    public override void ResetMonthlyUserBuyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.RESET_MONTHLY_TIME, onSuccess, onFailed);

    public override void UpdateBuyLimit(string key, long currentTimeStamp, Action<string>? onSuccess,
        Action<BackendError>? onFailed)
    {
        if (key == "MonthlyPackages")
            GetMonthlyLimit(result =>
            {
                var bought = new PlayerMonthlyLimitResponse(result).monthlyBuyLimit;
                bought.monthlyPackageLimit++;
                bought.buyTime = currentTimeStamp;
                Keep(PlayFabCloudFunctions.UPDATE_MONTHLY_BUY_LIMIT, bought);
            }, onFailed);
        else
            GetBuyLimit(result =>
            {
                var bought = new PlayerBuyLimitResponse(result).userBuyLimit;
                switch (key)
                {
                    case "BlackMarket": bought.blackMarketLimit++; break;
                    case "SpecialPromos": bought.specialPromoLimit++; break;
                    case "DailyPackage": bought.dailyPackagelimit++; break;
                    case "AccessoryStore": bought.accessoryLimit++; break;
                    case "BoosterStore": bought.boosterLimit++; break;
                }
                bought.buyTime = currentTimeStamp;
                Keep(PlayFabCloudFunctions.UPDATE_BUY_LIMIT, bought);
            }, onFailed);

        void Keep<T>(string function, T bought) =>
            Call(function, onSuccess, onFailed, ("UserBuyLimit", Json.Write(bought)));
    }

    public override void AddSubscriptionsToServer(SubscriptionsCustomData subscriptions, Action? onSuccess = null,
        Action<BackendError>? onError = null)
    {
        subscriptions.daysPassed = 1;
        subscriptions.daysRemaining = subscriptions.totalDays;
        subscriptions.currentTimeStamp = Math.Floor((DateTime.Now - DateTime.UnixEpoch).TotalMilliseconds);
        client.GetUserData([subscriptionsKey], Player.USER_ID, result =>
        {
            subscriptions.totalSubDays = Math.Max(subscriptions.totalSubDays, subscriptions.totalDays);
            var all = result.Data.TryGetValue(subscriptionsKey, out var entry)
                ? Json.ReadOrNone<List<SubscriptionsCustomData>>(entry.Value) ?? []
                : [];
            var extended = all.Where(one => one.itemId == subscriptions.itemId).ToList();
            foreach (var one in extended)
                one.totalSubDays = one.totalDays * ++one.totalSubs;
            if (extended.Count == 0)
            {
                subscriptions.totalSubs = 1;
                all.Add(subscriptions);
            }
            client.UpdateUserData(new() { [subscriptionsKey] = Json.Write(all) }, UserDataPermission.Public, _ =>
            {
                if (extended.Count == 0)
                    AddVirtualCurrency("MT", subscriptions.perDayValue);
                onSuccess?.Invoke();
            }, Fail);
        }, Fail);

        void Fail(BackendError error)
        {
            Log.Error(error.ErrorMessage);
            onError?.Invoke(error);
        }
    }
}
