/// <summary>Goes off when the player selects what the lesson's present step is about.</summary>
public sealed class TutObjectSelectedTrigger : HookTrigger
{
    protected override void Hook() => Listen(TutorialEvents.onTutObjectSelected, OnObjectSelected);

    public void OnObjectSelected(SceneObject? selected)
    {
        if (TutorialManager.Instance.IsStepAbout(selected))
            SetOffUnlessSpent();
    }
}
