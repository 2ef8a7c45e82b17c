/// <summary>Goes off, once, when the player orders an attack on what the lesson's present step is about.</summary>
public sealed class OnTutSelectableKilled : HookTrigger
{
    protected override void Hook() => Listen(TutorialEvents.onKill, OnObjectKilled);

    public void OnObjectKilled(SceneObject target)
    {
        if (TutorialManager.Instance.IsStepAbout(target))
            SetOffAndLeave();
    }
}
