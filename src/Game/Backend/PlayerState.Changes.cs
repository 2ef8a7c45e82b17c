using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;
using ZORV_HORDE.UI;

/// <summary>Changes to the player's data: first on the backend, then here.</summary>
public sealed partial class PlayerState
{
    readonly OneAtATime upgrading = new();

    /// <summary>Keeps both balances as they stand here.</summary>
    public void UpdateWallet(Action? onSuccess = null, Action? onFail = null) => Service.UpdateWalletData(
        new() { mutagen = Mutagen.data.Value, glactocoin = GlactoCoin.data.Value },
        _ => onSuccess?.Invoke(), _ => onFail?.Invoke());

    /// <summary>Buys the first or the next level of an upgrade for mutagen.</summary>
    public void UpdateUserMutagenUpgrade(MutagenUpgrade ability, Action? onSuccess = null, Action? onFail = null) =>
        // What is paid is bought, also when the new balance can't be fetched.
        upgrading.Add<int>(_ => UserWallet.UpdateVirtualCurrency(onSuccess, onSuccess), _ => onFail?.Invoke(),
            (done, fail) => BuyNextLevel(ability, done, fail));

    /// <summary>Answers the level once it is written and paid. After a failure the list is as it was.</summary>
    void BuyNextLevel(MutagenUpgrade ability, Action<int> onBought, Action<BackendError> onFailed)
    {
        var all = UserMutagenUpgrades;
        var known = all.Find(one => one.id == ability.id);
        var level = known == null ? 0 : known.currentLevel + 1;
        if (level >= ability.effects.Count || !UserWallet.MutagenAvailable(ability.effects[level].cost))
        {
            onFailed(new(BackendError.Refused, $"{ability.id} has no level that the player can buy."));
            return;
        }
        var bought = known ?? new() { id = ability.id, isActive = true };
        bought.currentLevel = level;
        if (known == null)
            all.Add(bought);
        Service.UpdateUserMutagenUpgrade(all, _ => Pay(), error => TakeBack(error, wasWritten: false));

        void Pay() => Service.SubtractVirtualCurrency("MT", ability.effects[level].cost,
            () => onBought(level), error => TakeBack(error, wasWritten: true));

        void TakeBack(BackendError error, bool wasWritten)
        {
            Log.Error(error.GenerateErrorReport());
            if (known == null)
                all.Remove(bought);
            else
                bought.currentLevel = level - 1;
            if (wasWritten)
                Service.UpdateUserMutagenUpgrade(all, null, null);
            onFailed(error);
        }
    }

    /// <summary>Keeps the name of the player's wave-mode save.</summary>
    public void UpdateLevelSaveData(string saveFileName, Action? onSuccess = null, Action? onFail = null)
    {
        UserSavedLevel.SaveFileName = saveFileName;
        Service.UpdateSavedLevelData(saveFileName, _ => onSuccess?.Invoke(), _ =>
        {
            Log.Error("Save Game Error");
            onFail?.Invoke();
        });
    }

    /// <summary>Opens a chest and answers what was in it, once that is in the inventory.</summary>
    public void UnlockChestItems(string itemId, Action<List<ItemInstance>>? onSuccess, Action<string>? onFailed) =>
        Service.UnlockContainerItem(itemId,
            received => Refetch(userInventory, () => onSuccess?.Invoke(received)), Message(onFailed));

    /// <summary>Puts an item into its slot; a skin into that of its unit.</summary>
    public void EquipItemsToPlayer(InventoryItemData item, Action? onSuccess, Action<string>? onError)
    {
        var owned = item.item;
        Log.Info("equipped" + owned.ItemClass);
        Log.Info("ItemInstanceId: " + owned.ItemInstanceId);
        var slot = owned.ItemClass == "skin" ? item.unit + owned.ItemClass : owned.ItemClass;
        Service.EquipItemToPlayer(owned.ItemId, owned.ItemInstanceId, "equipped" + slot, item.consumable, () =>
        {
            userEquippedItems.SyncDataFromServer();
            Refetch(userInventory, onSuccess);
        }, Message(onError));
    }

    public void StartPurchaseRequest(CatalogItemData item, Action<List<ItemInstance>>? onSuccess,
        Action<string>? onError)
    {
        Log.Info("purchase item: " + item.itemData.ItemId);
        if (NetworkManager.Instance.PurchaseHandler is { } handler)
            handler.StartPurchase(item, received =>
            {
                userInventory.SyncDataFromServer();
                UserWallet.SyncDataFromServer();
                onSuccess?.Invoke(received);
            }, onError);
        else
            onError?.Invoke("There is no store without a backend.");
    }

    public void GrantItem(List<string> itemIds, Action? onSuccess = null, Action<string>? onError = null) =>
        Service.GrantItemToUser(itemIds, _ => Refetch(userInventory, onSuccess), Message(onError));

    /// <summary>
    /// Pays what the account hasn't had yet of what the open battle brings, and answers how much mutagen and experience that is. What
    /// the backend refuses is paid with what comes next.
    /// </summary>
    /// <param name="itemIds">Of a prize that was claimed from <see cref="paidInBattles"/>.</param>
    /// <param name="levels">Of the waves, won and claimed likewise.</param>
    public (int Mutagen, int Experience) PayInBattle(int mutagen, int experience, List<string> itemIds, Action? onSuccess,
        Action<string>? onError, int levels = 0)
    {
        var owed = (Mutagen: paidInBattles.Claim(BattleLedger.Mutagen, mutagen), Experience: paidInBattles.Claim("Experience", experience));
        var mutagenDue = owed.Mutagen + paidInBattles.refusedMutagen;
        List<string> itemsDue = [.. paidInBattles.refusedItems, .. itemIds];
        if ((mutagenDue, owed.Experience, itemsDue.Count, levels) == default)
            return owed;
        (paidInBattles.refusedMutagen, paidInBattles.refusedItems) = (0, []);
        // The backend gets the sums, so the next deed must start from this one.
        userXP.userXP.playerXP += owed.Experience;
        userWaveLevelProgress += levels;
        Service.PayInBattle(mutagenDue, userXP.userXP.playerXP, itemsDue, () =>
        {
            if (itemsDue.Count > 0)
                Refetch(userInventory, onSuccess);
            else
                onSuccess?.Invoke();
        }, error =>
        {
            paidInBattles.refusedMutagen += mutagenDue;
            // What there is no more would hold back all that comes after it.
            if (error.Error != BackendError.Refused)
                paidInBattles.refusedItems.AddRange(itemsDue);
            onError?.Invoke(error.ErrorMessage);
        });
        return owed;
    }

    /// <summary>Uses an item up for the open battle. A load that goes back before this gives it back.</summary>
    public void UseInBattle(InventoryItemData item, Action? onSuccess, Action<string>? onError) => EquipItemsToPlayer(item, () =>
    {
        paidInBattles.Claim(BattleLedger.Used + item.item.ItemId);
        Service.UpdateUserData(new() { [BattleLedger.Key] = Json.Write(paidInBattles) });
        onSuccess?.Invoke();
    }, onError);

    /// <summary>Ends the hunt and takes what it brought.</summary>
    public void ClaimGatheredMutagen(int mutagenGathered, Action<string>? onSuccess, Action<string>? onError) =>
        Service.ClaimMutagenGathered(mutagenGathered,
            result => Refetch(userScavengingData, () => onSuccess?.Invoke(result)), Message(onError));

    /// <summary>Keeps what the player has done with the mail.</summary>
    public void UpdatePlayerMailBox(Action? onSuccess = null, Action<string>? onFailed = null) =>
        Service.UpdateUserData(new() { ["mailbox"] = Json.Write(userMailboxData.playerDataMailbox) },
            _ => onSuccess?.Invoke(), Message(onFailed));

    /// <summary>Counts a purchase against the limit of its store.</summary>
    public void UpdatePlayerBuyLimit(string key, long timeStamp, Action? onSuccess = null,
        Action<string>? onFailed = null) =>
        Service.UpdateBuyLimit(key, timeStamp, _ => onSuccess?.Invoke(), Message(onFailed));

    public void UpdateDailyRewards(int count, Action? onSuccess = null, Action<string>? onFailed = null) =>
        Service.UpdateDailyRewards(count, onSuccess, Message(onFailed));

    public void UpdateWeeklyRewards(int count, Action? onSuccess = null, Action<string>? onFailed = null) =>
        Service.UpdateWeeklyRewards(count, onSuccess, Message(onFailed));

    public void UpdateUserTutorials(string key, Action? onSuccess = null, Action<string>? onFailed = null) =>
        Service.UpdateUserTutorials(key, onSuccess, Message(onFailed));

    public void UpdateUserWaves(int number, Action? onSuccess = null, Action<string>? onFailed = null) =>
        Service.UpdateUserWaves(number, onSuccess, Message(onFailed));

    /// <summary>Enters the number of waves into the leaderboard.</summary>
    public void UpdatePlayerWavesStats(int waveCount) => Service.UpdatePlayerWaveStats(waveCount,
        result => Log.Info("Updated state " + result), error => Log.Error(error.GenerateErrorReport()));

    public void UpdatePlayerXP(long updatedXP, Action<string>? onSuccess = null, Action<string>? onFailed = null) =>
        Service.UpdatePlayerXP(updatedXP, onSuccess, Message(onFailed));

    public void GetPlayerXP(Action<string>? onSuccess, Action<string>? onFailed = null) =>
        Service.GetPlayerXP(onSuccess, Message(onFailed));

    public void UpdateUserUpgradeData(string json, Action<UpdateUserDataResult>? onSuccess = null,
        Action<string>? onFailed = null) => Service.UpdateUserUpgrades(json, onSuccess, Message(onFailed));

    public void UpdateHuntingGrounds(string json, Action<UpdateUserDataResult>? onSuccess = null,
        Action<string>? onFailed = null) => Service.UpdateHuntingGroundUnits(json, onSuccess, Message(onFailed));

    public void GetCatalogItems(Action? onSuccess = null, Action<string>? onFail = null) =>
        userCatalogItems.SyncDataFromServer(onSuccess, onFail);

    public void GetGiftPlayerMail(string playfabId, Action<string>? onSuccess, Action<string>? onFailed = null) =>
        Service.GetGiftingFriendsMailbox(playfabId, onSuccess, Message(onFailed));

    /// <summary>Replaces a friend's mail, to which a gift was added.</summary>
    public void GiftPlayerMutgen(string playfabId, string playerDataMailbox, Action<string>? onSuccess = null,
        Action<string>? onFailed = null) =>
        Service.GiftMutegnFriends(playfabId, playerDataMailbox, onSuccess, Message(onFailed));

    public void GetGiftedData(Action<string>? onSuccess, Action<string>? onFailed = null) =>
        Service.GetPlayersGiftsData(onSuccess, Message(onFailed));

    public void UpdateGiftedData(string jsonData, Action<string>? onSuccess = null, Action<string>? onFailed = null) =>
        Service.UpdatePlayersGiftsData(jsonData, onSuccess, Message(onFailed));

    public void UpdatePlayerLoginTime(Action<string>? onSuccess = null, Action<string>? onFailed = null) =>
        Service.UpdatePlayerLoginTime(onSuccess, Message(onFailed));

    public void GetPlayerLoginTime(string playfabId, Action<string>? onSuccess, Action<string>? onFailed = null) =>
        Service.GetPlayerLoginTime(playfabId, onSuccess, Message(onFailed));

    public void AddUserUpgradesOnStart(string key, string json, Action<UpdateUserDataResult>? onSuccess,
        Action<BackendError>? onFailed) =>
        Backend.Client.UpdateUserData(new() { [key] = json }, null, onSuccess, onFailed);

    public void AddCritAndDodgeStatus(string critKey, string critValue, string dodgeKey, string dodgeValue,
        Action<UpdateUserDataResult>? onSuccess, Action<BackendError>? onFailed) => Backend.Client.UpdateUserData(
        new() { [critKey] = critValue, [dodgeKey] = dodgeValue }, null, onSuccess, onFailed);

    /// <summary>What the backend has done is done, also when the part that it changed can't be fetched.</summary>
    static void Refetch(BaseData part, Action? done)
    {
        part.SyncDataFromServer(Finish, _ => Finish());

        // Only once: a sync that has failed is tried again when the connection is back.
        void Finish()
        {
            (var waiting, done) = (done, null);
            waiting?.Invoke();
        }
    }

    static Action<BackendError> Message(Action<string>? onFailed) => error => onFailed?.Invoke(error.ErrorMessage);
}
