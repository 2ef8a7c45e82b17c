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
