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
