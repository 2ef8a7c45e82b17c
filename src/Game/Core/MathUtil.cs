namespace Tarnwick;

/// <summary>Values brought to the nearest allowed one.</summary>
public static class MathUtil
{
    /// <summary>The nearest multiple of the step; halfway, the even one.</summary>
    public static float Round(float value, float step) => MathF.Round(value / step) * step;

    /// <summary>The nearest of the choices, the first of two as near; 0 when there is no choice.</summary>
    public static float GetClosest(float value, IEnumerable<float> choices) =>
        choices.Lowest(choice => MathF.Abs(choice - value));
}
