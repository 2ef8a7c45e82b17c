namespace Engine;

/// <summary>
/// A number that depends on another: <c>[{ at: 0, value: 0.2 }, { at: 1, value: 2, ease: InOutSine }]</c>. Beyond its first
/// and last key it stays as there; without keys it is 0.
/// </summary>
public sealed class Curve
{
    /// <summary>From left to right.</summary>
    public List<CurveKey> Keys = [];

    /// <summary>From one value at 0 to another at 1.</summary>
    public static Curve Between(float first, float last, Ease ease = Ease.Linear) =>
        new() { Keys = [new(0, first), new(1, last, ease)] };

    public float At(float x)
    {
        for (var i = 1; i < Keys.Count; i++)
            if ((Keys[i - 1], Keys[i]) is var (from, to) && x < to.At)
                return float.Lerp(from.Value, to.Value, to.Ease.At((x - from.At) / (to.At - from.At)));
        return Keys.Count > 0 ? Keys[^1].Value : 0;
    }
}

/// <summary>A point of a curve; its ease is that of the way to it.</summary>
public record struct CurveKey([property: Data] float At, [property: Data] float Value, [property: Data] Ease Ease = Ease.Linear);
