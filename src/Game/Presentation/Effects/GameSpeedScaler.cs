/// <summary>A change of the battle's speed.</summary>
public sealed class GameSpeedVars
{
    /// <summary>Real seconds that the change takes.</summary>
    public float timeToAlter = 1;

    /// <summary>The speed that the battle comes to: 1 is as usual.</summary>
    public float desiredGameSpeed = 1;
}

/// <summary>Lets events and clips slow the battle down or hurry it. Outside a battle it does nothing.</summary>
public sealed class GameSpeedScaler : Component
{
    public void SetSpeedInstant(float gameSpeed) => TimeManager.Instance.OrNone()?.SlowMo(0, gameSpeed);

    public void SetSpeed(GameSpeedVars? change)
    {
        if (change is not null)
            TimeManager.Instance.OrNone()?.SlowMo(change.timeToAlter, change.desiredGameSpeed);
    }

    /// <summary>Brings the battle back to its usual speed over so many real seconds, also if this is gone by then.</summary>
    public void ResetToNormal(float seconds)
    {
        if (TimeManager.Instance.OrNone() is not { } clock)
            return;
        if (seconds <= 0)
            clock.ResetTimeInstant();
        else
            clock.Run(clock.ResetTimeOverTime(seconds));
    }
}
