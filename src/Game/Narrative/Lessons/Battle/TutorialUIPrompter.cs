/// <summary>The hand that shows where to click, or to hold.</summary>
public sealed class TutorialUIPrompter : Component
{
    /// <summary>The triggers of its animator for a click and for a hold.</summary>
    public string clickAnimTriggerName = "Click", holdAnimTriggerName = "Hold";

    /// <summary>Moves the hand.</summary>
    public Animator? animator;

    public void PromptClickAt(Vector2 position)
    {
        ShowAt(position);
        TriggerClickAnimation();
    }

    public void PromptHoldAt(Vector2 position)
    {
        ShowAt(position);
        TriggerHoldAnimation();
    }

    public void HidePrompter() => Object.SetActive(false);
    public void TriggerClickAnimation() => animator.OrNone()?.SetTrigger(clickAnimTriggerName);
    public void TriggerHoldAnimation() => animator.OrNone()?.SetTrigger(holdAnimTriggerName);

    /// <summary>A button that is pointed at describes its ability where the hand hovers: that is read first.</summary>
    protected override void OnLateStep() => Get<CanvasGroup>()!.Alpha =
        BattleTutorial.Instance.OrNone()?.activeSelectableAbility is var (_, _, button) && button.Alive()
            ? 1 - button.descriptionFade.canvasGroupAlpha : 1;

    void ShowAt(Vector2 position)
    {
        Object.SetActive(true);
        Transform.Position = new(position, 0);
        // It comes from above, where there is room for that. On the right one button stands over the other.
        Transform.LocalAngles = new(0, 0, position.X > Screen.Width * 0.8f ? 90 : position.Y > Screen.Height * 0.8f ? 180 : 0);
    }
}
