namespace Engine;

/// <summary>What a sound belongs to; the player sets the volume of each, and Master is on top of the others.</summary>
public enum MixGroup { Master, Music, Effects, Interface }

/// <summary>
/// Plays every sound of the game. The frame moves its time and says how loud each voice is at the listener; the device's
/// thread, if there is one, only adds up what it finds.
/// </summary>
public sealed class Mixer
{
    /// <summary>Samples a second, here and in every clip.</summary>
    public const int Rate = 48_000;

    /// <summary>Sounds heard at once; beyond that the oldest that doesn't loop gives way.</summary>
    const int MostHeard = 64;

    /// <summary>How far to one side a sound can go: the far ear always hears a little.</summary>
    const float Width = 0.8f;

    readonly List<Voice> voices = [], ended = [];
    readonly List<Playback> playing = [];
    volatile Playback[] heard = [];
    Vector4 volumes = Vector4.One, blend = Vector4.One, from, to;
    double blendTime, blendLeft;
    readonly Limiter limiter = new();

    /// <summary>Where the listener is.</summary>
    public Vector3 Ear { get; set; }

    /// <summary>The direction of the listener's right hand.</summary>
    public Vector3 EarRight { get; set; } = Vector3.UnitX;

    /// <summary>Holds every voice that doesn't ignore it.</summary>
    public bool Paused { get; set; }

    /// <summary>Whether a device plays along. Without one no sample is ever made, and all else is the same.</summary>
    public bool Audible { get; set; }

    internal IReadOnlyList<Voice> Voices => voices;

    public Voice Play(AudioClip clip)
    {
        var voice = new Voice(this, clip);
        voices.Add(voice);
        return voice;
    }

    /// <summary>What is left of each group, whatever its volume and snapshot: silence, for one.</summary>
    public Vector4 State { get; set; } = Vector4.One;

    /// <summary>The player's own volume for a group; 1 is as loud as its sounds were made.</summary>
    public void SetVolume(MixGroup group, float volume) => volumes[(int)group] = volume;

    /// <summary>Brings the groups, in their order, to other volumes over so many real seconds.</summary>
    public void Blend(Vector4 snapshot, double seconds)
    {
        (from, to, blendTime, blendLeft) = (blend, snapshot, seconds, seconds);
        if (seconds <= 0)
            blend = snapshot;
    }

    /// <summary>What went on unheard will be heard from where it is by now.</summary>
    public void TakeUp() => voices.ForEach(static voice => voice.Position = voice.Position);

    /// <summary>Lets real time pass: first thing in a frame.</summary>
    /// <param name="most">Counts at most for what began in the last frame, since it was heard only from its end on.</param>
    public void Advance(double seconds, double most = double.MaxValue)
    {
        if (blendLeft > 0)
        {
            blendLeft = Math.Max(0, blendLeft - Math.Min(seconds, most));
            blend = Vector4.Lerp(to, from, (float)(blendLeft / blendTime));
        }
        foreach (var voice in voices)
            voice.Advance(seconds, most);
        foreach (var voice in voices)
            if (!voice.Playing)
                ended.Add(voice);
        if (ended.Count == 0)
            return;
        voices.RemoveAll(static voice => !voice.Playing);
        // Whoever hears of an end may play the next sound at once.
        foreach (var voice in ended)
            Guard.Call(voice, static voice => voice.Ended?.Invoke());
        ended.Clear();
    }

    /// <summary>
    /// Tells the device what to play: last thing in a frame, when volumes and places are settled. A sound that is made and
    /// then hushed in the same frame is never heard.
    /// </summary>
    public void Update()
    {
        if (!Audible)
            return;
        var changed = playing.RemoveAll(static playback => playback.Done) > 0;
        foreach (var voice in voices)
        {
            if (voice.Update() is not { } begun)
                continue;
            foreach (var other in playing)
                other.SettleWith(begun);
            if (playing.Count >= MostHeard)
                playing.RemoveAt(Math.Max(0, playing.FindIndex(static old => !old.Loops)));
            playing.Add(begun);
            changed = true;
        }
        if (changed)
            heard = [.. playing];
    }

    /// <summary>Fills a buffer with what is heard next: left, right, left, right. For the device's thread.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        foreach (var playback in heard)
            if (!playback.Done)
                playback.AddTo(stereo);
        limiter.Apply(stereo);
    }

    /// <summary>How loud a voice is in the left and the right ear.</summary>
    internal (float Left, float Right) Loudness(Voice voice)
    {
        var groups = volumes * State * blend;
        var volume = Math.Clamp(voice.Volume, 0, 1) * groups[0];
        if (voice.Clip.Group != MixGroup.Master)
            volume *= groups[(int)voice.Clip.Group];
        if (voice.Place is not { } place)
            return (volume, volume);
        var way = place - Ear;
        var distance = way.Length();
        volume *= voice.ShareAt(distance);
        // What stands at the ear is on neither side.
        var side = Width * Vector3.Dot(way, EarRight) / Math.Max(distance, Math.Max(voice.MinDistance, 0.01f));
        return (volume * MathF.Sqrt(1 - side), volume * MathF.Sqrt(1 + side));
    }
}
