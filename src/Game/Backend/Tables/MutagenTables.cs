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
    public string id = "";
    public string upgradeName = "";
    public List<string> prerequisites = [];
    public string unit = "";
    public AbilityType abilityType;
    public List<MutagenEffect> effects = [];
}

/// <summary>One level of a mutagen upgrade.</summary>
public sealed class MutagenEffect
{
    public int cost;

    /// <summary>The name of the ability that this level gives.</summary>
    public string abilities = "";
    public string description = "";

    /// <summary>The unit level from which it can be bought.</summary>
    public int availableAt;
}
