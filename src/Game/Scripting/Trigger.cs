using Tarnwick.Saving;

/// <summary>Waits for something to happen in a level and sets off what content wires to it.</summary>
[GameSave]
public abstract class Trigger : ScriptBehaviour
{
    const int deepestNesting = 100;

    /// <summary>It has gone off.</summary>
    public bool triggered;

    /// <summary>It can go off again.</summary>
    public bool repeatingTrigger;

    /// <summary>Seconds of game time until its listeners hear of it.</summary>
    public float triggerDelay;

    /// <summary>It may go off while a save is loaded.</summary>
    public bool canTriggerAfterLoad;

    /// <summary>What it sets off.</summary>
    public readonly EventList onTriggered = new();

    /// <summary>A trigger that counts has counted.</summary>
    public readonly EventList onUpdate = new();

    [GameSave] public float triggerDelayProgress;
    [GameSave] public bool delayStarted;

    /// <summary>Nothing shuts it: not being spent, not being switched off, not a load.</summary>
    public bool overrideTrigger;

    int delaysRunning;
    int nesting;
    bool isRunningAway;

    [GameSave] public bool Triggered { get => triggered; set => triggered = value; }

    public bool CanTrigger => overrideTrigger || (canTriggerAfterLoad || !LoadLevelManager.loadingFromSlot) && IsWaiting;

    /// <summary>It has gone off and won't again.</summary>
    protected bool IsSpent => triggered && !repeatingTrigger;

    /// <summary>Switched on, and not spent.</summary>
    protected bool IsWaiting => !IsSpent && IsActiveAndEnabled;

    public void SetOffTrigger()
    {
        if (!CanTrigger)
            return;
        triggered = true;
        if (triggerDelay <= 0)
        {
            TellListeners();
            return;
        }
        Log.Info($"{Name}: {GetType().Name} goes off in {triggerDelay} s");
        triggerDelayProgress = 0;
        DelayedTrigger();
    }

    /// <summary>Goes on with the delay from where it stands.</summary>
    public void DelayedTrigger() => Run(DelayedTriggerCo());

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (delayStarted && delaysRunning == 0)
            ResumeAtGameStart(DelayedTrigger);
    }

    /// <summary>Sets it off unless it is spent, which even <see cref="overrideTrigger"/> doesn't change.</summary>
    protected void SetOffUnlessSpent()
    {
        if (!IsSpent)
            SetOffTrigger();
    }

    /// <summary>Sets it off, unless its object is inactive.</summary>
    protected void SetOffIfActive()
    {
        if (Object.Active)
            SetOffUnlessSpent();
    }

    /// <summary>
    /// Sets it off between two updates: a counter on the screen shows the last step before the list runs, and what the list made
    /// of it after.
    /// </summary>
    protected void SetOffBetweenUpdates()
    {
        onUpdate.Raise();
        SetOffTrigger();
        onUpdate.Raise();
    }

    IEnumerator DelayedTriggerCo()
    {
        delayStarted = true;
        delaysRunning++;
        try
        {
            while (triggerDelayProgress < triggerDelay)
            {
                triggerDelayProgress += Time.Step;
                yield return null;
            }
        }
        finally
        {
            // Also when deactivation ends the delay: a load must not bring it back.
            delayStarted = --delaysRunning > 0;
        }
        TellListeners();
    }

    void TellListeners()
    {
        if (nesting == deepestNesting && !isRunningAway)
        {
            // Shut until the first call returns: a list that names its trigger twice would never come to an end.
            isRunningAway = true;
            Log.Error($"The trigger on {Name} sets itself off without end: stopped after {deepestNesting} times.");
        }
        if (isRunningAway)
            return;
        nesting++;
        onTriggered.Raise();
        isRunningAway &= --nesting > 0;
    }
}
