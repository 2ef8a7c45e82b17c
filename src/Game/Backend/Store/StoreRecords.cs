namespace ZORV_HORDE.Data.ShopDataModels;

/// <summary>The accessories and boosters on sale until the next reset.</summary>
public sealed class ItemStoreItems
{
    public long TimeResetItemStore;
    public List<StoreItem> ItemStoreAccessories = [];
    public List<StoreItem> ItemStoreBooster = [];
}

/// <summary>The deals of the day and of the month, with the latest reset of each.</summary>
public sealed class ShopPromotions
{
    public long dailyTime;
    public long monthlyTime;
    public StoreItem? blackMarketItem;
    public StoreItem? specialPromoItem;
    public List<StoreItem> monthlyDeals = [];
    public List<StoreItem> dailyDeals = [];
}

/// <summary>The packs of galactocoin, one of which is free now and then.</summary>
public sealed class RodurazivadStore
{
    public List<StoreItem> gcpacks = [];
    public bool freeEnabled;
}

/// <summary>The subscriptions on sale.</summary>
public sealed class Subscriptions
{
    public List<StoreItem> subscriptions = [];
}

/// <summary>The subscriptions that the player has.</summary>
public sealed class ActiveSubscriptionsData
{
    public List<SubscriptionsCustomData> activeSubscriptions = [];
}

/// <summary>A subscription, which pays mutagen every day.</summary>
public sealed class SubscriptionsCustomData
{
    public int totalSubDays;
    public int totalDays;
    public int perDayValue;
    public int totalValue;

    /// <summary>When it was bought: milliseconds since 1970 on the device's own clock.</summary>
    public double currentTimeStamp;
    public int daysPassed;
    public string itemId = "";

    /// <summary>How often it was bought.</summary>
    public int totalSubs;
    public int daysRemaining;
}

/// <summary>The item id in each slot; empty for an empty one.</summary>
public sealed class EquippedItems
{
    public string equippedAccessory = "";
    public string equippedBooster = "";
    public string equippedMatriarchSkin = "";
    public string equippedGoliathSkin = "";
    public string equippedGruntSkin = "";
    public string equippedDisruptorSkin = "";
    public string equippedStalkerSkin = "";
    public string equippedSkin = "";
}
