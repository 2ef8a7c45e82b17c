using System.Globalization;

namespace Engine;

/// <summary>
/// A value that changes over a sound: "440", or "{ 0: 440, 0.2: 110 }" with seconds as keys. It moves as ears expect:
/// quick from high values, slow near nothing.
/// </summary>
sealed class Envelope
{
    readonly double[] times;
    readonly float[] roots;

    public Envelope(float value) => (times, roots) = ([0], [MathF.Sqrt(value)]);

    public Envelope(Node node, float fallback = 0)
    {
        if (!node.IsMap)
        {
            (times, roots) = ([0], [MathF.Sqrt(Above0(node, node.Float(fallback)))]);
            return;
        }
        times = new double[node.Entries.Count];
        roots = new float[times.Length];
        for (var i = 0; i < times.Length; i++)
        {
            var (time, value) = node.Entries[i];
            if (!double.TryParse(time, CultureInfo.InvariantCulture, out times[i]) || (i > 0 && times[i] <= times[i - 1]))
                value.Problem($"'{time}' must be a time in seconds, later than the one before it");
            roots[i] = MathF.Sqrt(Above0(value, value.Float()));
        }
    }

    /// <summary>When it has come to nothing for good; none if it never does.</summary>
    public double? End => roots[^1] == 0 ? times[^1] : null;

    public float At(double time)
    {
        if (time <= times[0])
            return roots[0] * roots[0];
        for (var i = 1; i < times.Length; i++)
        {
            if (time >= times[i])
                continue;
            var part = (float)((time - times[i - 1]) / (times[i] - times[i - 1]));
            var root = roots[i - 1] + (roots[i] - roots[i - 1]) * part;
            return root * root;
        }
        return roots[^1] * roots[^1];
    }

    static float Above0(Node node, float value)
    {
        if (value >= 0)
            return value;
        node.Problem($"{node.Name} can't be below 0");
        return 0;
    }
}
