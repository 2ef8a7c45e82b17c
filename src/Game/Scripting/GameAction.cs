/// <summary>Does one thing in a level when something calls for it.</summary>
public abstract class GameAction : GameBehaviour
{
    /// <summary>Seconds from the call to the deed.</summary>
    public float delay;

    /// <summary>The delay goes on while the battle is halted.</summary>
    public bool useRealTime;

    [GameSave] public float delayProgress;
    [GameSave] public bool delayStarted;

    public virtual void DoAction()
    {
        if (delay > 0)
            Run(DelayedAction());
        else
            OnAction();
    }

    protected virtual void OnAction() { }

    IEnumerator DelayedAction()
    {
        delayStarted = true;
        while (delayProgress < delay)
        {
            delayProgress += useRealTime ? Time.RealStep : Time.Step;
            yield return null;
        }
        delayStarted = false;
        OnAction();
    }
}
