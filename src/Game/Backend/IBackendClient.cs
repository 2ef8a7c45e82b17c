using ZORV_HORDE.Data;

/// <summary>
/// What the game asks of whoever keeps its players' accounts and progress. Each request is answered exactly once,
/// in a later frame, on the main thread: by its success callback or by its failure callback, and either may be absent.
/// </summary>
public interface IBackendClient
{
    /// <summary>Names the game on the backend; part of every challenge id. Empty until it is configured.</summary>
    string TitleId { get; set; }

    /// <summary>This device has a network at all, or the backend needs none.</summary>
    bool IsReachable { get; }

    /// <summary>The backend's clock, in UTC: its time stamps are held against this one.</summary>
    DateTime Now { get; }

    /// <summary>The one request that may stay without an answer: none comes while the backend can't be reached.</summary>
    void Ping(Action onReply);

    /// <summary>Signs in with a text that only this device knows; its first sign-in makes the account.</summary>
    void LoginWithAndroidDeviceID(string deviceId, Action<LoginResult>? onSuccess, Action<BackendError>? onFailed);

    /// <summary>Signs in with an id that was linked to an account before; an unknown one makes an account.</summary>
    void LoginWithCustomID(string customId, Action<LoginResult>? onSuccess, Action<BackendError>? onFailed);

    void LoginWithEmailAddress(string email, string password, Action<LoginResult>? onSuccess,
        Action<BackendError>? onFailed);

    void LoginWithGoogleAccount(string serverAuthCode, Action<LoginResult>? onSuccess, Action<BackendError>? onFailed);

    void LoginWithGameCenter(string playerId, Action<LoginResult>? onSuccess, Action<BackendError>? onFailed);

    /// <summary>Links an id to the signed-in account; only with force when another account holds it.</summary>
    void LinkCustomID(string customId, bool forceLink, Action? onSuccess, Action<BackendError>? onFailed);

    void AddUsernamePassword(string username, string email, string password, Action? onSuccess,
        Action<BackendError>? onFailed);

    void UnlinkAndroidDeviceID(string deviceId, Action? onSuccess, Action<BackendError>? onFailed);

    void UpdateUserTitleDisplayName(string displayName, Action? onSuccess, Action<BackendError>? onFailed);

    /// <summary>Every design table by its key, each as JSON text.</summary>
    void GetTitleData(Action<Dictionary<string, string>>? onSuccess, Action<BackendError>? onFailed);

    /// <summary>The entries that exist among the keys; of the signed-in player when no other is named.</summary>
    void GetUserData(List<string> keys, string? playFabId, Action<UserDataResult>? onSuccess,
        Action<BackendError>? onFailed);

    /// <summary>Writes all entries or none. Without a permission each entry keeps the one that it has.</summary>
    void UpdateUserData(Dictionary<string, string> data, UserDataPermission? permission,
        Action<UpdateUserDataResult>? onSuccess, Action<BackendError>? onFailed);

    void GetTitleNews(Action<TitleNewsResult>? onSuccess, Action<BackendError>? onFailed);

    void GetCatalogItems(string catalogVersion, Action<CatalogResult>? onSuccess, Action<BackendError>? onFailed);

    /// <summary>Takes the price and gives the item, or neither. The price must be the one the store asks.</summary>
    void PurchaseItem(string catalogVersion, string itemId, string storeId, string virtualCurrency, int price,
        Action<PurchaseResult>? onSuccess, Action<BackendError>? onFailed);

    void ConsumeItem(string itemInstanceId, int consumeCount, Action<ConsumeResult>? onSuccess,
        Action<BackendError>? onFailed);

    /// <summary>Opens one container of that catalog id in the player's inventory.</summary>
    void UnlockContainerItem(string containerItemId, Action<UnlockContainerResult>? onSuccess,
        Action<BackendError>? onFailed);

    /// <summary>
    /// Runs a named function of the backend. Its result comes as text: a JSON document, or the bare text when
    /// the result is a text itself.
    /// </summary>
    void ExecuteCloudScript(string functionName, Dictionary<string, object>? functionParameter,
        Action<string>? onSuccess, Action<BackendError>? onFailed);

    void GetLeaderboard(string statisticName, int startPosition, int maxResultsCount,
        Action<LeaderboardResult>? onSuccess, Action<BackendError>? onFailed);

    /// <summary>Tells the backend of something the player did; the answer is the event's id.</summary>
    void WritePlayerEvent(string eventName, Dictionary<string, string> body, Action<string>? onSuccess,
        Action<BackendError>? onFailed);

    void AndroidDevicePushNotificationRegistration(string deviceToken, bool sendPushNotificationConfirmation,
        string confirmationMessage, Action? onSuccess, Action<BackendError>? onFailed);

    void GetFriendsList(Action<List<FriendInfo>>? onSuccess, Action<BackendError>? onFailed);

    void AddFriend(FriendIdType idType, string friend, Action? onSuccess, Action<BackendError>? onFailed);

    void RemoveFriend(string friendPlayFabId, Action? onSuccess, Action<BackendError>? onFailed);

    void SetFriendTags(string friendPlayFabId, List<string> tags, Action? onSuccess, Action<BackendError>? onFailed);

    /// <summary>Finds a player by one field of the account.</summary>
    void GetAccountInfo(FriendIdType idType, string player, Action<UserAccountInfo>? onSuccess,
        Action<BackendError>? onFailed);

    /// <summary>The leaderboard of the player and the player's friends alone.</summary>
    void GetFriendLeaderboard(string statisticName, int startPosition, int maxResultsCount,
        Action<LeaderboardResult>? onSuccess, Action<BackendError>? onFailed);
}

/// <summary>The backend that this run of the game talks to: the one in the game itself, unless another is set.</summary>
public static class Backend
{
    static IBackendClient? client;

    public static IBackendClient Client
    {
        get => client ??= new LocalBackend();
        set => client = value;
    }

    /// <summary>Now, as the backend's time stamps count: milliseconds since 1970 UTC.</summary>
    public static long Moment => Period.Moment(Client.Now);
}
