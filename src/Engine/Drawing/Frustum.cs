using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>The space that a camera or a light takes in, bounded by six planes.</summary>
public readonly struct Frustum
{
    /// <summary>The planes side by side, so that all answer in one go: left, right, bottom, top, near, far, and two of them again.</summary>
    readonly Vector256<float> x, y, z, w;

    public Frustum(in Matrix4x4 m)
    {
        (x, y, z, w) = (Planes(m.M11, m.M12, m.M13, m.M14), Planes(m.M21, m.M22, m.M23, m.M24),
            Planes(m.M31, m.M32, m.M33, m.M34), Planes(m.M41, m.M42, m.M43, m.M44));

        static Vector256<float> Planes(float x, float y, float z, float w) =>
            Vector256.Create(w + x, w - x, w + y, w - y, w + z, w - z, w + z, w - z);
    }

    /// <summary>False only for a box that is surely outside.</summary>
    public bool Takes(in Bounds box)
    {
        var half = box.Size / 2;
        return Reaches(box.Centre, Vector256.Abs(x) * half.X + Vector256.Abs(y) * half.Y + Vector256.Abs(z) * half.Z);
    }

    /// <summary>False only for a ball that is surely outside.</summary>
    public bool Takes(Vector3 centre, float radius) => Reaches(centre, Vector256.Sqrt(x * x + y * y + z * z) * radius);

    bool Reaches(Vector3 centre, Vector256<float> reach) =>
        Vector256.GreaterThanOrEqualAll(x * centre.X + y * centre.Y + z * centre.Z + w + reach, Vector256<float>.Zero);
}
