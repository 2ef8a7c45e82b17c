/// <summary>Goes off when the pointer comes to rest on something.</summary>
public sealed class EnemyHoverTrigger : HookTrigger
{
    /// <summary>The thing on which the pointer must rest.</summary>
    public SceneObject? selectable;

    protected override void Hook() => Listen(TutorialEvents.onHover, OnHover);

    public void OnHover(SceneObject _hovered)
    {
        if (_hovered == selectable)
            SetOffUnlessSpent();
    }
}

/// <summary>Goes off when the player orders an attack on somebody, whatever comes of it.</summary>
public sealed class KillEnemyTrigger : HookTrigger
{
    /// <summary>The one whom the player must order to be attacked.</summary>
    public SceneObject? selectable;

    protected override void Hook() => Listen(TutorialEvents.onKill, OnKilled);

    public void OnKilled(SceneObject _target)
    {
        if (_target == selectable)
            SetOffUnlessSpent();
    }
}

/// <summary>Goes off, once, when the player orders an attack on what the lesson's present step is about.</summary>
public sealed class OnTutSelectableKilled : HookTrigger
{
    protected override void Hook() => Listen(TutorialEvents.onKill, OnObjectKilled);

    public void OnObjectKilled(SceneObject _target)
    {
        if (TutorialManager.Instance.IsStepAbout(_target))
            SetOffAndLeave();
    }
}

/// <summary>Goes off when the player selects what the lesson's present step is about.</summary>
public sealed class TutObjectSelectedTrigger : HookTrigger
{
    protected override void Hook() => Listen(TutorialEvents.onTutObjectSelected, OnObjectSelected);

    public void OnObjectSelected(SceneObject? _selected)
    {
        if (TutorialManager.Instance.IsStepAbout(_selected))
            SetOffUnlessSpent();
    }
}

/// <summary>Goes off when it is switched on, or asked, after so many steps of the lessons.</summary>
public sealed class TutorialStepCountTrigger : Trigger
{
    /// <summary>How many steps of the lessons must be over.</summary>
    public int triggerAfterSteps;

    protected override void OnEnable() => OnStepCountIncrease();

    public void OnStepCountIncrease()
    {
        if (TutorialManager.Instance.stepCount >= triggerAfterSteps)
            SetOffUnlessSpent();
    }
}
