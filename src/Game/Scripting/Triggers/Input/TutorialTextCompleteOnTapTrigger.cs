/// <summary>Goes off at a tap, or at a key that confirms, once a lesson's text has been typed out.</summary>
public sealed class TutorialTextCompleteOnTapTrigger : Trigger
{
    static readonly Key[] tapping = [Key.MouseLeft, Key.Enter, Key.KpEnter, Key.Space];

    /// <summary>It waits for no tap.</summary>
    public bool triggerOnTextComplete;

    protected override void OnStep()
    {
        if (!IsSpent && (IsTyped(Tutorial.Instance.OrNone()?.lastTut) || IsTyped(BattleTutorial.Instance.OrNone()?.Object)))
            CheckInput();
    }

    public void CheckInput()
    {
        // A tap on a screen that lies over it is meant for that.
        if (triggerOnTextComplete || (Input.Touches.Count > 0 || Array.Exists(tapping, Input.Pressed)) && !FirstChoice.IsAnyOpen)
            SetOffTrigger();
    }

    static bool IsTyped(SceneObject? panel) => panel.OrNone()?.Below<TypeWriterEffect>().OrNone() is { textComplete: true };
}
