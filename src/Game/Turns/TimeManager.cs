/// <summary>How fast the battle runs, and whether it runs at all.</summary>
public sealed class TimeManager : Component
{
    public readonly EventList onPause = new();
    public readonly EventList onResume = new();

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static TimeManager Instance { get; private set; } = null!;

    public bool paused { get; private set; }

    /// <summary>The speed that the player has chosen for this turn. All slow motion ends with it.</summary>
    public float standardTime { get; set; } = 1;

    /// <summary>The speed while nothing halts or hurries the battle.</summary>
    public float currentTime { get; set; } = 1;

    protected override void OnCreate()
    {
        Instance = this;
        Sound.Paused = false;
        onPause.Add(() => TarnwickCursor.DisplayControllerCursor(false));
        onResume.Add(() => TarnwickCursor.DisplayControllerCursor(true));
    }

    protected override void OnStep() => Time.Scale =
        Cutscene.current.OrNone() is { fastSkipTime: true } ? Cutscene.SkipTimeSpeed
        : paused ? 0
        : currentTime;

    protected override void OnDestroy()
    {
        // The menus behind a battle that was left at a halt go on.
        Time.Scale = 1;
        Sound.Paused = false;
    }

    public void Pause()
    {
        paused = true;
        onPause.Raise();
        Sound.Paused = true;
    }

    public void UnPause()
    {
        paused = false;
        onResume.Raise();
        Sound.Paused = false;
    }

    public void ResetTimeInstant() => currentTime = standardTime;
    public IEnumerator ResetTimeOverTime(float timeToReset) => Approach(() => standardTime, timeToReset);
    public void SlowMo(float _timeToSlowDown, float _wantedTimescale) => Run(Approach(() => _wantedTimescale, _timeToSlowDown));

    /// <summary>Changes the speed in equal steps, one a frame, as long as the first frame says.</summary>
    IEnumerator Approach(Func<float> speed, float seconds)
    {
        var (first, step) = (currentTime, seconds > 0 ? Time.RealStep / seconds : 1);
        for (var share = step; ; share += step)
        {
            currentTime = first + MathF.Min(share, 1) * (speed() - first);
            yield return null;
            if (share >= 1)
                break;
        }
        currentTime = speed();
    }
}
