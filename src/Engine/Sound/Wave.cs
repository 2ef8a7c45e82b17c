namespace Engine;

enum Wave { Sine, Triangle, Saw, Square, Noise }

static class Waves
{
    /// <summary>A wave's value at a place in it from 0 to 1, with corners rounded as far as the sample rate asks.</summary>
    public static float At(this Wave wave, double phase, double step) => wave switch
    {
        Wave.Sine => MathF.Sin(MathF.Tau * (float)phase),
        Wave.Triangle => 4 * Math.Abs((float)phase - 0.5f) - 1,
        Wave.Saw => (float)(2 * phase - 1) - Corner(phase, step),
        _ => (phase < 0.5 ? 1 : -1) + Corner(phase, step) - Corner((phase + 0.5) % 1, step),
    };

    static float Corner(double phase, double step)
    {
        var past = (float)(phase / step);
        var ahead = (float)((1 - phase) / step);
        return past < 1 ? 2 * past - past * past - 1 : ahead < 1 ? 1 - 2 * ahead + ahead * ahead : 0;
    }
}

/// <summary>Chance that is the same at every start, and no part of the game's.</summary>
struct Dice(uint seed)
{
    uint state = seed * 2654435761 + 1;

    /// <summary>The next number, from -1 to 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state / 2147483648f;
    }
}

/// <summary>How often a second something swings, and how far: { rate: 6, depth: 0.1 }.</summary>
readonly struct Sway(Node node)
{
    public readonly float Rate = node["rate"].Float(0), Depth = node["depth"].Float(0);
}
