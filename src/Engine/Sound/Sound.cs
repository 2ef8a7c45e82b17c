using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>All that is heard. A name that content/mix doesn't know is silent, and told once.</summary>
public static class Sound
{
    /// <summary>The position of a volume slider at which the sounds are as loud as they were made.</summary>
    const float NormalVolume = 75;

    /// <summary>Events on an object are at full volume up to the first distance and gone at the second.</summary>
    const float EventNear = 8, EventFar = 45;

    const string Play_ = "Play_", Stop_ = "Stop_";

    static readonly AudioClip silence = new("silence", 0, MixGroup.Master, static () => []);
    static readonly List<AudioSource> sources = [];
    static readonly List<Posted> posted = [];
    static readonly HashSet<string> unknown = [];
    static readonly ConditionalWeakTable<SceneObject, string> switches = [];
    static uint lastId;

    /// <summary>Long pieces that may be played soon. They are made one after the other, since each takes 25 MB meanwhile.</summary>
    static readonly Queue<AudioClip> soon = [];
    static Task making = Task.CompletedTask;

    sealed record Posted(uint Id, string Name, SceneObject On, Voice Voice);

    /// <summary>Holds all that doesn't ignore it.</summary>
    public static bool Paused { get => Mixer.Paused; set => Mixer.Paused = value; }

    internal static Mixer Mixer { get; private set; } = new();
    internal static List<AudioListener> Listeners { get; } = [];

    static SoundTable Table => Content.Get<SoundTable>("mix/Mix");

    /// <summary>
    /// Plays a named event on an object, which it follows, and answers an id of its own. The callback gets that id when the
    /// event has ended, in a later frame, and also when there was nothing to hear: whoever waits for it goes on.
    /// </summary>
    public static uint Post(string name, SceneObject on, Action<uint>? ended = null)
    {
        var entry = (switches.TryGetValue(on, out var choice) ? Table.Find($"{name} on {choice}") : null) ?? Table.Find(name);
        if (name.StartsWith(Stop_, StringComparison.Ordinal))
            Stop(Play_ + name[Stop_.Length..], on);
        else if (entry is null)
            TellUnknown("event", name);
        var voice = Mixer.Play(entry?.Clip ?? silence);
        (voice.Volume, voice.Pitch, voice.Loop) = (entry?.Volume ?? 1, entry?.Pitch ?? 1, voice.Clip.Loops);
        (voice.MinDistance, voice.MaxDistance, voice.Fade) = (EventNear, EventFar, entry?.Fade ?? 0);
        // The buttons of a paused game still click.
        voice.IgnoresPause = voice.Clip.Group != MixGroup.Effects;
        var one = new Posted(++lastId, name, on, voice);
        posted.Add(one);
        voice.Ended = () =>
        {
            posted.Remove(one);
            ended?.Invoke(one.Id);
        };
        return one.Id;
    }

    internal static bool Loops(string name) => Table.Find(name)?.Clip?.Loops == true;

    /// <summary>Ends a named event on an object.</summary>
    public static void Stop(string name, SceneObject on)
    {
        foreach (var one in posted)
            if (one.Name == name && one.On == on)
                one.Voice.Stop();
    }

    /// <summary>Passes on a number that the mix listens to; volumes go from 0 to 100.</summary>
    public static void SetParameter(string name, float value)
    {
        if (Table.Volumes.TryGetValue(name, out var group))
            Mixer.SetVolume(group, MathF.Pow(Math.Max(0, value) / NormalVolume, 2));
        else if (!Table.Parameters.Contains(name))
            TellUnknown("parameter", name);
    }

    /// <summary>From now on an event on this object plays the mix's line "event on choice", where there is one.</summary>
    public static void SetSwitch(string choice, SceneObject on) => switches.AddOrUpdate(on, choice);

    /// <summary>Puts the mix into a state, such as muted, until the next one.</summary>
    public static void SetState(string name)
    {
        if (Table.States.TryGetValue(name, out var groups))
            Mixer.State = groups;
        else
            TellUnknown("state", name);
    }

    public static bool HasSnapshot(string name) => Table.Snapshots.ContainsKey(name);

    /// <summary>Brings the mix to a snapshot over so many real seconds, also while the game is paused.</summary>
    public static void Blend(string snapshot, float seconds)
    {
        if (Table.Snapshots.TryGetValue(snapshot, out var groups))
            Mixer.Blend(groups, seconds);
        else
            TellUnknown("snapshot", snapshot);
    }

    /// <summary>Somebody hears us from now on: the short sounds are made in the background, the shortest first.</summary>
    internal static void Listen()
    {
        Mixer.Audible = true;
        Mixer.TakeUp();
        var clips = Content.In("sounds").Select(Content.Get<AudioClip>)
            .Where(static clip => !clip.IsLong).OrderBy(static clip => clip.Length).ToList();
        Task.Run(async () =>
        {
            foreach (var clip in clips)
                await clip.Prepare();
        }).Forget();
    }

    /// <summary>Has a sound made that may be played soon: a long one would come in late.</summary>
    public static void Prepare(AudioClip? clip)
    {
        if (Mixer.Audible && clip?.IsLong == true)
            soon.Enqueue(clip);
    }

    internal static Voice Play(AudioSource source, AudioClip clip)
    {
        if (!sources.Contains(source))
            sources.Add(source);
        return Mixer.Play(clip);
    }

    /// <summary>First thing in a frame: sounds that are over end. A device plays on through the longest frame.</summary>
    internal static void Advance(float seconds) => Mixer.Advance(seconds, Time.RealStep);

    /// <summary>Last thing in a frame: sounds and ears are where their objects are now.</summary>
    internal static void Update()
    {
        if (Listeners is [.., var ears])
            (Mixer.Ear, Mixer.EarRight) = (ears.Transform.Position, ears.Transform.Right);
        sources.RemoveAll(static source => !source.Follow());
        foreach (var one in posted)
            if (one.On.Alive())
                one.Voice.Place = one.Voice.Clip.Group == MixGroup.Effects ? one.On.Transform.Position : null;
            // A last cry rings out, but not into the next scene.
            else if (one.Voice.Loop || one.Voice.Clip.Group == MixGroup.Effects && one.On.Scene is { IsLoaded: false })
                one.Voice.Stop();
        Mixer.Update();
        if (making.IsCompleted && soon.TryDequeue(out var next))
            (making = next.Prepare()).Forget();
    }

    internal static void Reset()
    {
        Mixer = new Mixer { Audible = Mixer.Audible };
        sources.Clear();
        posted.Clear();
        soon.Clear();
        unknown.Clear();
        Listeners.Clear();
    }

    static void TellUnknown(string kind, string name)
    {
        if (unknown.Add(name))
            Log.Warning($"No sound {kind} '{name}' in content/mix");
    }
}
