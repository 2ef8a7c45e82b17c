namespace Engine;

/// <summary>The space that a camera or a light takes in, bounded by six planes.</summary>
public readonly struct Frustum
{
    readonly Vector4 left, right, bottom, top, near, far;

    public Frustum(in Matrix4x4 m)
    {
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42),
            z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        (left, right, bottom, top, near, far) = (w + x, w - x, w + y, w - y, w + z, w - z);
    }

    /// <summary>False only for a box that is surely outside.</summary>
    public bool Takes(in Bounds box)
    {
        Vector4 centre = new(box.Centre, 1), half = new(box.Size / 2, 0);
        return Reaches(left, centre, half) && Reaches(right, centre, half) && Reaches(bottom, centre, half)
            && Reaches(top, centre, half) && Reaches(near, centre, half) && Reaches(far, centre, half);
    }

    /// <summary>The same for a ball.</summary>
    public bool Takes(Vector3 centre, float radius)
    {
        foreach (var plane in (ReadOnlySpan<Vector4>)[left, right, bottom, top, near, far])
            if (Vector4.Dot(plane, new(centre, 1)) < -radius * plane.AsVector3().Length())
                return false;
        return true;
    }

    static bool Reaches(Vector4 plane, Vector4 centre, Vector4 half) =>
        Vector4.Dot(plane, centre) + Vector4.Dot(Vector4.Abs(plane), half) >= 0;
}
