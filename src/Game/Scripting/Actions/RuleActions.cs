/// <summary>Switches a ban on what units may do.</summary>
public abstract class UnitRuleAction : GameAction
{
    /// <summary>Who may not do what.</summary>
    public DUAPEConfig config = new();

    /// <summary>The ban that says the same, if it was ever made.</summary>
    protected DisableUnitActionPassiveEffect? Rule => PassiveEffectManager.Instance.passiveEffects
        .OfType<DisableUnitActionPassiveEffect>().FirstOrDefault(rule => rule.config.Matches(config));
}

/// <summary>Forbids units to do things.</summary>
public sealed class DisableUnitAction : UnitRuleAction
{
    protected override void OnAction()
    {
        if (Rule is not { } rule)
            (rule = new() { config = config }).Init();
        rule.enabled = true;
    }
}

/// <summary>Lifts the ban on the same specific actions; for all actions, every rule of the battle, whoever it is for.</summary>
public sealed class EnableUnitAction : UnitRuleAction
{
    protected override void OnAction()
    {
        if (config.actionScope == PassiveEffect.ActionScopeEnum.AllActions)
            PassiveEffectManager.Instance.passiveEffects.ForEach(any => any.enabled = false);
        else if (config.actionScope == PassiveEffect.ActionScopeEnum.SpecificActions && Rule is { } rule)
            rule.enabled = false;
    }
}
