namespace ZORV_HORDE.Data;

public sealed class UnitStats
{
    public string name = "";
    public int AA;
    public int AP;
    public int Armour;
    public int Dodge;
    public int Crit;
    public int Damage;
    public int Health;
}

/// <summary>A human of the wave mode.</summary>
public sealed class HumanUnitData
{
    /// <summary>The name that the levels' waves use.</summary>
    public string unitCode = "";

    /// <summary>The name of the unit's template.</summary>
    public string prefab = "";

    /// <summary>The unit's numbers, which take the place of its template's own.</summary>
    public Stat stat = new();

    public sealed class Stat
    {
        [GameSave] public int health;
        [GameSave] public int damage;
        [GameSave] public int armour;

        /// <summary>Action points in a turn.</summary>
        [GameSave] public int mp;

        /// <summary>Attacks in a turn.</summary>
        [GameSave] public int aa;

        /// <summary>The chance of a critical hit, in percent.</summary>
        [GameSave] public int crit;

        /// <summary>The chance that an attack misses the unit, in percent.</summary>
        [GameSave] public int dodge;

        /// <summary>The biomass that the unit's death is worth.</summary>
        [GameSave] public int biomass;

        /// <summary>The mutagen that the unit's death is worth.</summary>
        [GameSave] public int mutagen;

        /// <summary>The experience that the unit's death is worth.</summary>
        [GameSave] public int xp;
    }
}

/// <summary>The experience at which an account reaches a level; one row for each, level 1 first.</summary>
public sealed class Player_XP
{
    public long Account_Level;
    public long Accumulated_XP;
}

/// <summary>
/// What a level brings, both to the account and to a unit of that level; one row for each, level 1 first.
/// </summary>
public sealed class PlayerTroopLevelData
{
    public int Account_Level;

    /// <summary>The first row with a unit's flag set is the account level that unlocks it.</summary>
    public bool Matriarch;
    public bool Grunt;
    public bool Disruptor;
    public bool Goliath;
    public bool Striker;

    /// <summary>Its first entry says how far each unit can be raised at this account level.</summary>
    public List<TroopLevel> TroopLevel = [];

    /// <summary>The numbers of each unit at this level, by the unit's name.</summary>
    public Dictionary<string, Stat> UnitStats = [];
}

public sealed class TroopLevel
{
    public int Matriarch_Level;
    public int Grunt_Level;
    public int Disruptor_Level;
    public int Goliath_Level;
    public int Striker_Level;
}

/// <summary>One of the player's units at one level, and what reaching that level costs.</summary>
public sealed class Stat
{
    public int Mutagen_Cost;
    public int AP;
    public int HP;
    public int AttackDamage;
    public int AttackActions;
    public int Crit;
    public int Dodge;
    public int Armor;
    public int AttackRange;
}

/// <summary>The price of unlocking a unit in the hunting grounds.</summary>
public sealed class UnitUpgrades(string name, string currency, int cost, bool locked)
{
    public string Name = name;
    public string Currency = currency;
    public int Cost = cost;
    public bool locked = locked;
}
