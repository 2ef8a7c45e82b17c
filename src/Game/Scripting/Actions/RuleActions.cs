/// <summary>Takes the buttons of the battle's screen away, and the end of the turn with them.</summary>
public sealed class DisableUIAction : GameAction
{
    protected override void OnAction()
    {
        var rule = new DisableUIPassiveEffect();
        rule.Init();
        rule.enabled = true;
        HandleScreenOverlays.Instance.OrNone()?.DisplayButtons(false);
    }
}

/// <summary>Gives the buttons back.</summary>
public sealed class EnableUIAction : GameAction
{
    protected override void OnAction()
    {
        foreach (var rule in PassiveEffectManager.Instance.passiveEffects.OfType<DisableUIPassiveEffect>())
            rule.enabled = false;
        HandleScreenOverlays.Instance.OrNone()?.DisplayButtons(true);
    }
}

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
