/// <summary>Makes the control beside it known to the lessons.</summary>
public sealed class TutButton : Component
{
    /// <summary>The name by which the lessons know the control.</summary>
    public TutButtonNames tutKey;

    /// <summary>Shown to draw the eye to the control.</summary>
    public SceneObject? highlightObject;

    protected override void OnCreate() => Register();
    protected override void OnDestroy() => TutorialUIElementsManager.Instance.OrNone()?.RemoveSingleUIElement(tutKey);

    public void UpdateTutKey(TutButtonNames key)
    {
        if (key == tutKey)
            return;
        TutorialUIElementsManager.Instance.RemoveSingleUIElement(tutKey);
        tutKey = key;
        Register();
    }

    public void ActivateHighlight() => highlightObject.OrNone()?.SetActive(true);

    void Register()
    {
        if (Get<Control>().OrNone() is { } control)
            TutorialUIElementsManager.Instance.AddSingleUIElement(tutKey, control);
    }
}
