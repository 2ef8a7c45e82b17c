/// <summary>Gives the buttons back.</summary>
public sealed class EnableUIAction : GameAction
{
    protected override void OnAction()
    {
        // Each run of DisableUIAction makes another rule, so the loop switches off all it finds,
        // not just one.
        foreach (var rule in PassiveEffectManager.Instance.passiveEffects.OfType<DisableUIPassiveEffect>())
            rule.enabled = false;
        HandleScreenOverlays.Instance.OrNone()?.DisplayButtons(true);
    }
}
