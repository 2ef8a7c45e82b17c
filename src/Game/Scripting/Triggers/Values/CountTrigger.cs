/// <summary>A counter that lists and another trigger move. It goes off when it reaches its target.</summary>
public sealed class CountTrigger : Trigger
{
    [Flags]
    public enum EventUpdateMethod { eventUpdates = 1, eventCompletes = 2 }

    /// <summary>Something to do on the way.</summary>
    public sealed class CountEvent
    {
        /// <summary>The count at which it is done.</summary>
        public int countIndex;

        /// <summary>Runs whenever a change ends at that count.</summary>
        public readonly EventList onCountIndexReached = new();
    }

    /// <summary>The count at which it begins.</summary>
    public int startValue;

    /// <summary>The count at which it goes off; it never passes this.</summary>
    public int targetValue;

    /// <summary>Things to do on the way; of several at one count only the first runs.</summary>
    public List<CountEvent> countEvents = [];

    /// <summary>A trigger that moves it a step toward the target.</summary>
    public Trigger? updateWithEvent;

    /// <summary>Whether that trigger does so by going off, by counting, or both.</summary>
    public EventUpdateMethod eventUpdateMethod = EventUpdateMethod.eventCompletes;

    [GameSave] int currentValue;

    public int CurrentValue => currentValue;
    public int TargetValue => targetValue;

    public override Task OnPostLoadFirst()
    {
        currentValue = startValue;
        return Task.CompletedTask;
    }

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (!updateWithEvent.Alive())
            return;
        if (eventUpdateMethod.HasFlag(EventUpdateMethod.eventCompletes))
            Listen(updateWithEvent.onTriggered, ProgressToGoal);
        if (eventUpdateMethod.HasFlag(EventUpdateMethod.eventUpdates))
            Listen(updateWithEvent.onUpdate, ProgressToGoal);
    }

    public void Increase() => Add(1);
    public void Decrease() => Add(-1);
    public void ProgressToGoal() => Add(currentValue < targetValue ? 1 : -1);

    public void Add(int amount)
    {
        if (!CanTrigger)
            return;
        currentValue += amount;
        Clamp();
        var end = currentValue;
        if (end == targetValue)
            SetOffTrigger();
        onUpdate.Raise();
        // A list that has moved it on has already run what is due there.
        if (currentValue == end)
            TriggerCountEvent();
    }

    public void Clamp() =>
        currentValue = startValue < targetValue ? Math.Min(currentValue, targetValue) : Math.Max(currentValue, targetValue);

    public void TriggerCountEvent() => countEvents.Find(entry => entry.countIndex == currentValue)?.onCountIndexReached.Raise();
}
