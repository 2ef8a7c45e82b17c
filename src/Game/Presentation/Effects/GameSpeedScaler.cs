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
    public void SetSpeedInstant(float _gameSpeed) => TimeManager.Instance.OrNone()?.SlowMo(0, _gameSpeed);

    public void SetSpeed(GameSpeedVars? _change)
    {
        if (_change is not null)
            TimeManager.Instance.OrNone()?.SlowMo(_change.timeToAlter, _change.desiredGameSpeed);
    }

    /// <summary>Brings the battle back to its usual speed over so many real seconds, also if this is gone by then.</summary>
    public void ResetToNormal(float _seconds)
    {
        if (TimeManager.Instance.OrNone() is not { } clock)
            return;
        if (_seconds <= 0)
            clock.ResetTimeInstant();
        else
            clock.Run(clock.ResetTimeOverTime(_seconds));
    }
}
