using Game.Abilities;

namespace ZORV_HORDE.Data;

public sealed class MutagenSlot
{
    public string upgradeSlot = "";
    public List<string> preRequisiteSlots = [];
}

/// <summary>Something that a unit can learn for mutagen, in one or more levels.</summary>
public sealed class MutagenUpgrade
{
    /// <summary>The same as its key in the table; profiles remember it by this.</summary>
    public string id = "";

    /// <summary>What the player reads.</summary>
    public string upgradeName = "";

    /// <summary>The ids of the unit's upgrades that come before it.</summary>
    public List<string> prerequisites = [];

    /// <summary>The unit under whose name it stands.</summary>
    public string unit = "";

    /// <summary>Whether it works by itself, on command or when something happens.</summary>
    public AbilityType abilityType;

    /// <summary>What each of its levels costs and gives, the first one first.</summary>
    public List<MutagenEffect> effects = [];
}

/// <summary>One level of a mutagen upgrade.</summary>
public sealed class MutagenEffect
{
    /// <summary>The price of the level, in mutagen.</summary>
    public int cost;

    /// <summary>The name of the ability that this level gives.</summary>
    public string abilities = "";

    /// <summary>What the player reads.</summary>
    public string description = "";

    /// <summary>The unit level from which it can be bought.</summary>
    public int availableAt;
}
