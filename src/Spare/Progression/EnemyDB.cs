using ZORV_HORDE.Data;

namespace ZORV_HORDE.Utils;

/// <summary>Names the templates of guards by kind and tier, and deals out bosses and named ones without repeating any.</summary>
public sealed class EnemyDB : Component
{
    static readonly System.Collections.Immutable.ImmutableArray<string> kinds =
        ["LowGuard", "HighGuard", "ArmouredGuard", "StrikerGuard", "ControllerGuard"];

    /// <summary>The folder in which the templates lie.</summary>
    public string RESOURCES_PREFIX = "EnemyUnits";

    /// <summary>For each of the five kinds of guard, how the names of its templates begin; the tier follows.</summary>
    public List<string> database = [];

    /// <summary>The names of the templates in "_Boss".</summary>
    public List<string> bossList = [];

    /// <summary>The names of the templates in "_Encounters", for the named humans.</summary>
    public List<string> encountersList = [];

    ShuffledIndex? bossShuffledIndex, encountersShuffledIndex;

    public Entity? GetEnemyTierData(int dataId, TierType tierType) => database.Count > 0 && DetermineTier(tierType) is > 0 and var tier
        ? Load($"{kinds[dataId]}/{database[dataId]}{tier}")
        : null;

    public Entity? GetBoss() => Deal("_Boss", bossList, ref bossShuffledIndex);
    public Entity? GetEncounters() => Deal("_Encounters", encountersList, ref encountersShuffledIndex);

    /// <summary>Draws one of the tiers that are allowed, from 1 to 5; -1 when none is.</summary>
    public static int DetermineTier(TierType allowed)
    {
        bool[] flags = [allowed.T1, allowed.T2, allowed.T3, allowed.T4, allowed.T5];
        var tiers = Enumerable.Range(1, flags.Length).Where(tier => flags[tier - 1]).ToList();
        return tiers switch
        {
            [] => -1,
            [var only] => only,
            _ => tiers[Math.Min(Chance.Below(100) / (100 / tiers.Count), tiers.Count - 1)],
        };
    }

    Entity? Deal(string folder, List<string> names, ref ShuffledIndex? order) =>
        names.Count > 0 ? Load($"{folder}/{names[(order ??= new(names.Count)).GetNext()]}") : null;

    Entity? Load(string name) => Templates.Get($"{RESOURCES_PREFIX}/{name}").OrNone()?.Get<Entity>();
}

/// <summary>The numbers below a count, pass after pass. No pass begins with the one that ended the pass before.</summary>
public sealed class ShuffledIndex
{
    readonly List<int> shuffledIndex;
    int currentIdx;

    public ShuffledIndex(int count)
    {
        shuffledIndex = [.. Enumerable.Range(0, count)];
        shuffledIndex.Shuffle();
    }

    public int GetNext()
    {
        if (currentIdx == shuffledIndex.Count)
            Shuffle();
        return shuffledIndex[currentIdx++];
    }

    public void Shuffle()
    {
        currentIdx = 0;
        if (shuffledIndex.Count <= 2)
            return;
        var last = shuffledIndex[^1];
        shuffledIndex.Shuffle();
        if (shuffledIndex[0] == last)
            shuffledIndex.Swap(0, 1);
    }
}
