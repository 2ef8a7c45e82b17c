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

    /// <summary>The deed that counts the mutagen of a battle.</summary>
    public const string Mutagen = "Mutagen";

    /// <summary>Stands before the name of an item whose use is noted.</summary>
    public const string Used = "Used ";

    /// <summary>The most of each deed that has come together, by the battle's id.</summary>
    public Dictionary<string, Dictionary<string, int>> counted = [];

    /// <summary>Counted, but refused by the backend: it is paid with what comes next.</summary>
    public int refusedMutagen;

    /// <summary>Likewise, by their ids.</summary>
    public List<string> refusedItems = [];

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

    /// <summary>Answers, once, the items that were used up in the open battle since the save from which it goes on.</summary>
    public List<string> TakeBackItems()
    {
        var lost = new List<string>();
        if (GameStateManager.Instance.OrNone() is not { } battle || !counted.TryGetValue(battle.battleId, out var most))
            return lost;
        foreach (var (deed, times) in most.Where(deed => deed.Key.StartsWith(Used, StringComparison.Ordinal)).ToList())
        {
            var done = battle.deeds.GetValueOrDefault(deed);
            lost.AddRange(Enumerable.Repeat(deed[Used.Length..], Math.Max(0, times - done)));
            most[deed] = done;
        }
        return lost;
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
