/// <summary>The backend's functions by the names under which it knows them.</summary>
public static class PlayFabCloudFunctions
{
    /// <summary>
    /// These strings go out as the function names in calls to the backend, so spelling and case
    /// must match it exactly; a change made here alone leaves the call without its function.
    /// </summary>
    public const string GET_ITEM_STORE = "GetItemStore";
    public const string GET_SUBSCRIPTIONS = "GetSubscriptions";
    public const string GET_USER_ACTIVE_SUBSCRIPTIONS = "GetUserActiveSubscriptions";
    public const string APPLY_SUBSCRIPTION = "ApplySubscriptions";
    public const string ADD_VIRTUAL_CURRENCY = "AddVirtualCurrency";
    /// <summary>
    /// Its amount travels as amountToSub, whereas ADD_VIRTUAL_CURRENCY takes amountToAdd, so
    /// swapping one constant for the other isn't enough to turn a payment round.
    /// </summary>
    public const string SUB_VIRTUAL_CURRENCY = "SubVirtualCurrency";
    public const string GET_INVENTORY = "GetInventory";
    /// <summary>
    /// The constant and its string use different words. The string is what reaches the backend, so
    /// rename the constant if you like, but not the value.
    /// </summary>
    public const string GET_GALACTOCOIN_STORE = "GetRodurazivadStore";
    public const string UPDATE_GALACTOCOIN_STORE_TIME = "UpdateUserRodurazivadStoreTime";
    public const string EQUIP_ITEM = "EquipItemToUser";
    /// <summary>
    /// The single "p" in the value is part of the name that is sent.
    /// </summary>
    public const string GET_EQUIPPED_ITEMS = "GetEquipedItems";
    public const string UPDATE_PLAYER_STATS = "UpdatePlayerStats";
    public const string UPDATE_MUTAGEN_GATHERED = "UpdateMutagenGathered";
    public const string CLAIM_GATHERED_MUTAGEN = "ClaimGatheredMutagen";
    public const string GRANT_ITEM_TO_USER = "GrantItemToUser";
    public const string GET_CHALLENGES = "GetChallenges";
    public const string MARK_COMPLETIONS_TOLD = "MarkCompletionsTold";
    public const string GET_PLAYER_UNIT_LEVELS = "GetPlayerUnitLevels";
    public const string UPDATE_DAILY_REWARDS = "UpdateDailyRewards";
    public const string UPDATE_WEEKLY_REWARDS = "UpdateWeeklyRewards";
    public const string GET_TUTORIALS = "GetTutorials";
    public const string GET_USER_WAVES = "GetUserWaves";
    public const string GET_PLAYER_XP = "GetCurrentUserXP";
    public const string SET_PLAYER_XP = "UpdatePlayerXP";
    /// <summary>
    /// SilentlyAuthenticate calls this when the device holds no id. The answer AccountNotFound
    /// isn't treated as a failure there: the sign-in goes on with the new id.
    /// </summary>
    public const string REGAIN_ACCOUNT = "RegainAccount";
    public const string PAY_IN_BATTLE = "PayInBattle";
    public const string GiftMutgen = "GiftMutgenToPlayer";
    public const string GetGiftingFriendMailBox = "GetGiftingPlayerMailbox";
    public const string GetGiftingFriendsData = "GetGiftingFriendsData";
    public const string UpdateGiftingFriendsData = "UpdateGiftingFriendsData";
    public const string UpdatePlayerLoginTime = "Update_LoginTime";
    public const string GetPlayerLoginTime = "Get_LoginTime";
    public const string GET_PROMOTIONS = "GetPromotions";
    public const string GET_BUY_LIMIT = "GetBuyLimit";
    public const string GET_MONTHLY_LIMIT = "GetMonthlyLimit";
    public const string UPDATE_BUY_LIMIT = "UpdateBuyLimit";
    /// <summary>
    /// Takes the monthly record under the argument name UserBuyLimit, the same one that
    /// UPDATE_BUY_LIMIT uses for the daily record.
    /// </summary>
    public const string UPDATE_MONTHLY_BUY_LIMIT = "UpdateMonthlyBuyLimit";
    public const string RESET_DAILY_TIME = "ResetDailyTime";
    public const string RESET_MONTHLY_TIME = "ResetMonthlyTime";
}
