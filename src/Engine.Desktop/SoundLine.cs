using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>A way to the sound card that is filled half by half: what is in hand is one half at least, and two at most.</summary>
sealed unsafe class SoundLine
{
    /// <summary>Samples in which one line takes over from another.</summary>
    const int Overlap = 1200;

    readonly Raylib_cs.AudioStream stream;
    readonly float[] half;

    // What was mixed already and comes first.
    Memory<float> ahead;

    // How much all lines have mixed, and how much of it had been when another one took over from this one.
    static long mixed;
    long left;

    /// <param name="length">Samples in each half.</param>
    public SoundLine(int length)
    {
        SetAudioStreamBufferSizeDefault(length);
        (stream, half) = (LoadAudioStream(Mixer.Rate, 32, 2), new float[length * 2]);
        // Only a longer half takes one sample more.
        fixed (float* silence = new float[(length + 1) * 2])
            for (var i = 0; i < 2; i++)
                UpdateAudioStream(stream, silence, length + 1);
        IsTooShort = !IsHungry;
        PlayAudioStream(stream);
    }

    /// <summary>
    /// The card takes more at once than a half was to have, so the library has made them longer: whatever is sent would end in
    /// silence.
    /// </summary>
    public bool IsTooShort { get; }

    /// <summary>A half has been played.</summary>
    public bool IsHungry => IsAudioStreamProcessed(stream);

    /// <summary>Fills the free half.</summary>
    public void Feed()
    {
        var known = Math.Min(ahead.Length, half.Length);
        ahead.Span[..known].CopyTo(half);
        ahead = ahead[known..];
        if (known < half.Length)
            Mix(half.AsSpan(known));
        Send();
    }

    /// <summary>
    /// Both lines play the same moment, this one as it goes and the next as it comes, and nobody hears the change. False while
    /// this one has only just taken over itself, or the next one is still heard as it goes.
    /// </summary>
    public bool HandOver(SoundLine next)
    {
        if (!ahead.IsEmpty || mixed - half.Length < next.left)
            return false;
        // Behind its last moment lies silence, which would come before all else.
        StopAudioStream(next.stream);
        PlayAudioStream(next.stream);
        // The other half of this one is still to be heard.
        next.ahead = new float[half.Length + Overlap * 2];
        var moment = next.ahead.Span[half.Length..];
        Mix(moment);
        left = mixed;
        Array.Clear(half);
        for (var i = 0; i < moment.Length; i++)
        {
            half[i] = moment[i] * (1 - i / (float)moment.Length);
            moment[i] -= half[i];
        }
        Send();
        // Or nothing was left of it, and the next one needn't wait.
        if (IsHungry)
            next.ahead = next.ahead[half.Length..];
        return true;
    }

    public void Close() => UnloadAudioStream(stream);

    static void Mix(Span<float> stereo)
    {
        Sound.Mixer.Mix(stereo);
        mixed += stereo.Length;
    }

    void Send()
    {
        fixed (float* first = half)
            UpdateAudioStream(stream, first, half.Length / 2);
    }
}
