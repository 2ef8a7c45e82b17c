using Tarnwick.Saving;

namespace ZORV_HORDE.Data;

/// <summary>
/// What the battles that can still be loaded have paid for: a load brings the dead back, and they pay only once. Every
/// payment carries this to the backend, so that both are kept or neither.
/// </summary>
public sealed class BattleLedger
{
    public const string Key = "paidInBattles";

    public sealed class Battle
    {
        public string id = "";

        /// <summary>The slots that hold saves of this battle.</summary>
        public List<string> slots = [];

        /// <summary>What this battle has paid for since the oldest of its saves.</summary>
        public List<string> deeds = [];
    }

    public List<Battle> battles = [];

    static string Now => GameStateManager.Instance.OrNone()?.battleId ?? "";

    public bool HasPaid(string deed) => battles.Exists(battle => battle.id == Now && battle.deeds.Contains(deed));

    /// <summary>
    /// Whether the open battle has paid for this unit. What no load can bring back has no name in saves, and always pays.
    /// </summary>
    public bool HasPaid(Entity unit) => HasPaid(HashConversion.Object2Hash(unit));

    public bool Claim(Entity unit) => HashConversion.Object2Hash(unit) is not { Length: > 0 } name || Claim(name);

    /// <summary>Answers whether the open battle still owes it, which is so only once.</summary>
    public bool Claim(string deed)
    {
        if (HasPaid(deed))
            return false;
        FindOrAddOpen().deeds.Add(deed);
        return true;
    }

    /// <summary>
    /// Notes that the open battle is saved in a slot. A battle from before they had ids can't be told from others like it, and
    /// isn't noted.
    /// </summary>
    /// <returns>To be called when the save is on the disk.</returns>
    public Action BeginSave(string slot)
    {
        if (Now == "")
            return () => { };
        var saved = FindOrAddOpen();
        var before = saved.deeds.ToList();
        saved.slots.Remove(slot);
        saved.slots.Add(slot);
        return () =>
        {
            Forget(slot, except: saved);
            // Whoever died before the only save stays dead.
            if (saved.slots.Count == 1)
                saved.deeds.RemoveAll(before.Contains);
        };
    }

    /// <summary>Forgets a save that is gone, and the battles that no other save can bring back.</summary>
    public void Forget(string slot, Battle? except = null)
    {
        foreach (var battle in battles)
            if (battle != except)
                battle.slots.Remove(slot);
        RemoveLost();
    }

    Battle FindOrAddOpen()
    {
        if (battles.Find(battle => battle.id == Now) is { } known)
            return known;
        RemoveLost();
        battles.Add(new() { id = Now });
        return battles[^1];
    }

    void RemoveLost() => battles.RemoveAll(battle => battle.slots.Count == 0 && battle.id != Now);
}
