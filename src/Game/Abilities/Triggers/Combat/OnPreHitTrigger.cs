using Game.Actions;

namespace Game.Abilities.Triggers;

/// <summary>
/// Sets off when an attack is decided but its damage not yet worked out: what the ability changes still counts.
/// </summary>
public class OnPreHitTrigger : CombatTrigger
{
    /// <summary>Whose attacks it answers.</summary>
    public TriggerTargetTypes attackerTypes;

    /// <summary>Only when the defender's last hit before this one did damage.</summary>
    public bool onlyIfDamaged;

    /// <summary>Only when the defender isn't alert.</summary>
    public bool onlyIfUnaware;

    /// <summary>Only when the attack comes from behind, as the rules of attack see it.</summary>
    public bool onlyIfBackAttack;

    public override string PlainEnglish => DescribeHit(attackerTypes, onlyIfDamaged);
    protected override TriggerTargetTypes? Whose => attackerTypes;

    protected override void Init() => Listen(Bus.onPreEntityAttacked, OnPreHit);

    /// <summary>Whether a blow from a place is sure to set it off. Its preview asks this too.</summary>
    public virtual bool Answers(Entity attacker, Entity defender, Vector3 from, Attack.DamageResult hit) =>
        IsWatched(attacker, defender) && (!onlyIfDamaged || defender.lastDamage.Damage != 0)
        && (!onlyIfUnaware || hit.defenderUnaware) && (!onlyIfBackAttack || hit.backAttack);

    public virtual void OnPreHit(Entity attacker, Entity defender, Attack.DamageResult hit)
    {
        if (attacker.Alive() && Answers(attacker, defender, attacker.Transform.Position, hit))
            OnTrigger([new(defender.Object, TargetType.Defender)]);
    }

    protected bool IsWatched(Entity attacker, Entity defender) =>
        attacker.Alive() && defender.Alive() && IsValidTriggerTarget(attackerTypes, User, attacker.Object);
}

/// <summary>Goes by chance, and by none of the other conditions. It hands over the attacker, as the trigger's target.</summary>
public sealed class OnPreHitChanceTrigger : OnPreHitTrigger
{
    /// <summary>How likely it sets off, in percent, less one: 0 still does once in a hundred.</summary>
    public int probability;

    public override bool Answers(Entity attacker, Entity defender, Vector3 from, Attack.DamageResult hit) => false;

    public override void OnPreHit(Entity attacker, Entity defender, Attack.DamageResult hit)
    {
        if (IsWatched(attacker, defender) && Chance.Below(100) <= probability)
            OnTrigger([new(attacker.Object, TargetType.TriggerTarget)]);
    }
}

/// <summary>Only for an attacker anywhere behind the defender's shoulders, which is more than a back attack asks.</summary>
public sealed class OnPreHitFromBehindTrigger : OnPreHitTrigger
{
    /// <summary>A quarter turn isn't exact: who stands at the side must not count as behind by rounding.</summary>
    const float slack = 1e-5f;

    public override bool Answers(Entity attacker, Entity defender, Vector3 from, Attack.DamageResult hit) =>
        base.Answers(attacker, defender, from, hit)
        && Vector3.Dot(defender.Transform.Forward, Maths.Normalise(from - defender.Transform.Position)) < -slack;
}
