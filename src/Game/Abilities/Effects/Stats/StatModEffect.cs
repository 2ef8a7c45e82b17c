namespace Game.Abilities.Effects;

/// <summary>Changes one number of the units in its area, for good or for some turns.</summary>
public sealed class StatModEffect : AbilityEffect
{
    // Saves keep these numbers.
    public enum Stat
    {
        AP = 0,
        APMax = 7,
        Armour = 1,
        ArmourMax = 23,
        AttackAction = 2,
        AttackActionMax = 8,
        DamageBase = 3,
        DamageMultiplier = 9,
        DamageBonus = 10,
        Health = 5,
        HealthMax = 11,
        VisionRange = 6,

        /// <summary>From 1 to 100 the main attack is silent.</summary>
        SoundAtKill = 13,
        ChangeFaction = 14,
        ChangeSpawnLimit = 15,

        /// <summary>The factor on what it eats.</summary>
        Biomass = 16,
        Dodge = 17,
        Crit = 18,
    }

    public enum AppMode
    {
        FixedAmount,
        Percentage,

        /// <summary>The most that it can have grows by what it has, and is filled.</summary>
        AddOld,
        Replace,
        CurrentAndMax,

        /// <summary>
        /// Eating a pile. None of the unit's numbers changes: it eats the ability's user, and the player gets the worth of that.
        /// It begins with the pile's own ability, content/abilities/swarm/PileFeed, when an alien steps on it. Only
        /// <see cref="GlobalEventsManager.OnConsumeBiomassEvent"/> tells of it, to the screen's counter and the challenges. The
        /// events of a unit that is eaten alive come from <see cref="ConsumeEffect"/>.
        /// </summary>
        ChangeBiomass,
    }

    public enum AttackConfigType { None, AttackConfig }

    /// <summary>The change is taken back when it ends; off makes it last for good.</summary>
    public bool revertable = true;

    /// <summary>The number that changes.</summary>
    public Stat stat;

    /// <summary>The attack whose base damage changes, when that is the number: the main one, or the one at the index.</summary>
    public AttackConfigType attackConfig;

    /// <summary>Which of the unit's attacks is changed, from 0, when it isn't the main one.</summary>
    public int attackConfigIndex;

    /// <summary>What is done with the value.</summary>
    public AppMode applicationMode;

    /// <summary>An amount, a percentage or the new number.</summary>
    public float value;

    /// <summary>Each unit gets it only once while it is in group mode.</summary>
    public bool requireGroupAttack;

    /// <summary>For texts that say "3 less".</summary>
    public float NegativeValue => -value;

    public override string PlainEnglish =>
        $"{DefaultDelayText}, the ability modifies the {stat.ToString().ToUpperInvariant()} of {AreaText} by {value}"
        + $"{(applicationMode == AppMode.Percentage ? "%" : "")}{HowLong}.{ChangeText(this, revertable)}";

    string HowLong =>
        duration < 0 || !revertable ? " , forever"
        : duration <= 1 ? ", until the next turn tick"
        : $", until there has been {duration} turn ticks";

    /// <summary>How the description of any change to a unit ends.</summary>
    internal static string ChangeText(AbilityEffect effect, bool revertable) =>
        (revertable ? $"  The stat will {(effect.duration < 0 ? "" : "also ")}revert if the ability is removed." : "")
        + NoTypesText(effect);

    internal static string NoTypesText(AbilityEffect effect) =>
        WarnIf(effect.SelectsNothing, "You have not selected any types to effect.  This ability effect won't do anything!");

    public override IEnumerator OnActivate(Target target)
    {
        foreach (var unit in UnitsAround(target))
        {
            if (requireGroupAttack)
            {
                if (GroupAttack.Instance.buffedEntities.Contains(unit))
                    continue;
                GroupAttack.Instance.buffedEntities.Add(unit);
            }
            AddEffectInstance(new StatModInstance(), new Target(unit.Object, TargetType.Defender));
        }
        yield break;
    }
}
