using System.Text.Json.Nodes;

/// <summary>
/// Answers from two files that come with the game, at once and on any machine, but knows neither store nor inventory.
/// What is written lasts for the run.
/// </summary>
public sealed class LocalTestingService : BaseNetworkService
{
    public const string METADATA = "Metadata_HordeMode/metadata_horde_mode";
    public const string USERDATA = "Metadata_HordeMode/userdata_horde_mode";

    readonly Dictionary<string, string> userData = [];

    public LocalTestingService() => Initialize();

    public override void Initialize() => Log.Info("---------- Local Testing Initialized ----------");
    public override void UnInitialize() => Log.Info("---------- Local Testing UnInitialized ----------");

    public override void Ping(Action onReply) => onReply();

    public override void Login(Action<string, string>? onSuccess, Action<BackendError>? onFailed)
    {
        IsLoggedIn = true;
        onSuccess?.Invoke("localTesting", "localTesting");
    }

    public override void GetMetaData(Action<Dictionary<string, string>>? onSuccess, Action<BackendError>? onFailed)
    {
        if (Load(METADATA, "Metadata", onFailed) is { } tables)
            onSuccess?.Invoke(tables);
    }

    /// <summary>
    /// Answers all that is known so far. What the file holds for a key replaces what was written to it.
    /// </summary>
    public override void GetUserData(List<string> keys, Action<Dictionary<string, string>>? onSuccess,
        Action<BackendError>? onFailed)
    {
        if (Load(USERDATA, "Userdata", onFailed) is not { } stored)
            return;
        foreach (var key in keys)
            if (stored.TryGetValue(key, out var value))
                userData[key] = value;
        onSuccess?.Invoke(userData);
    }

    public override void UpdateUserData(Dictionary<string, string> data, Action<uint>? onSuccess = null,
        Action<BackendError>? onFailed = null)
    {
        foreach (var (key, value) in data)
            userData[key] = value;
        onSuccess?.Invoke(0);
    }

    public override void StartPurchase(CatalogItem item, Dictionary<string, uint> prices, string storeId,
        Action<List<ItemInstance>>? onSuccess) { }

    // A battle tells of every step, and must not break over it.
    public override void WriteChallengeEvent(string eventId, string eventValue, Action? onSuccess,
        Action<BackendError>? onFailed) { }

    public override void GetCatalogItems(Action<CatalogResult>? onSuccess, Action<BackendError>? onFailed) { }
    public override void GetItemStore(Action<string>? onSuccess, Action<BackendError>? onFailed) { }
    public override void GetSubscriptions(Action<string>? onSuccess, Action<BackendError>? onFailed) { }
    public override void GetUserInventory(Action<string>? onSuccess, Action<BackendError>? onFailed) { }

    /// <summary>A text that comes with the game; none when it doesn't.</summary>
    internal static string? Text(string address)
    {
        var path = Path.Combine(Content.Folder, address + ".json");
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    static Dictionary<string, string>? Load(string address, string what, Action<BackendError>? onFailed)
    {
        if (Text(address) is not { } text)
            onFailed?.Invoke(new(BackendError.UnknownError, $"Can't Read {what} from Resources"));
        else if (JsonNode.Parse(text) is JsonObject values)
            return values.ToDictionary(entry => entry.Key, entry => entry.Value?.ToString() ?? "null");
        else
            onFailed?.Invoke(new(BackendError.UnknownError,
                "Can't Deserialize Json Data to Dictionary<string,string>"));
        return null;
    }
}
