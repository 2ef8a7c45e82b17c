namespace Game.Abilities.Triggers;

/// <summary>Sets off at a death. It hands over only the attacker: the dead unit itself, when there was none.</summary>
public sealed class OnDeathTrigger : CombatTrigger
{
    /// <summary>Whose deaths it answers.</summary>
    public TriggerTargetTypes diedTypes;

    public override string PlainEnglish =>
        $"This ability will trigger when {diedTypes.Phrase()} dies.{diedTypes.WarningIfNone("died")}";
    protected override TriggerTargetTypes? Whose => diedTypes;

    public override void Check(Mistakes mistakes)
    {
        base.Check(mistakes);
        if (diedTypes == TriggerTargetTypes.User && Get<Ability>().OrNone() is { onlyIfAlive: true })
            mistakes.Add(nameof(diedTypes), "its user is dead by then: switch the ability's onlyIfAlive off");
    }

    protected override void Init() => Listen(Bus.onEntityDeath, OnDeath);

    void OnDeath(Entity dead)
    {
        if (dead.Alive() && IsValidTriggerTarget(diedTypes, User, dead.Object))
            OnTrigger([new(dead.lastDamage.Attacker.OrNone() ?? dead.Object, TargetType.Attacker)]);
    }
}
