using Tarnwick.Saving;

namespace Game.Mutagen;

/// <summary>A place in the campaign's tree of upgrades, and what the player has put into it.</summary>
[GameSavePrefab]
public sealed class MutagenUpgradeSlot : Component
{
    /// <summary>The mutagen that was paid for it.</summary>
    [GameSave] public int TotalCost;

    /// <summary>From 0; -1 while it is free.</summary>
    [GameSave] public int level = -1;

    /// <summary>It is taken.</summary>
    [GameSave] public bool active;

    /// <summary>It was when the player last confirmed the tree.</summary>
    public bool activeTemp { get; set; }
}
