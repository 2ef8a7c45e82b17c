/*
 * Carries a purchase from the player's choice to the received items. StartPurchase decides whether
 * the item can be had for galactocoin, and MakeRegularPurchase sends the order and does the
 * follow-up work for galactocoin packs and subscriptions. Results of both kinds reach the caller
 * through MainThreadDispatcher, so they arrive later and not within the call.
 */
using ZORV_HORDE.Data.ShopDataModels;

namespace ZORV_HORDE.Purchase;

/// <summary>Buys what the player chose in a store.</summary>
public abstract class BasePurchaseHandler
{
    /// <summary>Answers the items received, or why there are none.</summary>
    public abstract void StartPurchase(CatalogItemData item, Action<List<ItemInstance>>? onSuccess,
        Action<string>? onError);
}

/// <summary>Buys with galactocoin from the game's backend.</summary>
public sealed class PlayFabPurchaseHandler(IBackendClient client) : BasePurchaseHandler
{
    /// <summary>
    /// Regular items are bought at their "GC" price. An item tagged for the device's store goes the
    /// same way only if its list prices are all 0, which is also true of an empty price table;
    /// otherwise it is refused.
    /// </summary>
    public override void StartPurchase(CatalogItemData item, Action<List<ItemInstance>>? onSuccess,
        Action<string>? onError)
    {
        Log.Info("Networking purchase from store: " + item.storeId);
        if (item.purchaseType == PurchaseType.Regular)
            MakeRegularPurchase(item, "GC", onSuccess, onError);
        else if (item.itemData.VirtualCurrencyPrices.Values.All(static price => price == 0))
            MakeRegularPurchase(item, "GC", received =>
            {
                // Runs only after the purchase succeeded, and before the caller's callback, so a
                // screen redrawn there already sees the free pack as taken.
                PlayerState.Instance.userRodurazivadData.gcbundles.freeEnabled = false;
                onSuccess?.Invoke(received);
            }, onError);
        else
            MainThreadDispatcher.Instance.Add(() => onError?.Invoke(LocaliseUtil.GetTerm("refused/no_money")));
    }

    public void MakeRegularPurchase(CatalogItemData item, string currency, Action<List<ItemInstance>>? onSuccess,
        Action<string>? onError)
    {
        // Looks in the store's prices, not the catalog's list prices that StartPurchase checks.
        // Without an entry nothing is ordered and the caller gets the error.
        if (!item.prices.TryGetValue(currency, out var price))
        {
            Fail($"{item.itemData.ItemId} has no price in {currency}.");
            return;
        }
        client.PurchaseItem(PlayerState.UserCatalogVersion, item.itemData.ItemId, item.storeId, currency, (int)price,
            result =>
            {
                Log.Info(Json.Write(result));
                Log.Info($"Price: {price}");
                // Sent without callbacks: the purchase is reported as successful without waiting
                // for this answer.
                if (item.itemData.ItemClass == "gcpacks")
                    client.ExecuteCloudScript(PlayFabCloudFunctions.UPDATE_GALACTOCOIN_STORE_TIME, new()
                    {
                        ["CatalogVersion"] = PlayerState.UserCatalogVersion,
                        ["PlayFabId"] = PlayerState.Instance.USER_ID,
                    }, null, null);
                // A subscription counts as successful only once it has been recorded and the
                // running ones fetched again; an error in either step goes to Fail.
                if (item.itemData.ItemClass == "subscriptions")
                    Subscribe(item.itemData, () => Succeed(result.Items), Fail);
                else
                    Succeed(result.Items);
            }, error => Fail(error.ErrorMessage));

        void Succeed(List<ItemInstance> received) =>
            MainThreadDispatcher.Instance.Add(() => onSuccess?.Invoke(received));

        void Fail(string message)
        {
            Log.Error(message);
            MainThreadDispatcher.Instance.Add(() => onError?.Invoke(message));
        }
    }

    /// <summary>Records the subscription, then fetches the running ones, which pays what is due.</summary>
    static void Subscribe(CatalogItem item, Action onSuccess, Action<string> onError)
    {
        Log.Info("purchased: " + item.ItemId);
        // The terms come from the catalog item's custom data; the id is then set from the item
        // itself, whatever that data holds.
        var subscription = Json.Read<SubscriptionsCustomData>(item.CustomData);
        subscription.itemId = item.ItemId;
        // The order matters: the sync afterwards fetches the list with the new subscription in it
        // and triggers the payment request in UserActiveSubscriptions.Apply.
        NetworkManager.Instance.NetworkService.AddSubscriptionsToServer(subscription,
            () => PlayerState.Instance.userActiveSubscriptions.SyncDataFromServer(onSuccess, onError),
            error => onError(error.ErrorMessage));
    }
}
