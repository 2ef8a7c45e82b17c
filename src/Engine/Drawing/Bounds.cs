namespace Engine;

/// <summary>An upright box, by its corners.</summary>
public readonly record struct Bounds(Vector3 Low, Vector3 High)
{
    public Vector3 Centre => (Low + High) / 2;
    public Vector3 Size => High - Low;

    /// <summary>Just large enough to hold this and a further point.</summary>
    public Bounds With(Vector3 point) => new(Vector3.Min(Low, point), Vector3.Max(High, point));

    public Bounds With(Bounds other) => new(Vector3.Min(Low, other.Low), Vector3.Max(High, other.High));

    public Bounds Grown(float by) => new(Low - new Vector3(by), High + new Vector3(by));

    public bool Overlaps(Bounds other) =>
        Low.X <= other.High.X && other.Low.X <= High.X
        && Low.Y <= other.High.Y && other.Low.Y <= High.Y
        && Low.Z <= other.High.Z && other.Low.Z <= High.Z;

    public bool IsMetBy(in Ray ray)
    {
        var (one, other) = ((Low - ray.From) / ray.Direction, (High - ray.From) / ray.Direction);
        var (enter, leave) = (Vector3.Min(one, other), Vector3.Max(one, other));
        return MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0)) <= MathF.Min(MathF.Min(leave.X, leave.Y), leave.Z);
    }

    /// <summary>The upright box around this one after a turn, a stretch or a move.</summary>
    public Bounds Under(in Matrix4x4 matrix)
    {
        var half = Size / 2;
        var reach = Vector3.Abs(new(matrix.M11, matrix.M12, matrix.M13)) * half.X
            + Vector3.Abs(new(matrix.M21, matrix.M22, matrix.M23)) * half.Y
            + Vector3.Abs(new(matrix.M31, matrix.M32, matrix.M33)) * half.Z;
        var centre = Vector3.Transform(Centre, matrix);
        return new(centre - reach, centre + reach);
    }
}
