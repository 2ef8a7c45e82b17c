namespace ZORV_HORDE.Data;

/// <summary>An upgrade that the player has bought.</summary>
public sealed class UserMutagenUpgrade
{
    public string id = "";
    public bool isActive;

    /// <summary>Counted from 0.</summary>
    public int currentLevel;

    /// <summary>As the player sees it, counted from 1.</summary>
    public int CurrentLevel => currentLevel + 1;
}

public sealed class UserWallet
{
    public int mutagen;
    public int glactocoin;
}

public sealed class UserSaveData
{
    public string saveFileName = "";
}

public sealed class UserInventory
{
    public InventoryResult? inventory;
}

/// <summary>What the player owns, and the balances by currency code.</summary>
public sealed class InventoryResult
{
    public List<ItemInstance> Inventory = [];
    public Dictionary<string, int> VirtualCurrency = [];
    public Dictionary<string, DateTime> VirtualCurrencyRechargeTimes = [];
}

/// <summary>The tutorials that the player has seen.</summary>
public sealed class UserTutorials
{
    public List<string> tutorials = [];
}

public sealed class WavesCleared
{
    /// <summary>Every so many waves, a new game may start from there.</summary>
    public const int StartStep = 5;

    /// <summary>The most waves that the player has cleared.</summary>
    public int wavesCleared;
    public bool newHighScore;

    /// <summary>The wave with which the next game starts, counted from 0.</summary>
    public int overrideWave;
}

public sealed class UserXP
{
    public long playerXP;
}

/// <summary>The latest gift to a friend.</summary>
public sealed class GiftedMutugen
{
    public string PlayerPlayFabId = "";
    public DateTime LastSentTimestamp;
}

/// <summary>Whether a unit may turn into another.</summary>
public sealed class UserUnitUpgradeData(string unitName, string abilityName, bool unlocked)
{
    public string unitName = unitName;
    public string abilityName = abilityName;
    public bool unlocked = unlocked;
}

/// <summary>Whether a unit may join the hunt.</summary>
public sealed class UserHuntingGrounds(string unitName, bool unlocked)
{
    public string unitName = unitName;
    public bool unlocked = unlocked;
}

/// <summary>Purchases in each store since the last daily reset; in the design tables, the most there may be.</summary>
public sealed class PlayerDailyBuyLimit
{
    public int blackMarketLimit;
    public int specialPromoLimit;
    public int monthlyPackageLimit;
    public int dailyPackagelimit;
    public int accessoryLimit;
    public int boosterLimit;

    /// <summary>The reset of the promotions that was the latest at the last purchase.</summary>
    public long buyTime;
}

/// <summary>Monthly packages bought since the last monthly reset.</summary>
public sealed class PlayerMonthlyBuyLimit
{
    public int monthlyPackageLimit;
    public long buyTime;
}
