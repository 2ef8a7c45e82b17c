using static Game.Abilities.Effects.StatModEffect;

namespace Game.Abilities.Effects;

/// <summary>One number of one unit, wherever the unit keeps it. What the unit lacks reads 0 and takes no change.</summary>
/// <param name="attackIndex">The attack whose base damage is meant.</param>
readonly struct UnitStat(Entity unit, Stat stat, int attackIndex)
{
    public float Value
    {
        get => stat switch
        {
            Stat.VisionRange => unit.vision.OrNone()?.range.Value ?? 0,
            Stat.ChangeFaction => (int)unit.Faction,
            Stat.ChangeSpawnLimit => unit.spawnConfig.OrNone()?.SpawnLimit ?? 0,
            Stat.Biomass => unit.biomassConsumeMultiplier,
            Stat.Dodge => unit.dodge,
            _ => Counter?.Value ?? (Attack.OrNone() is { } attack ? Read(attack) : 0),
        };
        set
        {
            switch (stat)
            {
                case Stat.Armour:
                    unit.SetArmour((int)value);
                    break;
                case Stat.VisionRange when unit.vision.Alive():
                    unit.vision.range.Value = value;
                    unit.vision.ForceUpdateVision();
                    break;
                case Stat.ChangeFaction:
                    unit.Faction = (Faction)MathF.Floor(value);
                    break;
                case Stat.ChangeSpawnLimit when unit.spawnConfig.Alive():
                    unit.spawnConfig.SpawnLimit = (int)MathF.Floor(value);
                    break;
                case Stat.Biomass:
                    unit.biomassConsumeMultiplier = value;
                    break;
                case Stat.Dodge:
                    unit.dodge = (int)value;
                    break;
                default:
                    if (Counter is { } counter)
                        counter.Value = (int)value;
                    else if (Attack.OrNone() is { } attack)
                        Write(attack, value);
                    break;
            }
        }
    }

    /// <summary>The most that it can be; only points, armour, attack actions and health have one.</summary>
    public float Max
    {
        get => Bounded?.max.Value ?? 0;
        set => Bounded?.max.Value = (int)value;
    }

    ClampedInt? Bounded => stat switch
    {
        Stat.AP => unit.ap,
        Stat.Armour => unit.armour,
        Stat.AttackAction => unit.attackActions,
        Stat.Health => unit.health,
        _ => null,
    };

    IntWrapper? Counter => stat switch
    {
        Stat.APMax => unit.ap.max,
        Stat.ArmourMax => unit.armour.max,
        Stat.AttackActionMax => unit.attackActions.max,
        Stat.HealthMax => unit.health.max,
        _ => Bounded?.data,
    };

    AttackConfig? Attack => stat == Stat.DamageBase ? unit.GetAttackConfig(attackIndex) : unit.MainAttack;

    float Read(AttackConfig attack) => stat switch
    {
        Stat.DamageBase => attack.Damage,
        Stat.DamageMultiplier => attack.damageMultiplier,
        Stat.DamageBonus => attack.damageBonus,
        Stat.Crit => attack.Crit,
        Stat.SoundAtKill => attack.attackMakeNoSound ? 100 : 0,
        _ => 0,
    };

    void Write(AttackConfig attack, float value)
    {
        switch (stat)
        {
            case Stat.DamageBase:
                attack.Damage = (int)value;
                break;
            case Stat.DamageMultiplier:
                attack.damageMultiplier = (int)value;
                break;
            case Stat.DamageBonus:
                attack.damageBonus = (int)value;
                break;
            case Stat.Crit:
                attack.Crit = (int)value;
                break;
            case Stat.SoundAtKill:
                attack.attackMakeNoSound = value is > 0 and <= 100;
                break;
        }
    }
}
