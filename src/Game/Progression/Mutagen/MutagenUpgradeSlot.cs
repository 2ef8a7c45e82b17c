using Tarnwick.Saving;

namespace Game.Mutagen;

/// <summary>A place in the campaign's tree of upgrades, and what the player has put into it.</summary>
[GameSavePrefab]
public sealed class MutagenUpgradeSlot : Component
{
    /// <summary>Links are followed no further, so that a circle in the data holds nobody for ever.</summary>
    public const int RecursionLimit = 15;

    /// <summary>The upgrade that the slot teaches.</summary>
    public MutagenUpgrade? upgrade;

    /// <summary>The slots that must be taken first.</summary>
    public List<MutagenUpgradeSlot?> prerequisites = [];

    /// <summary>The mutagen that was paid for the slot.</summary>
    [GameSave] public int TotalCost;

    /// <summary>The index of the level that was taken, from 0; -1 while the slot is free.</summary>
    [GameSave] public int level = -1;

    /// <summary>The slot is taken.</summary>
    [GameSave] public bool active;

    /// <summary>The slot was taken when the player last confirmed the tree.</summary>
    public bool activeTemp { get; set; }

    /// <summary>The price of the level that was taken last; 0 while the slot is free.</summary>
    public int cost => CostOf(CurrentLevel - 1);

    /// <summary>The price of the next level.</summary>
    public int peekCost => CostOf(CurrentLevel);

    /// <summary>The price of the lowest level, which is what taking the slot charges.</summary>
    public int Price => CostOf(0);

    /// <summary>The level that was taken last, from 1; 0 while the slot is free.</summary>
    public int CurrentLevel => IsHeld ? level + 1 : 0;

    public bool FullyUpgraded => IsHeld && CurrentLevel == Levels;
    public bool UpgradeAvailable => IsHeld && CurrentLevel < Levels;
    public bool CanAfford => Manager.OrNone()?.AvailableMutagen >= cost;
    public bool CanAffordToTake => Manager.OrNone()?.AvailableMutagen >= Price;

    public List<MutagenUpgradeSlot> Dependents => Manager.OrNone()?.slots.Living().FindAll(slot => slot.prerequisites.Contains(this)) ?? [];

    static MutagenManager? Manager => Singleton.GetSingletonOfType<MutagenManager>();

    bool IsHeld => active || activeTemp;
    int Levels => upgrade.OrNone()?.effects.Count ?? 0;

    public bool IsActive(int limit = RecursionLimit) => active && ArePrerequistitesMet(limit);
    public MutagenEffect? GetCurrentMutagenEffect() => upgrade.OrNone()?.GetMutagenEffectByLevel(level);

    public bool ArePrerequistitesMet(int limit = RecursionLimit)
    {
        foreach (var needed in prerequisites)
            if (limit < 0 || needed.Alive() && !needed.IsActive(limit - 1))
                return false;
        return true;
    }

    /// <summary>Takes the slot, or its next level. Whether the player can pay is for the caller to ask.</summary>
    public bool TryActivate()
    {
        if (!Manager.Alive() || !active && !ArePrerequistitesMet())
            return false;
        if (active && !UpgradeAvailable)
            return true;
        var deed = active ? "Upgrading" : "Activating";
        // A release has given back what was paid before.
        (level, TotalCost) = active ? (level + 1, TotalCost + peekCost) : (0, Price);
        active = true;
        Log.Info($"{deed} {active} {UpgradeAvailable} {TotalCost}");
        return true;
    }

    /// <summary>Gives the slot back. Level and cost stay, so that a revert can bring it back as it was.</summary>
    public bool TryDeactivate(bool withDependents, int limit = RecursionLimit)
    {
        active = false;
        if (withDependents && limit >= 0)
            Dependents.ForEach(slot => slot.TryDeactivate(withDependents, limit - 1));
        return active;
    }

    public void ResetData() => (active, activeTemp, TotalCost, level) = (false, false, 0, -1);

    int CostOf(int index) => upgrade.OrNone()?.GetMutagenEffectByLevel(index)?.cost ?? 0;
}
