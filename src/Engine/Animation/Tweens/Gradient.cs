namespace Engine;

/// <summary>
/// A colour that depends on a number: <c>[{ at: 0, colour: ffcc00 }, { at: 1, colour: ff000000 }]</c>. Beyond its first and
/// last key it stays as there; without keys it is white.
/// </summary>
public sealed class Gradient
{
    /// <summary>From left to right.</summary>
    public List<GradientKey> Keys = [];

    public Colour At(float x)
    {
        for (var i = 1; i < Keys.Count; i++)
            if ((Keys[i - 1], Keys[i]) is var (from, to) && x < to.At)
                return Colour.Lerp(from.Colour, to.Colour, Ease.Linear.At((x - from.At) / (to.At - from.At)));
        return Keys.Count > 0 ? Keys[^1].Colour : Colour.White;
    }
}

public record struct GradientKey([property: Data] float At, [property: Data] Colour Colour);
