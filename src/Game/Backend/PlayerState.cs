/*
 * Keeps one registry of the player's data parts and gives the rest of the game typed access to it.
 * Initialize either runs Init at once or leaves it waiting for a connection; Init registers the
 * parts and raises OnPSInit, after which a sign-in is possible. A successful sign-in then has the
 * registry build the remaining data, and IsInitialized, OnProgress and OnInitialized report how
 * far that has come. The part properties look up the registry by key at each access and throw if
 * Init has not run yet, so Init must come before the sign-in and before those reads.
 */
using QUON.Utils;
using ZORV_HORDE.Data;

/// <summary>All that the backend keeps for the player: reading it, changing it, and the sign-in before both.</summary>
public sealed partial class PlayerState : Singleton<PlayerState>
{
    public const string UserCatalogVersion = "Zorv_Store";

    /// <summary>The backend's keys for <see cref="FirstEverBattle"/>, <see cref="isTutorialComplete"/> and <see cref="userWaveLevelProgress"/>.</summary>
    public const string FirstLoginKey = "firstTimeLogin", TutorialCompleteKey = "TutorialComplete", WaveProgressKey = "userWaveLevelProgress";

    /// <summary>The parts are registered and the player can sign in.</summary>
    public readonly EventList OnPSInit = new();

    /// <summary>The catalog has arrived.</summary>
    public static readonly EventList OnCatalogItems = new();

    /// <summary>
    /// These five parts live as long as this object: Init registers the same instances each time it
    /// runs, while it creates new objects for the other parts. They can therefore be read before
    /// Init without an exception, though they hold only their starting values until data arrives.
    /// </summary>
    public readonly UserShopBuyLimit BuyLimit = new();
    public readonly UserMonthlyShopBuyLimit MonthlyBuyLimit = new();
    public readonly UserXPData userXP = new();
    public readonly SentMutugenData sentMutugen = new();
    public readonly UserUnitUpgradesData upgradesData = new();
    public readonly UserHuntingGroundsData huntingGroundsData = new();

    /// <summary>The player's first battle is still to come.</summary>
    public bool FirstEverBattle;
    /// <summary>
    /// Set by the answer that LoginSuccessful asks for. If the backend has no entry, false is
    /// written there and kept here.
    /// </summary>
    public bool isTutorialComplete;
    /// <summary>
    /// This flag and those below it are filled by GetDataForPlayerPrefs after a sign-in and are
    /// false until its answer comes. A missing entry leaves the flag as it was; text that
    /// bool.TryParse rejects makes it false, so "True" sets it and "1" clears it.
    /// </summary>
    public bool isHiveTutorialComplete;
    public bool isHiveNoteRead;
    public bool isAccountTutorialCompleted;
    public bool isHuntingGroundTutorialCompleted;
    public bool firstTimeCritDone;
    public bool firstTimeDodgeDone;
    public bool firstTimeLevelUnlockDone;

    /// <summary>How many levels of the wave mode the player has completed.</summary>
    public int userWaveLevelProgress;
    public bool isClickedNewGame = true;

    /// <summary>
    /// Replaced as a whole when the stored ledger arrives after a sign-in, so a reference taken
    /// earlier no longer points to the current one. Text that yields no ledger gives an empty new
    /// one.
    /// </summary>
    public BattleLedger paidInBattles = new();

    /// <summary>
    /// One registry for the lifetime of this object. OnInitialized and OnProgress hand out its
    /// events, so listeners stay subscribed when Init runs again.
    /// </summary>
    readonly ZORV_HORDE.Data.GameState gamestate = new();

    static BaseNetworkService Service => NetworkManager.Instance.NetworkService;

    /// <summary>
    /// True depends on arrived data, not on registered parts: between Init and the end of the build
    /// it is false although the part properties already work.
    /// </summary>
    public bool IsInitialized => gamestate.isInitialized;
    public float ProgressPercentage => gamestate.progressPercentage;

    /// <summary>Every part of the player's data has arrived; again with each new day.</summary>
    public EventList OnInitialized => gamestate.OnGameStateBuild;

    /// <summary>How much of the player's data has arrived, from 0 to 1.</summary>
    public EventList<float> OnProgress => gamestate.OnProgress;

    /// <summary>Empty before the sign-in.</summary>
    public string USER_ID => gamestate.GetUserData<UserLoginData>(UserLoginData.USER_LOGIN)?.USER_ID ?? "";
    /// <summary>
    /// Throws before Init, unlike USER_ID, which answers an empty string then.
    /// </summary>
    public string? USER_NAME => Part<UserLoginData>(UserLoginData.USER_LOGIN).DisplayName;

    /// <summary>The design tables; none until all data has arrived.</summary>
    public ZORV_Metadata? MetaData => IsInitialized ? Part<ZORV_Metadata>(ZORV_Metadata.METADATA_KEY) : null;

    /// <summary>
    /// Between Init and the arrival of the data this and the properties like it return the
    /// registered object without its fetched content; wait for OnInitialized before relying on the
    /// values.
    /// </summary>
    public UserWalletData UserWallet => Part<UserWalletData>(UserWalletData.USER_WALLET);
    public ClampedInt Mutagen => UserWallet.Mutagen;
    public ClampedInt GlactoCoin => UserWallet.GlactoCoin;
    /// <summary>
    /// LearnedBy matches each entry's id with the upgrades offered to a unit and takes the effect
    /// at currentLevel; entries without a match are dropped there.
    /// </summary>
    public List<UserMutagenUpgrade> UserMutagenUpgrades =>
        Part<UserMutagenUpgradeData>(UserMutagenUpgradeData.USER_MUTAGEN_UPGRADES_KEY).userMutagenUpgrades;

    /// <summary>What mutagen has bought a type of unit: of each upgrade its present level.</summary>
    public List<MutagenEffect> LearnedBy(string unit) => MetaData?.GetMutagenUpgradesByName(unit) is not { } offered ? []
        : [.. UserMutagenUpgrades.Select(bought => offered.GetValueOrDefault(bought.id)?.effects.GetSafe(bought.currentLevel))
            .OfType<MutagenEffect>()];

    public UserLevelSaveData UserSavedLevel => Part<UserLevelSaveData>(UserLevelSaveData.USER_SAVE_LEVEL);
    public UserPlayerUnitLevels playerUnitLevels => Part<UserPlayerUnitLevels>(UserPlayerUnitLevels.PLAYERUNITLEVELS);
    public UserPromotionsData UserPromotions => Part<UserPromotionsData>(UserPromotionsData.USER_PROMOTION_KEY);
    public UserCatalogItems userCatalogItems => Part<UserCatalogItems>(UserCatalogItems.USER_CATALOG_ITEMS);
    public UserItemStoreData userItemStore => Part<UserItemStoreData>(UserItemStoreData.USER_ITEM_STORE);
    public UserSubscriptionsData userSubscriptions =>
        Part<UserSubscriptionsData>(UserSubscriptionsData.USER_SUBSCRIPTIONS);
    public UserInventoryData userInventory => Part<UserInventoryData>(UserInventoryData.USER_INVENTORY_DATA);
    public UserRodurazivadData userRodurazivadData =>
        Part<UserRodurazivadData>(UserRodurazivadData.USER_RODURAZIVAD_DATA);
    public UserActiveSubscriptions userActiveSubscriptions =>
        Part<UserActiveSubscriptions>(UserActiveSubscriptions.USER_ACTIVE_SUBSCRIPTIONS);
    public UserEquippedItems userEquippedItems => Part<UserEquippedItems>(UserEquippedItems.USER_EQUIPPED_ITEM);
    public UserScavengingData userScavengingData => Part<UserScavengingData>(UserScavengingData.USER_SCAVENGING_Data);
    public UserMailboxData userMailboxData => Part<UserMailboxData>(UserMailboxData.USER_MAILBOX_DATA);
    public UserChallengesData userChallengesData => Part<UserChallengesData>(UserChallengesData.USER_CHALLENGES_DATA);
    public UserTutorialsData userTutorialsData => Part<UserTutorialsData>(UserTutorialsData.USER_TUTORIALS_DATA);
    public UserWavesClearedData wavesClearedData => Part<UserWavesClearedData>(UserWavesClearedData.USER_WAVES_CLEARED);
    /// <summary>
    /// The same object as BuyLimit, not a second count; monthlyLimit likewise stands for
    /// MonthlyBuyLimit.
    /// </summary>
    public UserShopBuyLimit buyLimit => BuyLimit;
    public UserMonthlyShopBuyLimit monthlyLimit => MonthlyBuyLimit;

    /// <summary>
    /// Gets the player's data going, once; again when forced. Without a connection it begins with the next one.
    /// </summary>
    public void Initialize(bool forceUpdate = false)
    {
        // Stops a repeated call only once the data has arrived; before that, another call goes on
        // to register the parts again.
        if (IsInitialized && !forceUpdate)
            return;
        if (NetworkManager.Instance.IsConnected)
        {
            Init();
            return;
        }
        // Repeated calls while offline would otherwise subscribe Init several times to the same
        // events.
        StopWaiting();
        // Either event may come first. Init then withdraws from both, so the other one doesn't
        // start it a second time.
        NetworkManager.OnConnection.Add(Init);
        NetworkManager.OnConnectionRestored.Add(Init);
    }

    /// <summary>Registers the parts in the order in which they will be fetched.</summary>
    public void Init()
    {
        StopWaiting();
        Log.Info("Player State build begins...");
        // SignIn and LoginError fetch this part through Part, which throws while it is not
        // registered.
        gamestate.AddUserData(UserLoginData.USER_LOGIN, new UserLoginData());
        gamestate.AddUserData(ZORV_Metadata.METADATA_KEY, new ZORV_Metadata());
        gamestate.AddUserData(UserMutagenUpgradeData.USER_MUTAGEN_UPGRADES_KEY, new UserMutagenUpgradeData());
        gamestate.AddUserData(UserWalletData.USER_WALLET, new UserWalletData());
        gamestate.AddUserData(UserLevelSaveData.USER_SAVE_LEVEL, new UserLevelSaveData());
        gamestate.AddUserData(UserPlayerUnitLevels.PLAYERUNITLEVELS, new UserPlayerUnitLevels());
        gamestate.AddUserData(UserPromotionsData.USER_PROMOTION_KEY, new UserPromotionsData());
        gamestate.AddUserData(UserCatalogItems.USER_CATALOG_ITEMS, new UserCatalogItems());
        gamestate.AddUserData(UserItemStoreData.USER_ITEM_STORE, new UserItemStoreData());
        gamestate.AddUserData(UserSubscriptionsData.USER_SUBSCRIPTIONS, new UserSubscriptionsData());
        gamestate.AddUserData(UserInventoryData.USER_INVENTORY_DATA, new UserInventoryData());
        gamestate.AddUserData(UserRodurazivadData.USER_RODURAZIVAD_DATA, new UserRodurazivadData());
        gamestate.AddUserData(UserActiveSubscriptions.USER_ACTIVE_SUBSCRIPTIONS, new UserActiveSubscriptions());
        gamestate.AddUserData(UserEquippedItems.USER_EQUIPPED_ITEM, new UserEquippedItems());
        gamestate.AddUserData(UserScavengingData.USER_SCAVENGING_Data, new UserScavengingData());
        gamestate.AddUserData(UserMailboxData.USER_MAILBOX_DATA, new UserMailboxData());
        gamestate.AddUserData(UserChallengesData.USER_CHALLENGES_DATA, new UserChallengesData());
        gamestate.AddUserData(UserTutorialsData.USER_TUTORIALS_DATA, new UserTutorialsData());
        gamestate.AddUserData(UserWavesClearedData.USER_WAVES_CLEARED, new UserWavesClearedData());
        // From here on the registry gets the instances held in fields, so direct use of the field
        // and lookup by key reach the same object.
        gamestate.AddUserData(UserShopBuyLimit.USER_BUY_LIMIT, BuyLimit);
        gamestate.AddUserData(UserMonthlyShopBuyLimit.USER_BUY_LIMIT, MonthlyBuyLimit);
        gamestate.AddUserData(UserXPData.USER_XP_LEVEL, userXP);
        gamestate.AddUserData(SentMutugenData.USER_GIFTED_MUTUGEN_KEY, sentMutugen);
        gamestate.AddUserData(UserUnitUpgradesData.USER_UNITUPGRADE_DATA, upgradesData);
        gamestate.AddUserData(UserHuntingGroundsData.USER_HUNTINGGROUNDS_DATA, huntingGroundsData);
        // Must stay last: a listener may sign in at once, and a successful sign-in starts building
        // from the registered parts.
        OnPSInit.Raise();
    }

    /// <summary>The offers and the challenges are still those of a day that has ended.</summary>
    public bool IsDayOver => MetaData?.TimeResetDailyEvents is > 0 and var began
        && Backend.Moment >= began + TimeSpan.FromDays(1).TotalMilliseconds;

    /// <summary>Fetches the new day's offers and challenges.</summary>
    public void BeginDay(Action? onSuccess = null, Action<string>? onError = null) => gamestate.BeginDay(onSuccess, onError);

    /// <summary>
    /// Also called when nothing is subscribed, as in a first Initialize, so Remove has to accept a
    /// handler that is absent.
    /// </summary>
    void StopWaiting()
    {
        NetworkManager.OnConnection.Remove(Init);
        NetworkManager.OnConnectionRestored.Remove(Init);
    }

    /// <summary>
    /// Turns a missing part into an exception that names its key, so a read that comes too early
    /// fails here and not later as a null reference. Code that may run before Init asks the
    /// registry directly and handles null, as USER_ID and TryAgain do.
    /// </summary>
    T Part<T>(string key) where T : BaseData => gamestate.GetUserData<T>(key) ??
        throw new InvalidOperationException($"{key} is asked for before the player's data was initialised.");
}
