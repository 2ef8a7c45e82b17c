using System.Text.Json.Nodes;

/// <summary>A successful sign-in. The ticket is a credential: it never reaches a log or a file.</summary>
public sealed class LoginResult
{
    public string PlayFabId = "";
    public string SessionTicket = "";
    public bool NewlyCreated;
}

/// <summary>Who may read an entry of a player's data besides the player.</summary>
public enum UserDataPermission { Private, Public }

/// <summary>One entry of a player's data: a text, in most cases a JSON document.</summary>
public sealed class UserDataRecord
{
    public string Value = "";
    public DateTime LastUpdated;
    public UserDataPermission Permission;
}

/// <summary>Some entries of a player's data, and the number that grows with every write.</summary>
public sealed class UserDataResult
{
    public string PlayFabId = "";
    public uint DataVersion;
    public Dictionary<string, UserDataRecord> Data = [];
}

public sealed class UpdateUserDataResult
{
    public uint DataVersion;
}

/// <summary>The news that every player gets.</summary>
public sealed class TitleNewsResult
{
    public List<TitleNewsItem> News = [];
}

/// <summary>One piece of news; its body is a JSON document.</summary>
public sealed class TitleNewsItem
{
    public DateTime Timestamp;
    public string NewsId = "";
    public string Title = "";
    public string Body = "";
}

public sealed class CatalogResult
{
    public List<CatalogItem> Catalog = [];
}

/// <summary>Something that a player can own, with its list prices by currency code.</summary>
public sealed class CatalogItem
{
    public string ItemId = "";
    public string ItemClass = "";
    public string DisplayName = "";
    public string Description = "";

    /// <summary>A flat JSON object of texts; empty when there is nothing to say.</summary>
    public string CustomData = "";
    public List<string> Tags = [];
    public Dictionary<string, uint> VirtualCurrencyPrices = [];
}

/// <summary>An item as a store offers it, with the store's own prices.</summary>
public sealed class StoreItem
{
    public string ItemId = "";
    public Dictionary<string, uint> VirtualCurrencyPrices = [];
    public JsonObject? CustomData;
}

/// <summary>An item that a player owns.</summary>
public sealed record ItemInstance
{
    public string ItemId = "";
    public string ItemInstanceId = "";
    public string ItemClass = "";
    public string DisplayName = "";
    public DateTime PurchaseDate;

    /// <summary>How often it can still be used; none for what is never used up.</summary>
    public int? RemainingUses;

    /// <summary>The catalog ids that came with it, for a bundle.</summary>
    public List<string>? BundleContents;
}

public sealed class PurchaseResult
{
    public List<ItemInstance> Items = [];
}

public sealed class ConsumeResult
{
    public string ItemInstanceId = "";
    public int RemainingUses;
}

public sealed class UnlockContainerResult
{
    public string UnlockedItemInstanceId = "";
    public List<ItemInstance> GrantedItems = [];
}

public sealed class LeaderboardResult
{
    public List<PlayerLeaderboardEntry> Leaderboard = [];
}

/// <summary>A player's place, counted from 0.</summary>
public sealed class PlayerLeaderboardEntry
{
    public int Position;
    public int StatValue;
    public string DisplayName = "";
    public string PlayFabId = "";
}

/// <summary>A friend as the player's list shows them.</summary>
public sealed class FriendInfo
{
    public string FriendPlayFabId = "";
    public string TitleDisplayName = "";
    public string Username = "";
    public List<string> Tags = [];
}

public sealed class UserAccountInfo
{
    public string PlayFabId = "";
    public string Username = "";
    public string TitleDisplayName = "";
}
