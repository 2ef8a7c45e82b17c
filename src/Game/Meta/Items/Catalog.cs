using System.Text.Json;
using System.Text.Json.Nodes;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>What the backend's catalog says of an item.</summary>
public static class Catalog
{
    public static bool IsLoaded => PlayerState.Instance.userCatalogItems.IsInitialized;

    /// <summary>The entry of an id; none, and a line in the log, for one that the catalog doesn't know.</summary>
    public static CatalogItem? Find(string? itemId)
    {
        var entry = PlayerState.Instance.userCatalogItems.totalCatalogItems.Find(entry => entry.ItemId == itemId);
        if (entry is null)
            Log.Warning($"The item '{itemId}' is left out: the catalog doesn't know it.");
        return entry;
    }

    /// <summary>An entry's custom data, every value as a text; none when it has none, or that is no JSON object.</summary>
    public static Dictionary<string, string>? Details(this CatalogItem entry)
    {
        try
        {
            return Json.ReadOrNone<JsonObject>(entry.CustomData)?.ToDictionary(pair => pair.Key, pair => $"{pair.Value}");
        }
        catch (JsonException exception)
        {
            Log.Warning($"The custom data of '{entry.ItemId}' can't be read: {exception.Message}");
            return null;
        }
    }

    /// <summary>The rarity that the details name, in any case or by number.</summary>
    public static Rarity RarityIn(Dictionary<string, string>? details) =>
        Enum.TryParse<Rarity>(details?.GetValueOrDefault("rarity"), ignoreCase: true, out var rarity) && Enum.IsDefined(rarity)
            ? rarity : Rarity.None;
}
