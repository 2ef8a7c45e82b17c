/*
 * Turns the text of a backend answer into a typed value in a field initializer, so the reading
 * happens during construction and a text that can't be read throws from the constructor. Json.Read
 * refuses an empty text and "null"; where Json.ReadOrNone is used, both give an empty record or
 * list instead, but malformed text still throws. The text is read once, and later changes to the
 * public fields don't go back into it.
 */
using ZORV_HORDE.Data;
using ZORV_HORDE.Data.ShopDataModels;

// Each reads one kind of answer from its text; what can't be read fails with the place.

public sealed class UserMutagenUpgradeResponse(string result)
{
    public List<UserMutagenUpgrade> MutagenUpgradesUser = Json.Read<List<UserMutagenUpgrade>>(result);
}

public sealed class UserSaveDataResponse(string result)
{
    public UserSaveData UserSaveData = Json.ReadOrNone<UserSaveData>(result) ?? new();
}

public sealed class UserInventoryResponse(string result)
{
    public UserInventory inventory = Json.Read<UserInventory>(result);
}

public sealed class UserEquippedItemsResponse(string result)
{
    /// <summary>
    /// Json ignores case for member names, not for dictionary keys: "Hat" and "hat" would stay two
    /// entries.
    /// </summary>
    public Dictionary<string, string> items = Json.Read<Dictionary<string, string>>(result);
}

public sealed class UserScavengingResponse(string result)
{
    public Dictionary<string, long> resultData = Json.Read<Dictionary<string, long>>(result);
}

public sealed class UserChallengesResponse(string result)
{
    public UserChallenges challenges = Json.Read<UserChallenges>(result);
}

public sealed class UserTutorialsResponse(string result)
{
    public UserTutorials tutorials = Json.Read<UserTutorials>(result);
}

/// <summary>A player who has cleared no wave may have no record of it.</summary>
public sealed class UserWaveResponse(string result)
{
    public WavesCleared wavesCleared = Json.ReadOrNone<WavesCleared>(result) ?? new();
}

/// <summary>The answer is a bare number.</summary>
public sealed class UserXPResponse(string result)
{
    /// <summary>
    /// Only whole numbers pass: "1200" gives 1200, while an empty text or "12.5" throws a
    /// FormatException, not a JsonException.
    /// </summary>
    public UserXP userXP = new() { playerXP = long.Parse(result) };
}

public sealed class SentMutugenDataResponse(string result)
{
    public List<GiftedMutugen> giftedMutugens = Json.Read<List<GiftedMutugen>>(result);
}

public sealed class PlayerUnitUpgradeResponse(string result)
{
    public List<UserUnitUpgradeData> userUnitUpgrade = Json.ReadOrNone<List<UserUnitUpgradeData>>(result) ?? [];
}

public sealed class PlayerHuntingGroundsResponse(string result)
{
    public List<UserHuntingGrounds> userHuntingGrounds = Json.ReadOrNone<List<UserHuntingGrounds>>(result) ?? [];
}
