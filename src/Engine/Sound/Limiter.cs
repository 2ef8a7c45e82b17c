namespace Engine;

/// <summary>
/// Many sounds at once get softer together instead of breaking up. A peak is known some time before it is let out, and all
/// bows down to it: who turns down only when it is there cuts it off, and that crackles.
/// </summary>
sealed class Limiter
{
    /// <summary>Samples by which everything is heard later: 3 ms.</summary>
    public const int Ahead = 144;

    const float Ceiling = 0.87f;

    /// <summary>How much of what it takes away it still takes a sample later.</summary>
    const float Memory = 1 - 1 / (0.15f * Mixer.Rate);

    /// <summary>
    /// What a loudspeaker makes of eight samples in their middle. Its curve runs through all samples, and between them it
    /// often goes higher.
    /// </summary>
    static readonly float[] curve = [.. Enumerable.Range(0, 8).Select(static i => MathF.PI * (i - 3.5f))
        .Select(static way => MathF.Sin(way) / way * MathF.Cos(way / 8))];

    readonly (Vector2 Sound, float Taken)[] waiting = new (Vector2, float)[Ahead];
    int next;
    float taken;

    public void Apply(Span<float> stereo)
    {
        for (var i = 0; i < stereo.Length; i += 2)
        {
            var (sound, least) = waiting[next];
            waiting[next] = (new(stereo[i], stereo[i + 1]), 0);
            if (Peak() is > Ceiling and var peak)
                Bow(1 - Ceiling / peak);
            taken = Math.Max(least, taken * Memory);
            (stereo[i], stereo[i + 1]) = (sound.X * (1 - taken), sound.Y * (1 - taken));
            next = next + 1 == Ahead ? 0 : next + 1;
        }
    }

    /// <summary>How high the newest sample reaches, or the curve shortly before it.</summary>
    float Peak()
    {
        var middle = Vector2.Zero;
        for (var i = 0; i < curve.Length; i++)
            middle += curve[i] * waiting[(next + Ahead - i) % Ahead].Sound;
        var highest = Vector2.Max(Vector2.Abs(middle), Vector2.Abs(waiting[next].Sound));
        return Math.Max(highest.X, highest.Y);
    }

    /// <summary>Leads all that waits down in a line, to where the newest peak may begin.</summary>
    /// <param name="most">What is taken from that on.</param>
    void Bow(float most)
    {
        for (var i = 1; i <= Ahead; i++)
        {
            ref var sample = ref waiting[(next + i) % Ahead];
            sample.Taken = Math.Max(sample.Taken, most * Math.Min(1, i / (float)(Ahead - curve.Length)));
        }
    }
}
