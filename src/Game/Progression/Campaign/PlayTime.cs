/// <summary>How long the campaign has been played. It lies on a template, so that it outlasts the scenes.</summary>
[GameSavePrefab]
public sealed class PlayTime : Component
{
    [GameSave] public float secondsPlayed;

    public int MinutesPlayed => (int)(secondsPlayed / 60);
    public int HoursPlayed => MinutesPlayed / 60;
    public int HourMinutesPlayed => MinutesPlayed % 60;
    public int DaysPlayed => HoursPlayed / 24;
}

/// <summary>Counts real time, also in a pause.</summary>
public sealed class PlayTimer : Component
{
    /// <summary>The time to which this one adds.</summary>
    public PlayTime? playTime;

    float uncounted;

    protected override void OnStep() => IncrementPlayTime();

    public void IncrementPlayTime()
    {
        if (!playTime.Alive())
            return;
        // After some hours a float is too coarse for one frame: what it drops is added with the next.
        var before = playTime.secondsPlayed;
        playTime.secondsPlayed += uncounted += Time.RealStep;
        uncounted -= playTime.secondsPlayed - before;
    }
}
