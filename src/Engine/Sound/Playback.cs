using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A voice as the device hears it. The frame says what it should sound like, the mixing thread gets there softly, so
/// that nothing clicks. Each wish is whole by itself: no lock is needed, and neither side waits for the other.
/// </summary>
/// <param name="fade">Seconds in which it comes and goes.</param>
/// <param name="leader">Begun before it: its place counts, which only the mixing thread knows to the sample.</param>
sealed class Playback(Samples samples, double position, float fade, Playback? leader = null)
{
    /// <summary>The part of the way to a new value that is gone each sample: most of it in 5 ms.</summary>
    const float Softness = 1 / (0.005f * Mixer.Rate);

    const float Silence = 1e-4f;

    /// <summary>Samples of a tape that come into memory at once.</summary>
    const int Stretch = 2048;

    static readonly float Open = Filter.Warp(Voice.Open);

    volatile float wishLeft, wishRight, pitch, wishCut = Open;
    volatile bool loop, released, done;

    /// <summary>
    /// The part of the way to a new loudness that is gone each sample. Three times as long as most of the way takes, and nobody
    /// hears the rest.
    /// </summary>
    readonly float ease = Math.Min(Softness, 3 / (fade * Mixer.Rate));

    readonly Samples samples = samples;

    // The mixing thread's own.
    double position = position, beginning;
    float left, right, cut = Open;
    bool begun;
    Filter filterLeft, filterRight;

    public bool Done => done;
    public bool Loops => loop;

    public void Follow(float left, float right, float pitch, float lowPass, bool loop)
    {
        if (float.IsFinite(left + right))
            (wishLeft, wishRight) = (left, right);
        (this.pitch, this.loop) = (pitch, loop);
        wishCut = lowPass >= Voice.Open ? Open : Filter.Warp(lowPass);
    }

    public void Release() => released = true;

    /// <summary>Equal waves in step add up to one that is twice as high: only the louder is heard.</summary>
    public void SettleWith(Playback other)
    {
        if (samples == other.samples && position == other.position && pitch == other.pitch && !loop && !released)
            (wishLeft + wishRight < other.wishLeft + other.wishRight ? this : other).Release();
    }

    public void AddTo(Span<float> stereo)
    {
        var (toLeft, toRight) = released ? (0, 0) : (wishLeft * samples.Volumes.Left, wishRight * samples.Volumes.Right);
        if (!begun)
        {
            begun = true;
            if (leader is not null)
                (position, leader) = (leader.beginning % samples.Length, null);
            cut = wishCut;
            // A beat would be lost if it had to rise first. A loop has none, and may begin anywhere in its wave.
            if (position == 0 && !loop && fade == 0)
                (left, right) = (toLeft, toRight);
        }
        beginning = position;
        if (left + right + toLeft + toRight < Silence)
            Skip(stereo.Length / 2);
        else
            Add(stereo, toLeft, toRight);
        if (released && left + right < Silence)
            done = true;
    }

    void Skip(int frames)
    {
        (left, right) = (0, 0);
        position += frames * (double)pitch;
        if (position >= samples.Length)
            Turn();
    }

    /// <summary>Compiled well from the start: the first seconds of the game have little time to spare.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Add(Span<float> stereo, float toLeft, float toRight)
    {
        var (mono, step, toCut) = (samples.Mono, pitch, wishCut);
        Span<short> a = stackalloc short[Stretch], b = stackalloc short[Stretch];
        var start = int.MaxValue;
        var filtered = toCut < Open || cut < Open * 0.99f;
        for (var i = 0; i < stereo.Length && !done; i += 2)
        {
            left += (toLeft - left) * ease;
            right += (toRight - right) * ease;
            var index = (int)position;
            var part = (float)(position - index);
            if (index < start || index > start + Stretch - 4)
            {
                start = index;
                samples.Left.Read(start, a);
                if (!mono)
                    samples.Right.Read(start, b);
            }
            var l = Samples.At(a, index - start, part);
            var r = mono ? l : Samples.At(b, index - start, part);
            if (filtered)
            {
                cut += (toCut - cut) * Softness;
                l = filterLeft.Split(l, cut).Low;
                r = mono ? l : filterRight.Split(r, cut).Low;
            }
            else
            {
                filterLeft.Pass(l);
                filterRight.Pass(r);
            }
            stereo[i] += l * left;
            stereo[i + 1] += r * right;
            position += step;
            if (position >= samples.Length)
                Turn();
        }
    }

    void Turn()
    {
        if (loop)
            position %= samples.Length;
        else
            done = true;
    }
}
