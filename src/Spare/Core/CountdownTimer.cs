/// <summary>Counts real seconds down to 0, and tells of marks on the way.</summary>
public sealed class CountdownTimer : Component
{
    /// <summary>The seconds from which it counts.</summary>
    public int lengthInSeconds;

    /// <summary>The marks that are told on the way; each is told once, however often the count starts.</summary>
    [GameSave] public List<TimerThresholdTrigger> timerThresholdTriggers = [];

    /// <summary>Told in every frame in which the count runs.</summary>
    public readonly EventList onCountdownUpdate = new();
    public readonly EventList onCountdownFinished = new();

    [GameSave] bool countdownActive;
    [GameSave] float currentTime;

    /// <summary>The countdown that was made last.</summary>
    public static CountdownTimer? Instance { get; private set; }

    public int RemainingSeconds { get => (int)MathF.Ceiling(currentTime); set => currentTime = value; }
    public int Minutes => RemainingSeconds / 60;
    public int Seconds => RemainingSeconds % 60;
    public string MinutesString => $"{Minutes:00}";
    public string SecondsString => $"{Seconds:00}";

    public void StartCountdown() => (countdownActive, currentTime) = (true, lengthInSeconds);
    public void Pause() => countdownActive = false;
    public void Resume() => countdownActive = true;

    protected override void OnCreate() => (Instance, currentTime) = (this, lengthInSeconds);

    protected override void OnStep()
    {
        if (!countdownActive)
            return;
        currentTime -= Time.RealStep;
        onCountdownUpdate.Raise();
        foreach (var mark in timerThresholdTriggers)
            if (!mark.hasTriggered && mark.triggerSeconds >= RemainingSeconds)
            {
                mark.onThresholdTrigger.Raise();
                mark.hasTriggered = true;
            }
        if (currentTime > 0)
            return;
        // Stopped first: a listener may start it again.
        countdownActive = false;
        onCountdownFinished.Raise();
    }
}

/// <summary>A mark on a countdown's way.</summary>
[GameSave]
public sealed class TimerThresholdTrigger
{
    /// <summary>Told when no more than these seconds are left.</summary>
    [GameSave] public int triggerSeconds;
    public readonly EventList onThresholdTrigger = new();
    [GameSave] public bool hasTriggered;
}
