namespace Game.Abilities.Triggers;

/// <summary>Sets off when its user's attack kills.</summary>
public class OnKillTrigger : CombatTrigger
{
    /// <summary>What the victim is to the attacker.</summary>
    public TriggerTargetTypes killerTypes;

    public override string PlainEnglish => Describe("kills");
    protected override TriggerTargetTypes? Whose => killerTypes;

    protected override void Init() => Listen(User.events.onKill, (attacker, defender) =>
    {
        if (IsVictim(attacker, defender))
            Fire(attacker, defender);
    });

    protected bool IsVictim(Entity attacker, Entity defender) =>
        defender.Alive() && IsValidTriggerTarget(killerTypes, attacker, defender.Object);

    protected string Describe(string deed) =>
        $"This ability will trigger when the User {deed} {killerTypes.Phrase()}.{killerTypes.WarningIfNone("killer")}";
}

/// <summary>Sets off at the end of every attack, whoever made it.</summary>
public sealed class OnHitOrKillTrigger : OnKillTrigger
{
    /// <summary>Each kill adds a copy of it to the ability, for good.</summary>
    public AbilityEffect? KillEffect;

    public override string PlainEnglish => Describe("kills or hits");

    protected override void Init() => Listen(Bus.onHitOrKill, OnHitOrKill);

    void OnHitOrKill(Entity attacker, Entity defender, bool isKill)
    {
        if (!IsVictim(attacker, defender))
            return;
        if (isKill && KillEffect.Alive())
            ability.AddAbilityEffect(KillEffect);
        Fire(attacker, defender);
    }
}
