using Tarnwick.Saving;
using ZORV_HORDE.Data.ShopDataModels;

namespace ZORV_HORDE.Data;

/// <summary>The mutagen upgrades that the player has bought.</summary>
public sealed class UserMutagenUpgradeData() : RecordData<List<UserMutagenUpgrade>>(Entry(USER_MUTAGEN_UPGRADES_KEY),
    static text => new UserMutagenUpgradeResponse(text).MutagenUpgradesUser,
    new("User Mutagen Upgrade Load", Answer: "Mutagen Upgrade Slots Data "))
{
    public const string USER_MUTAGEN_UPGRADES_KEY = "UserMutagenUpgrade";

    public List<UserMutagenUpgrade> userMutagenUpgrades => Record;
}

/// <summary>The level of each unit that the player has; a unit that is missing is locked.</summary>
public sealed class UserPlayerUnitLevels() : RecordData<Dictionary<string, int>>(
    static (service, onSuccess, onFailed) => service.GetPlayerUnitLevels(onSuccess, onFailed),
    Json.Read<Dictionary<string, int>>)
{
    public const string PLAYERUNITLEVELS = "UnitLevels";

    public Dictionary<string, int> unitLevels => Record;

    protected override void Apply(string? payload, Action? onSuccess) => Take(payload, onSuccess, atOnce: true).Forget();
}

/// <summary>All items that the player owns.</summary>
public sealed class UserInventoryData() : RecordData<UserInventory>(
    static (service, onSuccess, onFailed) => service.GetUserInventory(onSuccess, onFailed),
    static text => new UserInventoryResponse(text).inventory, new("Getting Data from User Inventory", Answer: ""))
{
    public const string USER_INVENTORY_DATA = "UserInventory";

    public UserInventory data => Record;
}

/// <summary>The items that the player has put on.</summary>
public sealed class UserEquippedItems() : RecordData<Dictionary<string, string>>(
    static (service, onSuccess, onFailed) => service.GetEquippedItems(onSuccess, onFailed),
    static text => new UserEquippedItemsResponse(text).items, new(Answer: ""))
{
    public const string USER_EQUIPPED_ITEM = "UserEquippedItems";

    /// <summary>The item id in each slot, by the slot's name.</summary>
    public Dictionary<string, string> items => Record;
    public EquippedItems equippedItems { get; private set; } = new();

    protected override void Store(Dictionary<string, string> record)
    {
        base.Store(record);
        equippedItems = new()
        {
            equippedAccessory = In(nameof(EquippedItems.equippedAccessory)),
            equippedBooster = In(nameof(EquippedItems.equippedBooster)),
            equippedMatriarchSkin = In(nameof(EquippedItems.equippedMatriarchSkin)),
            equippedGoliathSkin = In(nameof(EquippedItems.equippedGoliathSkin)),
            equippedStalkerSkin = In(nameof(EquippedItems.equippedStalkerSkin)),
            equippedGruntSkin = In(nameof(EquippedItems.equippedGruntSkin)),
            equippedDisruptorSkin = In(nameof(EquippedItems.equippedDisruptorSkin)),
            equippedSkin = In(nameof(EquippedItems.equippedSkin)),
        };
        Log.Info("EQUIPPED SKIN " + equippedItems.equippedSkin);

        string In(string slot) => record.GetValueOrDefault(slot, "");
    }
}

/// <summary>The state of the hunt; "timeDifference" is when it began, in milliseconds since 1970 UTC.</summary>
public sealed class UserScavengingData() : RecordData<Dictionary<string, long>>(
    static (service, onSuccess, onFailed) => service.UpdateMutagenGathered(onSuccess, onFailed),
    static text => new UserScavengingResponse(text).resultData, new(Answer: ""))
{
    public const string USER_SCAVENGING_Data = "UserScavengingData";

    public Dictionary<string, long> scavengingData => Record;
}

/// <summary>The player's challenges, with how far each has come.</summary>
public sealed class UserChallengesData() : RecordData<UserChallenges>(
    static (service, onSuccess, onFailed) => service.GetChallenges(onSuccess, onFailed),
    static text => new UserChallengesResponse(text).challenges, new("Getting Data from User Promotion"))
{
    public const string USER_CHALLENGES_DATA = "UserChallenges";

    public UserChallenges challenges => Record;

    protected override bool DropsWaitingCaller => true;
}

/// <summary>The tutorials that the player has seen.</summary>
public sealed class UserTutorialsData() : RecordData<UserTutorials>(
    static (service, onSuccess, onFailed) => service.GetUserTutorials(onSuccess, onFailed),
    static text => new UserTutorialsResponse(text).tutorials, new(Answer: "TUTORIAL DATA: "))
{
    public const string USER_TUTORIALS_DATA = "UserTutorials";

    public UserTutorials userTutorials => Record;

    protected override bool AnswersEarly => true;
}

/// <summary>How far the player has come in the wave mode.</summary>
public sealed class UserWavesClearedData() : RecordData<WavesCleared>(
    static (service, onSuccess, onFailed) => service.GetUserWaves(onSuccess, onFailed),
    static text => new UserWaveResponse(text).wavesCleared, new(Answer: "WAVES DATA: "))
{
    public const string USER_WAVES_CLEARED = "UserWavesCleared";

    public WavesCleared userWavesCleared => Record;

    protected override bool AnswersEarly => true;
}

/// <summary>The experience of the player's account.</summary>
public sealed class UserXPData() : RecordData<UserXP>(
    static (service, onSuccess, onFailed) => service.GetPlayerXP(onSuccess, onFailed),
    static text => new UserXPResponse(text).userXP,
    new("Syncing XP Data to server and Client", "Current User XP : ", "Player XP Failed: "))
{
    public const string USER_XP_LEVEL = "UserXPLevel";

    public UserXP userXP => Record;

    /// <summary>The account's level; 0 while there is no table of levels.</summary>
    public long PlayerAccountLevel =>
        PlayerState.Instance.MetaData?.GetPlayerXPMetaDataFromXP(userXP.playerXP)?.Account_Level ?? 0;
}

/// <summary>The player's latest gift to each friend.</summary>
public sealed class SentMutugenData() : RecordData<List<GiftedMutugen>>(
    static (service, onSuccess, onFailed) => service.GetPlayersGiftsData(onSuccess, onFailed),
    static text => new SentMutugenDataResponse(text).giftedMutugens,
    new("Syncing Sent Mutugen Data to server and Client", Failure: "Sent Mutugen Data Failed: "))
{
    public const string USER_GIFTED_MUTUGEN_KEY = "GiftedMutugen";

    public List<GiftedMutugen> giftedMutugen => Record;
}

/// <summary>Which units may turn into which.</summary>
public sealed class UserUnitUpgradesData() : RecordData<List<UserUnitUpgradeData>>(Entry(USER_UNITUPGRADE_DATA),
    static text => new PlayerUnitUpgradeResponse(text).userUnitUpgrade, new(Answer: "Unit Upgrades "))
{
    public const string USER_UNITUPGRADE_DATA = "UserUnitUpgrades";

    public List<UserUnitUpgradeData> userUpgradeData => Record;

    protected override bool AnswersEarly => true;
}

/// <summary>The units that may join the hunt.</summary>
public sealed class UserHuntingGroundsData() : RecordData<List<UserHuntingGrounds>>(Entry(USER_HUNTINGGROUNDS_DATA),
    static text => new PlayerHuntingGroundsResponse(text).userHuntingGrounds, new(Answer: "Unit Upgrades "))
{
    public const string USER_HUNTINGGROUNDS_DATA = "UserHuntingGroundsUnits";

    public List<UserHuntingGrounds> userHuntingunits => Record;

    protected override bool AnswersEarly => true;
}

/// <summary>The name of the player's wave-mode save, empty when there is none on this device.</summary>
public sealed class UserLevelSaveData() : RecordData<UserSaveData>(Entry(USER_SAVE_LEVEL),
    static text => new UserSaveDataResponse(text).UserSaveData, new("User Save Level Load", Answer: "Level Save Data "))
{
    public const string USER_SAVE_LEVEL = "UserSavedLevel";

    public string SaveFileName
    {
        get => SaveManager.DoesSlotExist(Record.saveFileName) ? Record.saveFileName : "";
        set => Record.saveFileName = value;
    }

    protected override void Store(UserSaveData record)
    {
        SaveFileName = record.saveFileName;
        // The program may have died between the end of a battle and that of its save.
        if (SaveFileName == "")
            SaveManager.DeleteSlot(SaveManager.HordeSlotOf(PlayerState.Instance.USER_ID));
    }
}
