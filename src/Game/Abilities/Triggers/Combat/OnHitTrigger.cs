namespace Game.Abilities.Triggers;

/// <summary>Sets off after an attack, also one that was dodged.</summary>
public sealed class OnHitTrigger : CombatTrigger
{
    /// <summary>Whose attacks it answers.</summary>
    public TriggerTargetTypes attackerTypes;

    /// <summary>Only attacks count that cost the defender health.</summary>
    public bool onlyIfDamaged;

    public override string PlainEnglish => DescribeHit(attackerTypes, onlyIfDamaged);
    protected override TriggerTargetTypes? Whose => attackerTypes;

    protected override void Init() => Listen(Bus.onEntityAttacked, OnHit);

    void OnHit(Entity attacker, Entity defender)
    {
        if (attacker.Alive() && defender.Alive() && IsValidTriggerTarget(attackerTypes, User, attacker.Object)
            && (!onlyIfDamaged || defender.lastDamage.Damage > 0))
            OnTrigger([new(attacker.Object, TargetType.Attacker), new(defender.Object, TargetType.Defender)]);
    }
}
