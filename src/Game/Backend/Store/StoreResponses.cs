/*
 * Turns the backend's JSON text into the store's records. Each class parses its constructor
 * argument once, in a field initialiser, so creating the object is the parsing and a bad text
 * throws right there. The data classes create one only to take its field.
 */
using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

// Each reads one kind of answer from its text; what can't be read fails with the place.

public sealed class UserPromotionsResponse(string result)
{
    public ShopPromotions shopPromotions = Json.Read<ShopPromotions>(result);
}

public sealed class UserItemStoreResponse(string result)
{
    public ItemStoreItems itemStore = Json.Read<ItemStoreItems>(result);
}

public sealed class UserRodurazivadStoreResponse(string result)
{
    public RodurazivadStore gcpacks = Json.Read<RodurazivadStore>(result);
}

public sealed class UserSubscriptionsResponse(string result)
{
    public Subscriptions subscriptions = Json.Read<Subscriptions>(result);
}

/// <summary>
/// Reads what the player has, in contrast to UserSubscriptionsResponse, which reads what is on
/// sale.
/// </summary>
public sealed class UserActiveSubscriptionsResponse(string result)
{
    public ActiveSubscriptionsData activeSubscriptions = Json.Read<ActiveSubscriptionsData>(result);
}

public sealed class PlayerBuyLimitResponse(string result)
{
    public PlayerDailyBuyLimit userBuyLimit = Json.Read<PlayerDailyBuyLimit>(result);
}

public sealed class PlayerMonthlyLimitResponse(string result)
{
    public PlayerMonthlyBuyLimit monthlyBuyLimit = Json.Read<PlayerMonthlyBuyLimit>(result);
}
