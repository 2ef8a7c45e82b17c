/*
 * Turns the text of single design tables into typed lists, dictionaries or one object. The classes
 * parse in a field initializer, so the work is done while the object is constructed, and a failure
 * leaves no half-filled response behind. ZORV_Metadata creates one for a table, takes its field
 * and lets it go.
 */
using ZORV_HORDE.Data;

// Each reads one design table from its text; what can't be read fails with the place.

public sealed class WavesDataResponse(string result)
{
    public List<WavesData> WavesDataList = Json.Read<List<WavesData>>(result);
}

public sealed class EnemyArchtypesResponse(string result)
{
    public Dictionary<string, EnemyArchtype> EnemyArchtypes = Json.Read<Dictionary<string, EnemyArchtype>>(result);
}

public sealed class GameplayDataResponse(string result)
{
    public GameplayData GameplayData = Json.Read<GameplayData>(result);
}

public sealed class MutagenSlotsResponse(string result)
{
    public Dictionary<string, Dictionary<string, MutagenSlot>> MutagenSlots =
        Json.Read<Dictionary<string, Dictionary<string, MutagenSlot>>>(result);
}

public sealed class MutagenUpgradeResponse(string result)
{
    /// <summary>
    /// The outer key must be the unit's name, because GetMutagenUpgradesByName looks it up by that.
    /// </summary>
    public Dictionary<string, Dictionary<string, MutagenUpgrade>> MutagenUpgrades =
        Json.Read<Dictionary<string, Dictionary<string, MutagenUpgrade>>>(result);
}

public sealed class UnitStatsResponse(string result)
{
    public Dictionary<string, List<UnitStats>> unitStats = Json.Read<Dictionary<string, List<UnitStats>>>(result);
}

public sealed class WaveMutagenResponse(string result)
{
    public List<WaveMutagen> mutagens = Json.Read<List<WaveMutagen>>(result);
}

public sealed class WaveXPResponse(string result)
{
    public List<WaveXP> XPs = Json.Read<List<WaveXP>>(result);
}

public sealed class PlayerXPResponse(string result)
{
    /// <summary>
    /// The order of the rows counts: the look-ups in ZORV_Metadata take level - 1 as the index and
    /// walk upwards through Accumulated_XP.
    /// </summary>
    public List<Player_XP> player_XPs = Json.Read<List<Player_XP>>(result);
}

public sealed class TroopDataUnlockResponse(string result)
{
    public List<PlayerTroopLevelData> playerTroopLevelDatas = Json.Read<List<PlayerTroopLevelData>>(result);
}
