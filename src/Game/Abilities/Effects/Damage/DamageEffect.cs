namespace Game.Abilities.Effects;

/// <summary>Hurts by a fixed number, or by as much as one of its user's attacks.</summary>
public sealed class DamageEffect : HurtingEffect
{
    public enum AttackConfigType { None, AttackConfig, UserDamage }

    /// <summary>Whose number it takes: its own, that of the attack at the index, or that of the main attack.</summary>
    public AttackConfigType attackConfig;

    /// <summary>Which of the user's attacks, from 0.</summary>
    public int attackConfigIndex;

    /// <summary>Kept in saves; it changes nothing.</summary>
    public bool removeAbilityAfterDuration;

    /// <summary>A kill with the number of the attack at the index gives the user the ability below.</summary>
    public bool onDeathAddAbility;

    /// <summary>The template that a kill gives.</summary>
    public Ability? ability;

    protected override EffectInstance NewInstance() => new DamageOverTime();
}

/// <summary>Goes on with the numbers that its effect had when it began.</summary>
public sealed class DamageOverTime : EveryTurnInstance<DamageEffect>
{
    [GameSave] public int damage;
    [GameSave] public DamageType damageType;
    [GameSave] DamageEffect.AttackConfigType attackConfig;
    [GameSave] public int attackConfigIndex;
    [GameSave] public bool ignoreArmour;
    [GameSave] bool damageHidingEntities;
    [GameSave] public bool displayDamageText;
    [GameSave] public bool addAbilityOnDeath;
    [GameSave] public bool removeAbilityAfterDuration;
    [GameSave] public Ability? abilityToRemove;
    [GameSave] public Ability? abilityToAdd;

    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        var effect = abilityEffect!;
        (damage, damageType, ignoreArmour) = (effect.damage, effect.damageType, effect.ignoreArmour);
        (attackConfig, attackConfigIndex) = (effect.attackConfig, effect.attackConfigIndex);
        (damageHidingEntities, displayDamageText) = (effect.damageHidingEntities, effect.displayDamageText);
        (addAbilityOnDeath, abilityToAdd) = (effect.onDeathAddAbility, effect.ability);
        removeAbilityAfterDuration = effect.removeAbilityAfterDuration;
    }

    public override void ApplyEffect(SceneObject target)
    {
        if (target.Get<Entity>().OrNone() is not { } victim || Force is not { } force)
            return;
        var isByIndex = attackConfig == DamageEffect.AttackConfigType.AttackConfig;
        if (isByIndex)
            damage = force;
        HurtingEffect.Hit(this, victim, force, damageType, ignoreArmour, displayDamageText);
        if (isByIndex && addAbilityOnDeath && !victim.IsAlive)
            User.OrNone()?.abilities.OrNone()?.AddAbility(abilityToAdd);
    }

    /// <summary>None when it would come from an attack that the user lacks.</summary>
    int? Force => attackConfig switch
    {
        DamageEffect.AttackConfigType.None => damage,
        DamageEffect.AttackConfigType.UserDamage => User.OrNone()?.MainAttack.OrNone()?.damage,
        DamageEffect.AttackConfigType.AttackConfig => User.OrNone()?.GetAttackConfig(attackConfigIndex).OrNone()?.damage,
        _ => null,
    };
}
