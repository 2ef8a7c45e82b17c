namespace Engine;

/// <summary>Plays the tracks on its object and below it by one clock. Switched off, it stops.</summary>
public sealed class Timeline : Component
{
    static readonly List<Timeline> running = [];

    /// <summary>Begins when it is switched on.</summary>
    public bool PlaysAtStart;

    /// <summary>Begins again after its last clip.</summary>
    public bool Loop;

    /// <summary>A pause doesn't hold it.</summary>
    public bool InRealTime;

    /// <summary>Its last clip is over; in a loop, each time. Stopping is no end.</summary>
    public readonly EventList OnEnd = new();

    List<Track> tracks = [];

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds since its beginning. Set, it jumps there.</summary>
    public float Time { get; set; }

    /// <summary>Up to the end of its last clip; known once it has played.</summary>
    public float Length { get; private set; }

    /// <summary>Goes on from its present time, which it shows at once.</summary>
    public void Play()
    {
        if (IsPlaying)
            return;
        tracks = AllBelow<Track>(inactive: true).FindAll(track => track.Above<Timeline>(inactive: true) == this);
        Length = tracks.Select(track => track.End).DefaultIfEmpty().Max();
        foreach (var track in tracks)
            track.Begin(this);
        IsPlaying = true;
        Show();
    }

    /// <summary>Leaves all as it is; the next play starts from the beginning.</summary>
    public void Stop() => (IsPlaying, Time) = (false, 0);

    private protected override void OnRunning(bool running)
    {
        if (running)
            Timeline.running.Add(this);
        else
            Timeline.running.Remove(this);
    }

    protected internal override void OnEnable()
    {
        if (PlaysAtStart)
            Play();
    }

    protected internal override void OnDisable() => Stop();

    internal static void StepAll()
    {
        // An end may switch this one or others off.
        using var all = new Borrowed<Timeline>(running);
        foreach (var timeline in all.Items)
            if (timeline.IsPlaying)
                Guard.Call(timeline, static timeline => timeline.Step());
    }

    void Step()
    {
        var due = Time + (InRealTime ? Engine.Time.RealStep : Engine.Time.Step);
        Time = MathF.Min(due, Length);
        Show();
        // A track may have jumped back.
        if (Time < Length)
            return;
        if (Loop && Length > 0)
            Time = due % Length;
        else
            Stop();
        OnEnd.Raise();
    }

    void Show()
    {
        var now = Time;
        foreach (var track in tracks)
            if (track.Alive() && track.enabled)
                track.Show(now);
    }
}
