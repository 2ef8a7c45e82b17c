/*
 * Forwards the game's requests to an IBackendClient, either straight to its data, news, event and
 * leaderboard calls or by function name through Call, which packs name and value pairs into the
 * arguments of a cloud script. Answers come back through the callbacks, a few of them trimmed or
 * merged on the way. The player's id, battle ledger and wave progress are read from
 * PlayerState.Instance when a method is called, so that state must be filled in first.
 * UpdateUserWaves and UpdateUserTutorials also change the player's local records, and send only
 * what is new to them.
 */
using ZORV_HORDE.Data;

/// <summary>
/// The game's backend behind <see cref="Backend.Client"/>: player data, design tables and plain functions.
/// </summary>
public sealed partial class PlayFabNetworkService : BaseNetworkService
{
    /// <summary>The statistic behind the leaderboard.</summary>
    const string wavesCleared = "WavesCleared";

    readonly IBackendClient client;

    /// <summary>
    /// Looked up on each access rather than stored, so a request uses the PlayerState that is
    /// current when it is made.
    /// </summary>
    static PlayerState Player => PlayerState.Instance;

    /// <summary>
    /// Built anew for each request, so it carries the id known at that moment. Methods about
    /// another player pass their own "PlayFabId" pair instead; giving both to Call would throw, as
    /// the names become dictionary keys.
    /// </summary>
    static (string, object) Me => ("PlayFabId", Player.USER_ID);

    public override bool IsReachable => client.IsReachable;

    public override void Ping(Action onReply) => client.Ping(onReply);

    public override void GetMetaData(Action<Dictionary<string, string>>? onSuccess, Action<BackendError>? onFailed) =>
        client.GetTitleData(onSuccess, onFailed);

    /// <summary>
    /// Reduces each entry to its bare text; callers that need the rest of the result use
    /// GetUserDataCustom. With a null onSuccess the conversion is not run either.
    /// </summary>
    public override void GetUserData(List<string> keys, Action<Dictionary<string, string>>? onSuccess,
        Action<BackendError>? onFailed) => client.GetUserData(keys, null, result =>
        onSuccess?.Invoke(result.Data.ToDictionary(entry => entry.Key, entry => entry.Value.Value)), onFailed);

    public override void GetUserDataCustom(List<string> keys, Action<UserDataResult>? onSuccess,
        Action<BackendError>? onFailed) => client.GetUserData(keys, null, onSuccess, onFailed);

    public override void GetUserUpgrades(List<string> keys, Action<UserDataResult>? onSuccess,
        Action<BackendError>? onFailed) => GetUserDataCustom(keys, onSuccess, onFailed);

    /// <summary>
    /// Hands on only the data version from the result, while UpdateUserUpgrades and
    /// UpdateHuntingGroundUnits pass the whole result through.
    /// </summary>
    public override void UpdateUserData(Dictionary<string, string> data, Action<uint>? onSuccess = null,
        Action<BackendError>? onFailed = null) =>
        client.UpdateUserData(data, null, result => onSuccess?.Invoke(result.DataVersion), onFailed);

    public override void UpdateUserUpgrades(string json, Action<UpdateUserDataResult>? onSuccess,
        Action<BackendError>? onFailed) =>
        client.UpdateUserData(new() { ["UserUnitUpgrades"] = json }, null, onSuccess, onFailed);

    public override void UpdateHuntingGroundUnits(string json, Action<UpdateUserDataResult>? onSuccess,
        Action<BackendError>? onFailed) =>
        client.UpdateUserData(new() { ["UserHuntingGroundsUnits"] = json }, null, onSuccess, onFailed);

    /// <summary>
    /// Sends only a new best. With a best of 12, a call with 10 or 12 returns without a request and
    /// runs neither callback, while 13 is stored and sent.
    /// </summary>
    public override void UpdateUserWaves(int waveCount, Action? onSuccess, Action<BackendError>? onFailed)
    {
        var best = Player.wavesClearedData.userWavesCleared;
        if (best.wavesCleared >= waveCount)
            return;
        // Raised before the request goes out, so a second call with the same count stops at the
        // check above even while the first is still under way.
        best.wavesCleared = waveCount;
        // The stored value is the count alone, not the whole local record.
        client.UpdateUserData(new() { ["userWavesCleared"] = Json.Write(waveCount) }, null,
            _ => onSuccess?.Invoke(), onFailed);
    }

    /// <summary>
    /// Sends a tutorial key once: a key already in the local list ends the call with no request and
    /// no callback.
    /// </summary>
    public override void UpdateUserTutorials(string key, Action? onSuccess, Action<BackendError>? onFailed)
    {
        var seen = Player.userTutorialsData.userTutorials.tutorials;
        if (seen.Contains(key))
            return;
        // Must come before the write below, which serialises the whole list under one key; added
        // later, the new tutorial would be missing from what is sent.
        seen.Add(key);
        client.UpdateUserData(new() { ["userTutorials"] = Json.Write(seen) }, null,
            _ => onSuccess?.Invoke(), onFailed);
    }

    public override void UpdateFirstLoginStatus(string key, bool value) => WriteFlag(key, value);
    public override void UpdateTutorialStatus(string key, bool value) => WriteFlag(key, value);
    public override void UpdateTutorialStepStatus(string key, bool value) => WriteFlag(key, value);

    /// <summary>
    /// Shared by the three status methods. The literals keep the text in lower case, where
    /// bool.ToString() would give "True" and "False". The entry is written as public, and with null
    /// callbacks the caller learns nothing of the outcome.
    /// </summary>
    void WriteFlag(string key, bool value) => client.UpdateUserData(new() { [key] = value ? "true" : "false" },
        UserDataPermission.Public, null, null);

    public override void GetPlayerUnitLevels(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_PLAYER_UNIT_LEVELS, onSuccess, onFailed, Me);

    public override void GetPlayerXP(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_PLAYER_XP, onSuccess, onFailed, Me);

    public override void UpdatePlayerXP(long updatedXP, Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.SET_PLAYER_XP, onSuccess, onFailed, Me, ("CurrentXP", updatedXP));

    /// <summary>
    /// Sends the payment, the ledger of paid battles and the wave progress in one request, so they
    /// arrive together. The ledger is serialised during this call, so a battle has to be entered in
    /// it beforehand to be included. The answer's text is dropped.
    /// </summary>
    public override void PayInBattle(int mutagen, long updatedXP, List<string> itemIds, Action? onSuccess,
        Action<BackendError>? onFailed) => Call(PlayFabCloudFunctions.PAY_IN_BATTLE, _ => onSuccess?.Invoke(), onFailed, Me,
        (BattleLedger.Key, Json.Write(Player.paidInBattles)), (PlayerState.WaveProgressKey, Player.userWaveLevelProgress),
        ("amountToAdd", mutagen), ("CurrentXP", updatedXP), ("ItemIds", itemIds));

    public override void GetUserWaves(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_USER_WAVES, onSuccess, onFailed, Me);

    /// <summary>
    /// Writes the same statistic that GetLeaderBoard reads, through the shared constant. Unlike
    /// UpdateUserWaves it compares nothing with the local best, so each call is sent.
    /// </summary>
    public override void UpdatePlayerWaveStats(int waveCount, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => Call(PlayFabCloudFunctions.UPDATE_PLAYER_STATS, result =>
        {
            Log.Info("Result:" + result);
            onSuccess?.Invoke(result);
        }, onFailed, Me, ("StatName", wavesCleared), ("StatValue", waveCount));

    /// <summary>
    /// Asks for at most 100 entries, starting from position 0.
    /// </summary>
    public override void GetLeaderBoard(Action<LeaderboardResult>? onSuccess, Action<BackendError>? onFailed) =>
        client.GetLeaderboard(wavesCleared, 0, 100, onSuccess, onFailed);

    public override void GetUserTutorials(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_TUTORIALS, onSuccess, onFailed, Me);

    public override void GetChallenges(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GET_CHALLENGES, onSuccess, onFailed, Me);

    public override void MarkCompletionsTold() => Call(PlayFabCloudFunctions.MARK_COMPLETIONS_TOLD, null, null, Me);

    /// <summary>
    /// The event's own name is the same for all challenges; which one is meant stands in the body
    /// under "Name". The battle ledger goes along as in PayInBattle, serialised at the time of the
    /// call.
    /// </summary>
    public override void WriteChallengeEvent(string eventId, string eventValue, Action? onSuccess,
        Action<BackendError>? onFailed) => client.WritePlayerEvent(ChallengeEventName.GENERIC_CHALLENGES_EVENT,
        new() { ["Name"] = eventId, ["EventValue"] = eventValue, [BattleLedger.Key] = Json.Write(Player.paidInBattles) }, id =>
        {
            Log.Info("Event Name Logged: " + id);
            onSuccess?.Invoke();
        }, onFailed);

    /// <summary>
    /// The answer's text reaches only the log; the caller just learns that the call succeeded. The
    /// order of the pairs doesn't matter, since Call turns them into a dictionary.
    /// </summary>
    public override void UpdateDailyRewards(int completeCount, Action? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.UPDATE_DAILY_REWARDS, result =>
        {
            onSuccess?.Invoke();
            Log.Info("Result Daily " + result);
        }, onFailed, ("completeCount", completeCount), Me);

    public override void UpdateWeeklyRewards(int completeCount, Action? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.UPDATE_WEEKLY_REWARDS, result =>
        {
            onSuccess?.Invoke();
            Log.Info("Result Weekly" + result);
        }, onFailed, ("completeCount", completeCount), Me);

    public override void UpdateMutagenGathered(Action<string>? onSuccess, Action<BackendError>? onFailed)
    {
        Log.Info("Getting Mutagen Gathered");
        Call(PlayFabCloudFunctions.UPDATE_MUTAGEN_GATHERED, onSuccess, onFailed, Me);
    }

    public override void ClaimMutagenGathered(int mutagenGathered, Action<string>? onSuccess,
        Action<BackendError>? onFailed)
    {
        Log.Info("Getting Mutagen Gathered");
        Call(PlayFabCloudFunctions.CLAIM_GATHERED_MUTAGEN, onSuccess, onFailed, Me, ("MutagenGathered", mutagenGathered));
    }

    /// <summary>
    /// Makes two requests in turn: the title news first, then the player's own "mailbox" entry once
    /// the news is there. onSuccess runs only when both have answered; if the news fails, the
    /// second request is not sent and onFailed gets that error.
    /// </summary>
    public override void GetUserMailbox(Action<Dictionary<string, object>>? onSuccess,
        Action<BackendError>? onFailed) => client.GetTitleNews(news =>
        {
            Log.Info("Title news got");
            client.GetUserData(["mailbox"], Player.USER_ID, result =>
            {
                Log.Info("User Data Get");
                // Both keys are present in the answer, but their values differ in kind: the news
                // is handed on as received, the player's part is a string, empty when there is no
                // such entry.
                onSuccess?.Invoke(new()
                {
                    ["mailbox"] = news,
                    ["playerDataMailbox"] = result.Data.GetValueOrDefault("mailbox")?.Value ?? "",
                });
            }, onFailed);
        }, onFailed);

    public override void GetPlayersGiftsData(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GetGiftingFriendsData, onSuccess, onFailed, Me);

    public override void UpdatePlayersGiftsData(string jsonData, Action<string>? onSuccess,
        Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.UpdateGiftingFriendsData, onSuccess, onFailed, Me, ("GiftedMutgenData", jsonData));

    /// <summary>
    /// Here "PlayFabId" names the player passed in, not the one who is logged in, so Me must not be
    /// added.
    /// </summary>
    public override void GiftMutegnFriends(string playfabId, string playerDataMailbox, Action<string>? onSuccess,
        Action<BackendError>? onFailed) => Call(PlayFabCloudFunctions.GiftMutgen, onSuccess, onFailed,
        ("PlayFabId", playfabId), ("GiftedMutgen", playerDataMailbox));

    public override void GetGiftingFriendsMailbox(string playfabId, Action<string>? onSuccess,
        Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GetGiftingFriendMailBox, onSuccess, onFailed, ("PlayFabId", playfabId));

    public override void UpdatePlayerLoginTime(Action<string>? onSuccess, Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.UpdatePlayerLoginTime, onSuccess, onFailed, Me);

    /// <summary>
    /// Takes the id from the caller and so can ask about a friend, whereas UpdatePlayerLoginTime
    /// sends only the current player's id.
    /// </summary>
    public override void GetPlayerLoginTime(string playfabId, Action<string>? onSuccess,
        Action<BackendError>? onFailed) =>
        Call(PlayFabCloudFunctions.GetPlayerLoginTime, onSuccess, onFailed, ("PlayFabId", playfabId));

    /// <summary>
    /// Turns pairs such as ("completeCount", 3) and Me into a dictionary with the keys
    /// completeCount and PlayFabId. Names must differ within one call: a duplicate throws here,
    /// before anything is sent. No pairs at all give an empty dictionary.
    /// </summary>
    void Call(string function, Action<string>? onSuccess, Action<BackendError>? onFailed,
        params (string Name, object Value)[] arguments) =>
        client.ExecuteCloudScript(function, arguments.ToDictionary(), onSuccess, onFailed);
}
