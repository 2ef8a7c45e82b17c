namespace Engine;

/// <summary>Two balls and the skin stretched over them. Where one cone ends and the next begins, no ridge shows.</summary>
readonly struct Cone
{
    readonly Vector4 start, end;
    readonly Vector3 axis;
    readonly float length, slope, steep, lean;

    /// <param name="start">A ball's middle and, as W, its radius.</param>
    public Cone(Vector4 start, Vector4 end)
    {
        length = (end - start).AsVector3().Length();
        // A ball within the other adds nothing, and no skin could touch it.
        if (length <= MathF.Abs(start.W - end.W) * 1.001f + 1e-6f)
            (start, end, length) = start.W > end.W ? (start, start, 1) : (end, end, 1);
        (this.start, this.end) = (start, end);
        axis = (end - start).AsVector3() / length;
        slope = (start.W - end.W) / length;
        steep = MathF.Sqrt(1 - slope * slope);
        lean = slope / steep;
    }

    public float Thinnest => float.MinNative(start.W, end.W);

    public Cone AtLeast(float radius) =>
        new(start with { W = float.MaxNative(start.W, radius) }, end with { W = float.MaxNative(end.W, radius) });

    public float Distance(Vector3 p)
    {
        p -= start.AsVector3();
        var along = Vector3.Dot(p, axis);
        var aside = MathF.Sqrt(float.MaxNative(p.LengthSquared() - along * along, 0));
        // The skin leaves each ball not at its widest place but where the slope touches it.
        var touch = along - aside * lean;
        return touch <= 0 ? p.Length() - start.W
            : touch >= length ? (p - axis * length).Length() - end.W
            : aside * steep + along * slope - start.W;
    }
}
