/// <summary>Runs its list again and again, at random intervals. Nothing but switching it off shuts it.</summary>
public sealed class TimedEvent : Trigger
{
    /// <summary>The shortest interval, in seconds of game time.</summary>
    public float minTime;

    /// <summary>The longest interval, in seconds of game time.</summary>
    public float maxTime;

    float timeSinceLastTrigger;
    float randomTime;

    protected override void OnFirstStep()
    {
        base.OnFirstStep();
        randomTime = Chance.Between(minTime, maxTime);
    }

    protected override void OnStep()
    {
        if ((timeSinceLastTrigger += Time.Step) < randomTime)
            return;
        onTriggered.Raise();
        randomTime = Chance.Between(minTime, maxTime);
        timeSinceLastTrigger = 0;
    }
}
