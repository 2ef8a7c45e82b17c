namespace Engine;

/// <summary>Hills and hollows over a plane, about one to the unit, and the same at every start: for what flickers or wavers.</summary>
public static class SmoothNoise
{
    /// <summary>The height at a point, from 0 to 1.</summary>
    public static float At(float x, float y) => At(x, y, period: int.MaxValue, seed: 0);

    /// <param name="period">It repeats after so many units.</param>
    internal static float At(float x, float y, int period, int seed)
    {
        int left = (int)MathF.Floor(x), low = (int)MathF.Floor(y);
        float across = Ease(x - left), up = Ease(y - low);
        return float.Lerp(float.Lerp(Corner(0, 0), Corner(1, 0), across), float.Lerp(Corner(0, 1), Corner(1, 1), across), up);

        float Corner(int right, int above) => Hash((left + right) % period, (low + above) % period, seed);
    }

    internal static float Hash(int x, int y, int seed)
    {
        var bits = (uint)(x * 374761393 + y * 668265263 + seed * 974634777);
        bits = (bits ^ bits >> 13) * 1274126177;
        return ((bits ^ bits >> 16) & 0xffff) / 65535f;
    }

    static float Ease(float t) => t * t * (3 - 2 * t);
}
