namespace Game.Abilities.Effects;

/// <summary>Hurts the units of its area: at once, or, with a duration, at the start of so many turns.</summary>
public abstract class HurtingEffect : AbilityEffect
{
    /// <summary>Metres above a unit's feet at which the number of a hit appears.</summary>
    const float numberHeight = 2.4f;

    /// <summary>The damage of each hit, unless the effect takes its number from elsewhere.</summary>
    public int damage = 10;

    /// <summary>The kind of each hit.</summary>
    public DamageType damageType;

    /// <summary>Armour takes nothing off.</summary>
    public bool ignoreArmour;

    /// <summary>A hit at once also reaches into hiding spots; one that lasts always does.</summary>
    public bool damageHidingEntities;

    /// <summary>The number rises over whoever is hit.</summary>
    public bool displayDamageText = true;

    public override string PlainEnglish =>
        $"{DefaultDelayText}, the ability does {damage} damage to {AreaText}{DefaultDurationText}"
        + (ignoreArmour ? "  This damage ignores armour." : "")
        + WarnIf(SelectsNothing, "You have not selected any target types to damage.  You won't be able to hurt anything!")
        + WarnIf(damage == 0, "Your damage value is 0. This won't hurt anyone!");

    protected abstract EffectInstance NewInstance();

    public override IEnumerator OnActivate(Target target)
    {
        if (!target.targetGO.Alive())
            yield break;
        var hits = NewInstance();
        if (duration > 0)
        {
            AddEffectInstance(hits, target);
            yield break;
        }
        hits.Init(this, target);
        foreach (var victim in UnitsAround(target))
            if (damageHidingEntities || !victim.hidingSpot.Alive())
                hits.ApplyEffect(victim.Object);
    }

    internal static void Hit(EffectInstance by, Entity victim, int damage, DamageType type, bool ignoreArmour, bool isShown)
    {
        var hit = new DamageInfo(damage, type, by.User.OrNone()?.Object, victim.Object,
            by.sourceAbility.OrNone()?.Template.Object, ignoreArmour, _isRetaliation: false, _damagingWeapon: null);
        victim.Damage(hit);
        if (isShown && victim.uiInfo.OrNone() is { damageTextOnHit: true } info)
            info.DisplayFloatyText($"{-hit.Damage}", FloatyText.EffectType.Standard,
                victim.Transform.Position + numberHeight * Vector3.UnitY);
    }
}
