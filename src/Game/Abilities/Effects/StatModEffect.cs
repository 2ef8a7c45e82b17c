namespace Game.Abilities.Effects;

/// <summary>Changes one number of its targets, for good or for some turns.</summary>
public sealed class StatModEffect : AbilityEffect
{
    public enum Stat
    {
        AP = 0,
        Armour = 1,
        AttackAction = 2,
        DamageBase = 3,
        Health = 5,
        VisionRange = 6,
        APMax = 7,
        AttackActionMax = 8,
        DamageMultiplier = 9,
        DamageBonus = 10,
        HealthMax = 11,
        SoundAtKill = 13,
        ChangeFaction = 14,
        ChangeSpawnLimit = 15,
        Biomass = 16,
        Dodge = 17,
        Crit = 18,
        ArmourMax = 23,
    }

    public enum AppMode { FixedAmount, Percentage, AddOld, Replace, CurrentAndMax, ChangeBiomass }

    /// <summary>Which attack is changed: the main one, or the one at <see cref="attackConfigIndex"/>.</summary>
    public enum AttackConfigType { None, AttackConfig }

    /// <summary>The old number comes back at the end.</summary>
    public bool revertable;
    public Stat stat;
    public AttackConfigType attackConfig;
    public int attackConfigIndex;
    public AppMode applicationMode;
    public float value;

    /// <summary>Only for units in a group attack.</summary>
    public bool requireGroupAttack;
}
