namespace Engine;

/// <summary>Plays one clip at a time on the parts below its object, by name: doors, accessories, props.</summary>
public sealed class ClipPlayer : Component
{
    static readonly List<ClipPlayer> running = [];

    /// <summary>What it can play.</summary>
    public List<Clip> Clips = [];

    /// <summary>Begins the default clip when it is switched on.</summary>
    public bool PlaysAtStart;

    /// <summary>How fast clips play; 1 is as keyed, below 0 is backward.</summary>
    public float Speed = 1;

    /// <summary>A clip has come to its end; one that loops, each time.</summary>
    public readonly EventList<Clip> WhenEnded = new();

    Clip? clip;
    float phase;
    Pose? pose;

    /// <summary>What plays when no clip is named: the first, until somebody says otherwise.</summary>
    public Clip? DefaultClip { get => field ?? Clips.FirstOrDefault(); set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The length of the clip that plays or played last; 0 before the first.</summary>
    public float Length => clip is { } now ? now.Length : 0;

    /// <summary>Seconds into the clip.</summary>
    public float Time
    {
        get => phase * Length;
        set => phase = Length > 0 ? value / Length : 0;
    }

    private protected override void OnRunning(bool running)
    {
        if (running)
            ClipPlayer.running.Add(this);
        else
            ClipPlayer.running.Remove(this);
    }

    protected internal override void OnEnable()
    {
        if (PlaysAtStart)
            Play();
    }

    public bool Play() => DefaultClip is { } usual && Play(usual.Name);

    /// <summary>Starts a clip; false when there is none of that name.</summary>
    public bool Play(string name)
    {
        if (Clips.Find(other => other.Name == name) is not { } found)
            return false;
        clip = found;
        phase = Speed < 0 ? 1 : 0;
        return IsPlaying = true;
    }

    /// <summary>The clip of that name runs: it has neither ended nor given way to another.</summary>
    public bool Plays(string name) => IsPlaying && clip!.Name == name;

    public void Stop() => IsPlaying = false;

    /// <summary>Shows one moment of a clip without playing it.</summary>
    public void Sample(string name, float time)
    {
        if (!Play(name))
            return;
        Time = time;
        Show();
        Stop();
    }

    internal static void StepAll()
    {
        for (var i = 0; i < running.Count; i++)
            if (running[i].IsPlaying)
                Guard.Call(running[i], static player => player.Step());
    }

    void Step()
    {
        var playing = clip!;
        var before = phase;
        phase += Engine.Time.Step * Speed / MathF.Max(playing.Length, 0.001f);
        var hasEnded = playing.Loop ? MathF.Floor(phase) != MathF.Floor(before) : phase is < 0 or > 1;
        if (hasEnded && !playing.Loop)
        {
            phase = Math.Clamp(phase, 0, 1);
            IsPlaying = false;
        }
        Show();
        ClipEvents.Fire(Object, playing, before, phase);
        if (hasEnded)
            WhenEnded.Raise(playing);
    }

    void Show()
    {
        pose ??= new Pose(Object);
        pose.Clear();
        pose.Lay(clip!, phase, 1, coversAll: true);
        pose.Apply();
    }
}
