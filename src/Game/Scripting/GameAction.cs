/// <summary>Does one thing in a level when something calls for it.</summary>
public abstract class GameAction : ScriptBehaviour
{
    /// <summary>Seconds from the first call to the deed; once they have passed, later calls act at once.</summary>
    public float delay;

    /// <summary>The delay goes on while the battle is halted.</summary>
    public bool useRealTime;

    [GameSave] public float delayProgress;
    [GameSave] public bool delayStarted;

    Routine? countdown;

    public virtual void DoAction()
    {
        if (delay > 0)
            DelayedAction();
        else
            OnAction();
    }

    /// <summary>Withdraws what it showed.</summary>
    public virtual void DoDismiss() { }

    /// <summary>Goes on with the delay from where it stands.</summary>
    public void DelayedAction()
    {
        delayStarted = true;
        countdown = Run(CountDown());
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (delayStarted && countdown is null)
            ResumeAtGameStart(DelayedAction);
    }

    protected virtual void OnAction() { }

    IEnumerator CountDown()
    {
        while (delayProgress < delay)
        {
            delayProgress += useRealTime ? Time.RealStep : Time.Step;
            yield return null;
        }
        delayStarted = false;
        OnAction();
    }
}
