namespace ZORV_HORDE.Data;

/// <summary>The design tables, as far as the backend has them.</summary>
public sealed class Metadata
{
    public List<WavesData>? wavesData;
    public Dictionary<string, List<UnitStats>>? unitStats;
    public List<WaveXP>? waveXPs;
    public List<WaveMutagen>? waveMutagens;
    public Dictionary<string, EnemyArchtype>? enemyArchtypes;
    public GameplayData? gameplayData;
    public Dictionary<string, Dictionary<string, MutagenSlot>>? mutagenSlots;

    /// <summary>By unit name, then by upgrade id.</summary>
    public Dictionary<string, Dictionary<string, MutagenUpgrade>>? mutagenUpgrades;

    /// <summary>How much of each store a player may buy.</summary>
    public PlayerDailyBuyLimit? buyLimit;
    public List<Player_XP>? player_XPs;
    public List<PlayerTroopLevelData>? playerTroopLevelDatas;

    /// <summary>The mutagen in one gift to a friend.</summary>
    public long giftingMutugen;

    /// <summary>The latest reset of the daily challenges, in milliseconds since 1970 UTC.</summary>
    public long timeResetDaily;
    public long timeResetWeekly;
    public List<UnitUpgrades>? unitUpgrades;
    public List<HumanUnitData>? humanUnitData;
    public List<LevelData>? levelData;
}

/// <summary>Numbers that hold for the whole game, and the account levels that open the main menu's buildings.</summary>
public sealed class GameplayData
{
    /// <summary>The most units that a player may have in a battle.</summary>
    public int totalPlayerUnits;

    /// <summary>How many of a level's last waves repeat once all have come.</summary>
    public int LoopCount;

    /// <summary>The chance of an encounter wave, in percent; no wave asks for it.</summary>
    public int EncounterWaveProb;

    /// <summary>The account level from which each building is open; -1 for one that is still to come.</summary>
    public long unlockBattleAt;
    public long unlockHiveAt;
    public long unlockChallengesAt;
    public long unlockStoreAt;
    public long unlockHuntingGroundsAt;
}
