namespace Game.Abilities.Triggers;

/// <summary>Answers something that happens between an attacker and a defender.</summary>
public abstract class CombatTrigger : AbilityTrigger, IChecked
{
    public override TargetType[] ReturnedTargets => [TargetType.Attacker, TargetType.Defender];

    /// <summary>Whose doings it answers, where a designer must say so.</summary>
    protected virtual TriggerTargetTypes? Whose => null;

    public virtual void Check(Mistakes mistakes)
    {
        if (Whose == 0)
            mistakes.Add("it answers nobody: name User, Ally or Enemy");
    }

    protected void Fire(Entity attacker, Entity defender) =>
        OnTrigger([new(defender.Object, TargetType.Defender), new(attacker.Object, TargetType.Attacker)]);

    protected static string DescribeHit(TriggerTargetTypes attackers, bool onlyIfDamaged) =>
        $"This ability will trigger when {attackers.Phrase()} {(onlyIfDamaged ? "damages" : "hits")} another unit."
        + attackers.WarningIfNone("hitter");
}
