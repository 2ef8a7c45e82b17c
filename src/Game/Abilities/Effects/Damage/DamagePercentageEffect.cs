namespace Game.Abilities.Effects;

/// <summary>Hurts by a share of the victim's own damage, or of its user's health.</summary>
public sealed class DamagePercentageEffect : HurtingEffect
{
    /// <summary>The share, in percent; what is left over after the point is dropped.</summary>
    public int damagePercentage = 20;

    /// <summary>The share is of the health that the user has, not of the victim's damage.</summary>
    public bool healthDamage;

    protected override EffectInstance NewInstance() => new DamagePercentageOverTime();
}

public sealed class DamagePercentageOverTime : EveryTurnInstance<DamagePercentageEffect>
{
    [GameSave] public int damage;
    [GameSave] public int percentageDamage;
    [GameSave] public DamageType damageType;
    [GameSave] public bool ignoreArmour;
    [GameSave] bool damageHidingEntities;
    [GameSave] public bool displayDamageText;
    [GameSave] public bool healthDamage;

    public override void Init(AbilityEffect source, Target target)
    {
        base.Init(source, target);
        var effect = abilityEffect!;
        (damage, percentageDamage, healthDamage) = (effect.damage, effect.damagePercentage, effect.healthDamage);
        (damageType, ignoreArmour) = (effect.damageType, effect.ignoreArmour);
        (damageHidingEntities, displayDamageText) = (effect.damageHidingEntities, effect.displayDamageText);
    }

    public override void ApplyEffect(SceneObject target)
    {
        if (target.Get<Entity>().OrNone() is { } victim
            && (healthDamage ? User.OrNone()?.health.data.Value : victim.MainAttack.OrNone()?.damage) is { } whole)
            HurtingEffect.Hit(this, victim, whole * percentageDamage / 100, damageType, ignoreArmour, displayDamageText);
    }
}
