namespace Game.Abilities.Triggers;

/// <summary>Known to the data, but nothing in a battle sets it off.</summary>
public abstract class IdleTrigger : AbilityTrigger, IChecked
{
    public void Check(Mistakes mistakes) => mistakes.Add("nothing ever sets it off");
}

public sealed class OnMoveTrigger : IdleTrigger;

public sealed class OnHealTrigger : IdleTrigger
{
    /// <summary>Whose healing its description speaks of.</summary>
    public TriggerTargetTypes healedTypes;

    public override TargetType[] ReturnedTargets => [TargetType.Attacker, TargetType.Defender];

    public override string PlainEnglish =>
        "<warning>CURRENTLY THIS TRIGGER DOES NOT DO ANYTHING. ASK A PROGRAMMER TO MAKE IT WORK.</warning>\n\n"
        + $"This ability will trigger when {healedTypes.Phrase()} heals.{healedTypes.WarningIfNone("healer")}";
}

public sealed class OnThresholdTrigger : IdleTrigger
{
    public enum VariableType { Health, AttackActions, Armour, AP }
    public enum Operator { LessThan, GreaterThan, EqualTo, NotEqualTo }

    /// <summary>Whose number its description speaks of.</summary>
    public TriggerTargetTypes thresholdTypes;

    /// <summary>Which number its description speaks of.</summary>
    public VariableType variable;

    /// <summary>How the number that its description speaks of is compared.</summary>
    public Operator testOperator;

    public override TargetType[] ReturnedTargets => [TargetType.TriggerTarget];

    public override string PlainEnglish =>
        "<warning>THIS TRIGGER DOES NOT YET DO ANYTHING. ASK A PROGRAMMER TO IMPLEMENT IT.</warning>"
        + $"This ability will trigger when the - some variable - stat on {thresholdTypes.Phrase()} is - some condition -."
        + thresholdTypes.WarningIfNone("threshold");
}
