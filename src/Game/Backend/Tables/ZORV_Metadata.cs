/*
 * Keeps the parsed design tables in one Metadata object and answers look-ups in it. Pairs of key
 * and text come in through Apply, the two InitializeMetadata methods or the second constructor,
 * and all of these end in the private Take. That fills a fresh Metadata by way of the list of
 * tables and then puts it in the place of the old one, so readers don't meet a half-filled set.
 * Whoever holds on to a table across a reload goes on seeing the old one.
 */
namespace ZORV_HORDE.Data;

/// <summary>The design tables that the backend keeps for all players, and look-ups in them.</summary>
public sealed class ZORV_Metadata() : SyncedData<Dictionary<string, string>>(
    static (service, onSuccess, onFailed) => service.GetMetaData(onSuccess, onFailed), new("MetaData Load"))
{
    public const string METADATA_KEY = "Metadata";
    /// <summary>
    /// These values have to match the keys of the payload letter for letter, odd spellings such as
    /// "GiftingMutgen" included. Some differ from the constant's name: PLAYER_XP stands for
    /// "XPMetadata". A key that isn't found is passed over without a log line and without counting
    /// as a failure.
    /// </summary>
    public const string WAVES_DATA_KEY = "WavesData";
    public const string ENEMY_ARCHTYPE_KEY = "EnemyArchtypes";
    public const string GAMEPLAY_DATA_KEY = "GameplayData";
    public const string MUTAGEN_SLOTS_KEY = "MutagenSlots";
    public const string MUTAGEN_UPGRADES_KEY = "MutagenUpgrades";
    public const string BUY_LIMIT_KEY = "BuyLimit";
    public const string PLAYERUNIT_STATS_KEY = "UnitStats";
    public const string WAVE_XP = "WaveXP";
    public const string WAVE_MUTAGEN = "WaveMutagen";
    public const string PLAYER_XP = "XPMetadata";
    public const string PLAYER_TROOP_UNLOCKING_KEY = "PlayerTroopLevelData";
    public const string GIFTING_MUTUGEN_KEY = "GiftingMutgen";
    public const string TIME_RESET_DAILY = "TimeResetDailyEvents";
    public const string TIME_RESET_WEEKLY = "TimeResetWeeklyEvents";
    public const string UNIT_UPGRADES_KEY = "PlayerUnitUpgrades";
    public const string HUMAN_UNIT_DATA = "HumanUnitData";
    public const string LEVEL_DATA = "LevelData";

    /// <summary>What is read from each key, in this order, and what the log says of it.</summary>
    static readonly (string Key, string? Line, Action<Metadata, string> Read)[] tables =
    [
        (WAVES_DATA_KEY, "Waves Data", (all, text) => all.wavesData = new WavesDataResponse(text).WavesDataList),
        (ENEMY_ARCHTYPE_KEY, "Enemy Data",
            (all, text) => all.enemyArchtypes = new EnemyArchtypesResponse(text).EnemyArchtypes),
        (GAMEPLAY_DATA_KEY, "Gameplay Data", (all, text) => all.gameplayData = new GameplayDataResponse(text).GameplayData),
        (MUTAGEN_SLOTS_KEY, "Mutagen Slots Data",
            (all, text) => all.mutagenSlots = new MutagenSlotsResponse(text).MutagenSlots),
        (MUTAGEN_UPGRADES_KEY, "Mutagen Upgrade Data{0}",
            (all, text) => all.mutagenUpgrades = new MutagenUpgradeResponse(text).MutagenUpgrades),
        (BUY_LIMIT_KEY, "BUY LIMIT VALUE {0}", (all, text) => all.buyLimit = new PlayerBuyLimitResponse(text).userBuyLimit),
        (PLAYERUNIT_STATS_KEY, "Unit stats data{0}", (all, text) => all.unitStats = new UnitStatsResponse(text).unitStats),
        (WAVE_XP, "Wave Meta Data :{0}", (all, text) => all.waveXPs = new WaveXPResponse(text).XPs),
        (WAVE_MUTAGEN, "Wave Meta Data :{0}", (all, text) => all.waveMutagens = new WaveMutagenResponse(text).mutagens),
        (PLAYER_XP, "Player XP Data :{0}", (all, text) => all.player_XPs = new PlayerXPResponse(text).player_XPs),
        (PLAYER_TROOP_UNLOCKING_KEY, "PLAYER TROOP Data :{0}",
            (all, text) => all.playerTroopLevelDatas = new TroopDataUnlockResponse(text).playerTroopLevelDatas),
        (GIFTING_MUTUGEN_KEY, "GIFTING MUTUGEN Value :{0}", (all, text) => all.giftingMutugen = Json.Read<long>(text)),
        (TIME_RESET_DAILY, null, (all, text) => all.timeResetDaily = Json.Read<long>(text)),
        (TIME_RESET_WEEKLY, null, (all, text) => all.timeResetWeekly = Json.Read<long>(text)),
        (UNIT_UPGRADES_KEY, "UNIT UPGRADES {0}", (all, text) => all.unitUpgrades = Json.Read<List<UnitUpgrades>>(text)),
        (HUMAN_UNIT_DATA, "HUMAN UNIT DATA {0}", (all, text) => all.humanUnitData = Json.Read<List<HumanUnitData>>(text)),
        (LEVEL_DATA, "LEVEL DATA {0}", (all, text) => all.levelData = Json.Read<List<LevelData>>(text)),
    ];

    /// <summary>
    /// Goes through the first constructor, so that the base still gets its loader, and then reads
    /// the given tables at once. There is no callback here: a table that can't be read shows only
    /// in the log and as a missing value.
    /// </summary>
    public ZORV_Metadata(Dictionary<string, string> titleData) : this() => InitializeMetadata(titleData);

    /// <summary>
    /// Starts as an empty object and not as null, so the properties below can be asked before the
    /// first load.
    /// </summary>
    public Metadata Metadata { get; private set; } = new();

    /// <summary>
    /// Null until a load has brought the table, and null again after a payload without its key,
    /// since each load begins with a new Metadata and carries nothing over. The other tables below
    /// behave alike.
    /// </summary>
    public List<WavesData>? WavesData => Metadata.wavesData;
    public Dictionary<string, EnemyArchtype>? EnemyArchtypes => Metadata.enemyArchtypes;
    public GameplayData? GameplayData => Metadata.gameplayData;
    public PlayerDailyBuyLimit? PlayerBuyLimit => Metadata.buyLimit;
    public Dictionary<string, List<UnitStats>>? UnitStatsData => Metadata.unitStats;
    public List<WaveXP>? WavesXP => Metadata.waveXPs;
    public List<WaveMutagen>? WaveMutagen => Metadata.waveMutagens;
    public List<Player_XP>? Player_XPs => Metadata.player_XPs;
    public List<PlayerTroopLevelData>? playerTroopLevelDatas => Metadata.playerTroopLevelDatas;
    /// <summary>
    /// A long can't be null, so 0 also means that the value hasn't been loaded or wasn't in the
    /// payload; the two reset times below share this.
    /// </summary>
    public long giftingMutugen => Metadata.giftingMutugen;
    public long TimeResetDailyEvents => Metadata.timeResetDaily;
    public long TimeResetWeeklyEvents => Metadata.timeResetWeekly;
    public List<UnitUpgrades>? unitUpgrades => Metadata.unitUpgrades;
    public List<HumanUnitData>? HumanUnitData => Metadata.humanUnitData;
    public List<LevelData>? LevelData => Metadata.levelData;

    /// <summary>Takes over the tables there and then.</summary>
    public void InitializeMetadata(Dictionary<string, string> titleData, Action? onSuccess = null) =>
        Take(titleData, onSuccess, atOnce: true).Forget();

    /// <summary>
    /// Hands the task to the caller to await, where InitializeMetadata lets go of it.
    /// </summary>
    public Task InitializeMetadataAsync(Dictionary<string, string> titleData, Action? onSuccess = null) =>
        Take(titleData, onSuccess, atOnce: false);

    /// <summary>
    /// Nothing can be awaited through this signature, so onSuccess is the one sign of the end, and
    /// it stays silent when a table couldn't be read.
    /// </summary>
    protected override void Apply(Dictionary<string, string> payload, Action? onSuccess) =>
        InitializeMetadataAsync(payload, onSuccess).Forget();

    Task Take(Dictionary<string, string> titleData, Action? onSuccess, bool atOnce)
    {
        Log.Info("Initializing Metadata");
        // The steps below share these two: the first fills them, the second makes the new object
        // the current one, the third looks at isWhole to decide whether onSuccess may run.
        var (all, isWhole) = (new Metadata(), false);
        return Take(() => isWhole = Read(titleData, all), () => Metadata = all,
            () => (isWhole ? onSuccess : null)?.Invoke(), atOnce, isSync: !atOnce);
    }

    /// <summary>A table that can't be read is none, and takes no other with it.</summary>
    static bool Read(Dictionary<string, string> titleData, Metadata all)
    {
        // Only a table that throws makes this false. A missing key doesn't, so even an empty
        // payload counts as whole.
        var isWhole = true;
        foreach (var (key, line, read) in tables)
            if (titleData.TryGetValue(key, out var text))
                try
                {
                    // Logged before reading, so that the text of a broken table stands above its
                    // error. The text goes in as an argument, so braces in its JSON aren't taken
                    // for placeholders, and a line without {0} simply leaves it out. The reset
                    // times have no line and are read silently.
                    if (line != null)
                        Log.Info(string.Format(null, line, text));
                    read(all, text);
                }
                catch (Exception exception)
                {
                    // The assignment in a table's reader comes after its parsing, so the field of
                    // a failed table keeps its null or 0 while the loop goes on with the next key.
                    Log.Error($"The table {key} can't be read: {exception.Message}");
                    isWhole = false;
                }
        return isWhole;
    }

    /// <summary>The upgrades of a unit by their ids; none for a unit that has none.</summary>
    public Dictionary<string, MutagenUpgrade>? GetMutagenUpgradesByName(string unit) =>
        Metadata.mutagenUpgrades?.GetValueOrDefault(unit);

    public Dictionary<string, MutagenUpgrade>? GetMutagenUpgradesByEntity(Entity entity) =>
        GetMutagenUpgradesByName(entity.Name);

    /// <summary>The row of an account level; the first or the last one for a level outside the table.</summary>
    public Player_XP? GetPlayerXPMetaDataFromLevel(long level) =>
        Levels() is { Count: > 0 } rows ? rows[(int)Math.Clamp(level - 1, 0, rows.Count - 1)] : null;

    /// <summary>The row that an amount of experience has reached, and the first one at the least.</summary>
    public Player_XP? GetPlayerXPMetaDataFromXP(long xp)
    {
        // A missing or empty table gives null; past this point there is a first row to fall back
        // on.
        if (Levels() is not { Count: > 0 } rows)
            return null;
        var reached = 0;
        // Stops at the first row that is out of reach, so the experience must rise from row to
        // row. With rows at 0, 100 and 250, 99 stays in the first row, 100 already gives the
        // second, and 900 ends at the last.
        while (reached + 1 < rows.Count && rows[reached + 1].Accumulated_XP <= xp)
            reached++;
        return rows[reached];
    }

    /// <summary>
    /// Both look-ups by level and by experience come through here, so that a missing table is
    /// logged whichever is asked.
    /// </summary>
    List<Player_XP>? Levels()
    {
        if (Player_XPs == null)
            Log.Error("Error, list of Player_XPs from metadata is empty.");
        return Player_XPs;
    }
}
