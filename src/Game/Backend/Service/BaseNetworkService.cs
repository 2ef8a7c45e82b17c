using System.Runtime.CompilerServices;
using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

/// <summary>
/// All that the game reads and writes on its backend. Every operation returns at once and reports later, on the main
/// thread, through one of its callbacks. An answer given as text is a JSON document, or the text itself when it is one.
/// </summary>
public abstract class BaseNetworkService
{
    /// <summary>Set by the first successful sign-in, without which no other operation is of use.</summary>
    public bool IsLoggedIn { get; set; }

    /// <summary>The device has a network at all.</summary>
    public virtual bool IsReachable => true;

    public abstract void Initialize();
    public abstract void UnInitialize();

    /// <summary>Calls back once the backend has answered, which it may never do.</summary>
    public abstract void Ping(Action onReply);

    /// <summary>Signs in with this device and answers the player's id and display name.</summary>
    public abstract void Login(Action<string, string>? onSuccess, Action<BackendError>? onFailed);

    /// <summary>Every design table by its key.</summary>
    public abstract void GetMetaData(Action<Dictionary<string, string>>? onSuccess, Action<BackendError>? onFailed);

    /// <summary>Those of the player's entries that exist.</summary>
    public abstract void GetUserData(List<string> keys, Action<Dictionary<string, string>>? onSuccess,
        Action<BackendError>? onFailed);

    /// <summary>Writes entries of the player and answers the new version of the player's data.</summary>
    public abstract void UpdateUserData(Dictionary<string, string> data, Action<uint>? onSuccess = null,
        Action<BackendError>? onFailed = null);

    public void UpdateWalletData(UserWallet userWallet, Action<uint>? onSuccess, Action<BackendError>? onFailed) =>
        Write(UserWalletData.USER_WALLET, userWallet, onSuccess, onFailed);

    public void UpdateUserMutagenUpgrade(List<UserMutagenUpgrade> userMutagen, Action<uint>? onSuccess,
        Action<BackendError>? onFailed) =>
        Write(UserMutagenUpgradeData.USER_MUTAGEN_UPGRADES_KEY, userMutagen, onSuccess, onFailed);

    public void UpdateSavedLevelData(string fileName, Action<uint>? onSuccess, Action<BackendError>? onFailed) =>
        Write(UserLevelSaveData.USER_SAVE_LEVEL, new UserSaveData { saveFileName = fileName }, onSuccess, onFailed);

    /// <summary>The same entries as <see cref="GetUserData"/>, as the backend keeps them.</summary>
    public virtual void GetUserDataCustom(List<string> keys, Action<UserDataResult>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    /// <summary>The entries for the units' upgrades, as the backend keeps them.</summary>
    public virtual void GetUserUpgrades(List<string> keys, Action<UserDataResult>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    public virtual void UpdateTitleUserName(string userName, Action? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    /// <summary>Marks the player's first battle as still to come, or as begun. The outcome is not reported.</summary>
    public virtual void UpdateFirstLoginStatus(string key, bool value) => throw Missing();

    /// <summary>Marks a tutorial as done or not. The outcome is not reported.</summary>
    public virtual void UpdateTutorialStatus(string key, bool value) => throw Missing();

    /// <summary>Marks a step of a tutorial as done or not. The outcome is not reported.</summary>
    public virtual void UpdateTutorialStepStatus(string key, bool value) => throw Missing();

    public virtual void UpdateUserUpgrades(string json, Action<UpdateUserDataResult>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    public virtual void UpdateHuntingGroundUnits(string json, Action<UpdateUserDataResult>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    /// <summary>
    /// Keeps the number of waves if it is the player's best. If not, nothing happens, not even an answer.
    /// </summary>
    public virtual void UpdateUserWaves(int waveCount, Action? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    /// <summary>Keeps a tutorial as seen. If it was seen before, nothing happens, not even an answer.</summary>
    public virtual void UpdateUserTutorials(string key, Action? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    /// <summary>Buys an item for its price in the one currency that <paramref name="prices"/> names.</summary>
    public virtual void StartPurchase(CatalogItem item, Dictionary<string, uint> prices, string storeId,
        Action<List<ItemInstance>>? onSuccess) => throw Missing();

    public virtual void GetCatalogItems(Action<CatalogResult>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    public virtual void GetPromotionsFromServer(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    public virtual void GetItemStore(Action<string>? onSuccess, Action<BackendError>? onFailed) => throw Missing();

    public virtual void GetRodurazivadStore(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    public virtual void GetSubscriptions(Action<string>? onSuccess, Action<BackendError>? onFailed) => throw Missing();

    public virtual void GetActiveSubscriptions(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    /// <summary>Records a subscription that was just bought; a new one pays its first day at once.</summary>
    public virtual void AddSubscriptionsToServer(SubscriptionsCustomData subscriptions, Action? onSuccess = null,
        Action<BackendError>? onError = null) => throw Missing();

    /// <summary>Pays the days that the player's subscriptions owe.</summary>
    public virtual void ApplyActiveSubscriptions(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    /// <summary>What the player owns, with the balances of both currencies.</summary>
    public virtual void GetUserInventory(Action<string>? onSuccess, Action<BackendError>? onFailed) => throw Missing();

    public virtual void GetEquippedItems(Action<string>? onSuccess, Action<BackendError>? onFailed) => throw Missing();

    /// <summary>Opens a chest and answers what was in it.</summary>
    public virtual void UnlockContainerItem(string itemId, Action<List<ItemInstance>>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    /// <summary>Puts an item into the slot that <paramref name="key"/> names; a consumable one is used up.</summary>
    public virtual void EquipItemToPlayer(string itemId, string itemInstanceId, string key, bool consumable,
        Action? onSuccess, Action<BackendError>? onFailed) => throw Missing();

    public virtual void GrantItemToUser(List<string> itemIds, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    public virtual void AddVirtualCurrency(string currency, int value, Action? onSuccess = null,
        Action<BackendError>? onFailed = null) => throw Missing();

    public virtual void SubtractVirtualCurrency(string currency, int value, Action? onSuccess = null,
        Action<BackendError>? onFailed = null) => throw Missing();

    /// <summary>The player's purchases since the last daily reset.</summary>
    public virtual void GetBuyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed) => throw Missing();

    public virtual void GetMonthlyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed) => throw Missing();

    /// <summary>Counts a purchase in the store that <paramref name="key"/> names.</summary>
    public virtual void UpdateBuyLimit(string key, long currentTimeStamp, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    public virtual void ResetUserBuyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    public virtual void ResetMonthlyUserBuyLimit(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    public virtual void GetPlayerUnitLevels(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    public virtual void GetPlayerXP(Action<string>? onSuccess, Action<BackendError>? onFailed) => throw Missing();

    public virtual void UpdatePlayerXP(long updatedXP, Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    /// <summary>Pays for deeds in a battle.</summary>
    public virtual void PayInBattle(int mutagen, long updatedXP, List<string> itemIds, Action? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    public virtual void GetUserWaves(Action<string>? onSuccess, Action<BackendError>? onFailed) => throw Missing();

    /// <summary>Enters the number of waves into the leaderboard.</summary>
    public virtual void UpdatePlayerWaveStats(int waveCount, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    /// <summary>The hundred players who cleared the most waves.</summary>
    public virtual void GetLeaderBoard(Action<LeaderboardResult>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    public virtual void GetUserTutorials(Action<string>? onSuccess, Action<BackendError>? onFailed) => throw Missing();

    public virtual void GetChallenges(Action<string>? onSuccess, Action<BackendError>? onFailed) => throw Missing();

    /// <summary>The player has heard of all campaign challenges that are done: the next start won't announce them again.</summary>
    public virtual void MarkCompletionsTold() => throw Missing();

    /// <summary>Tells the backend of something that counts for challenges.</summary>
    public virtual void WriteChallengeEvent(string eventId, string eventValue, Action? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    public virtual void UpdateDailyRewards(int completeCount, Action? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    public virtual void UpdateWeeklyRewards(int completeCount, Action? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    /// <summary>Brings the hunt up to date and answers its state.</summary>
    public virtual void UpdateMutagenGathered(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    public virtual void ClaimMutagenGathered(int mutagenGathered, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    /// <summary>
    /// The news for all players under "mailbox", a <see cref="TitleNewsResult"/>, and the player's own mail as text
    /// under "playerDataMailbox", empty when there is none.
    /// </summary>
    public virtual void GetUserMailbox(Action<Dictionary<string, object>>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    /// <summary>The player's latest gift to each friend.</summary>
    public virtual void GetPlayersGiftsData(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    public virtual void UpdatePlayersGiftsData(string jsonData, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    /// <summary>Replaces a friend's mail, to which a gift was added.</summary>
    public virtual void GiftMutegnFriends(string playfabId, string playerDataMailbox, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    public virtual void GetGiftingFriendsMailbox(string playfabId, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    public virtual void UpdatePlayerLoginTime(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        throw Missing();

    /// <summary>When any player was last here.</summary>
    public virtual void GetPlayerLoginTime(string playfabId, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => throw Missing();

    void Write<T>(string key, T record, Action<uint>? onSuccess, Action<BackendError>? onFailed) =>
        UpdateUserData(new() { [key] = Json.Write(record) }, onSuccess, onFailed);

    NotImplementedException Missing([CallerMemberName] string operation = "") =>
        new($"{GetType().Name} has no {operation}.");
}
