using Tarnwick.Saving;

/// <summary>Waits for something to happen in a level and sets off what content wires to it.</summary>
[GameSave]
public abstract class Trigger : GameBehaviour
{
    public bool triggered;

    /// <summary>It can go off again.</summary>
    public bool repeatingTrigger;

    /// <summary>Seconds until its listeners hear of it.</summary>
    public float triggerDelay;

    /// <summary>It may go off while a save is loaded.</summary>
    public bool canTriggerAfterLoad;
    public readonly EventList onTriggered = new();
    public readonly EventList onUpdate = new();

    [GameSave] public bool Triggered { get => triggered; set => triggered = value; }
    [GameSave] public float triggerDelayProgress;
    [GameSave] public bool delayStarted;

    public bool CanTrigger =>
        (canTriggerAfterLoad || !LoadLevelManager.loadingFromSlot) && IsActiveAndEnabled && (!triggered || repeatingTrigger);

    public void SetOffTrigger()
    {
        if (!CanTrigger)
            return;
        triggered = true;
        triggerDelayProgress = 0;
        Run(DelayedTrigger());
    }

    IEnumerator DelayedTrigger()
    {
        delayStarted = true;
        while (triggerDelayProgress < triggerDelay)
        {
            triggerDelayProgress += Time.Step;
            yield return null;
        }
        delayStarted = false;
        onTriggered.Raise();
    }
}
