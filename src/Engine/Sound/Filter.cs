namespace Engine;

/// <summary>Splits a signal at a frequency, 12 dB an octave, and stays steady however fast that frequency moves.</summary>
struct Filter
{
    /// <summary>No peak at the frequency: as flat as can be.</summary>
    public const float Flat = 1.414f;

    float band, low;

    /// <summary>The form of a frequency that <see cref="Split"/> takes.</summary>
    public static float Warp(float frequency) =>
        MathF.Tan(MathF.PI * Math.Clamp(frequency, 10, Mixer.Rate * 0.45f) / Mixer.Rate);

    /// <param name="damping">Below <see cref="Flat"/> the filter rings, at 0 for ever.</param>
    public (float Low, float Band, float High) Split(float signal, float warped, float damping = Flat)
    {
        var high = (signal - (damping + warped) * band - low) / (1 + warped * (warped + damping));
        var middle = warped * high + band;
        var deep = warped * middle + low;
        band = warped * high + middle;
        low = warped * middle + deep;
        return (deep, middle, high);
    }

    /// <summary>Lets a signal through untouched, ready to take over from here without a click.</summary>
    public float Pass(float signal)
    {
        (band, low) = (0, signal);
        return signal;
    }
}
