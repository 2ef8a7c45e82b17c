/// <summary>How fast the battle runs, and whether it runs at all.</summary>
public sealed class TimeManager : Component
{
    public readonly EventList onPause = new();
    public readonly EventList onResume = new();

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static TimeManager Instance { get; private set; } = null!;

    public bool paused { get; private set; }
    public float standardTime { get; private set; } = 1;

    /// <summary>The speed while nothing halts or hurries the battle.</summary>
    public float currentTime { get; set; } = 1;

    protected override void OnCreate() => Instance = this;

    public void Pause() => throw new NotImplementedException();
    public void UnPause() => throw new NotImplementedException();
    public void ResetTimeInstant() => currentTime = standardTime;
    public IEnumerator ResetTimeOverTime(float timeToReset) => throw new NotImplementedException();
    public void SlowMo(float _timeToSlowDown, float _wantedTimescale) => throw new NotImplementedException();
}
