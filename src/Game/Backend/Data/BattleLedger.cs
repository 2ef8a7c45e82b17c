using Tarnwick.Saving;

namespace ZORV_HORDE.Data;

/// <summary>
/// What the account has had from each battle. A load takes back what was done in a battle, but not what it paid: so a deed
/// counts only when more has come together than ever before in that battle. The backend keeps this in the same step as what it
/// pays or counts, so that both are kept or neither.
/// </summary>
public sealed class BattleLedger
{
    public const string Key = "paidInBattles";

    /// <summary>The most of each deed that has come together, by the battle's id.</summary>
    public Dictionary<string, Dictionary<string, int>> counted = [];

    /// <summary>
    /// Adds to what was done in the open battle, and answers how much of it the account hasn't had yet. Outside a battle that
    /// is all.
    /// </summary>
    public int Claim(string deed, int amount = 1)
    {
        if (GameStateManager.Instance.OrNone() is not { } battle)
            return amount;
        var done = battle.deeds[deed] = battle.deeds.GetValueOrDefault(deed) + amount;
        var most = FindOrAdd(battle.battleId);
        var before = most.GetValueOrDefault(deed);
        most[deed] = Math.Max(before, done);
        return Math.Max(0, Math.Min(amount, done - before));
    }

    Dictionary<string, int> FindOrAdd(string battleId)
    {
        if (counted.TryGetValue(battleId, out var known))
            return known;
        // Nothing else can bring a battle back.
        var saved = SaveManager.GetSlotNames().ConvertAll(slot => SaveManager.GetSlotInfo(slot).battleId);
        foreach (var lost in counted.Keys.Except(saved).ToList())
            counted.Remove(lost);
        return counted[battleId] = [];
    }
}
