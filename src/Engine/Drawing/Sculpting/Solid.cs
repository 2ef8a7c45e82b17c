namespace Engine;

/// <summary>One simple shape of a figure: how far a point lies outside it (negative inside), its paint and its bone.</summary>
/// <remarks>Measured millions of times: hence the native minimum and maximum, which don't look out for NaN.</remarks>
abstract class Solid(Vector3 low, Vector3 high)
{
    public Paint Paint { get; set; } = Paint.Default;

    /// <summary>Another paint for the edges of a hard shape.</summary>
    public Paint? Trim { get; set; }

    /// <summary>Over how many metres the shape runs into what stands before it in the list.</summary>
    public float Blend { get; set; } = 0.03f;

    public int Bone { get; set; }

    /// <summary>Whether the shape is carved out of what stands before it, instead of added.</summary>
    public bool Cut { get; set; }

    /// <summary>Whether the shape keeps a crisp surface of its own.</summary>
    public bool StandsAlone => Blend == 0 && !Cut;

    public Vector3 Low { get; private set; } = low;
    public Vector3 High { get; private set; } = high;

    bool mirrored;

    /// <summary>Moves the shape to the other side of the middle plane.</summary>
    public void Mirror()
    {
        mirrored = !mirrored;
        (Low, High) = (Low with { X = -High.X }, High with { X = -Low.X });
    }

    /// <summary>Whether the box around the shape, and so perhaps the shape, comes this close to a point.</summary>
    public bool Reaches(Vector3 p, float distance) =>
        distance > 0 && (p - Vector3.ClampNative(p, Low, High)).LengthSquared() < distance * distance;

    /// <param name="least">A radius that no part of the shape goes below, so that a coarse grid can't miss it.</param>
    public float Distance(Vector3 p, float least = 0) => Outside(mirrored ? p with { X = -p.X } : p, least);

    /// <summary>The shape as a surface of its own.</summary>
    public Shell Shell()
    {
        var shell = Surface();
        return mirrored ? shell.Mirrored() : shell;
    }

    protected abstract float Outside(Vector3 p, float least);

    protected abstract Shell Surface();
}

/// <summary>An ellipsoid; with equal radii a ball.</summary>
sealed class Egg(Vector3 centre, Vector3 radii, Quaternion turn)
    : Solid(centre - Turned.Reach(radii, turn), centre + Turned.Reach(radii, turn))
{
    readonly Vector3 radii = radii;
    readonly float thinnest = MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z));
    readonly Quaternion back = Quaternion.Conjugate(turn);

    protected override float Outside(Vector3 p, float least)
    {
        var radii = Vector3.MaxNative(this.radii, new(least));
        var q = Vector3.Transform(p - centre, back) / radii;
        var k = q.Length();
        var slope = (q / radii).Length();
        // True near the surface. Deep inside a flat egg it would name the way to the far rim, not to the near side.
        return float.MaxNative(slope < 1e-6f ? -1 : k * (k - 1) / slope, -float.MaxNative(thinnest, least));
    }

    protected override Shell Surface() =>
        Engine.Shell.Ball(3, split: false, (_, outward) => centre + Vector3.Transform(outward * radii, turn));
}

/// <summary>A block with rounded edges.</summary>
sealed class Block(Vector3 centre, Vector3 halfSize, float round, Quaternion turn)
    : Solid(centre - Turned.Reach(halfSize, turn), centre + Turned.Reach(halfSize, turn))
{
    readonly Vector3 core = halfSize - new Vector3(round);
    readonly Quaternion back = Quaternion.Conjugate(turn);

    protected override float Outside(Vector3 p, float least)
    {
        var q = Vector3.Abs(Vector3.Transform(p - centre, back)) - Vector3.Max(core, new(least - round));
        return Vector3.Max(q, Vector3.Zero).Length() + MathF.Min(MathF.Max(q.X, MathF.Max(q.Y, q.Z)), 0) - round;
    }

    protected override Shell Surface() =>
        Engine.Shell.Ball(2, split: true, (corner, outward) => centre + Vector3.Transform(corner * core + outward * round, turn));
}

/// <summary>A limb, horn or tail: a chain of places, each with its radius as W.</summary>
sealed class Limb(Vector4[] chain) : Solid(
    chain.Select(p => p.AsVector3() - new Vector3(p.W)).Aggregate(Vector3.Min),
    chain.Select(p => p.AsVector3() + new Vector3(p.W)).Aggregate(Vector3.Max))
{
    const int StepsBetweenPoints = 4;

    readonly Cone[] cones = [.. chain.Zip(chain.Skip(1).DefaultIfEmpty(chain[0]), (from, to) => new Cone(from, to))];

    /// <summary>A smooth curve through the points; two make it straight.</summary>
    public static Limb Through(Vector4[] points)
    {
        if (points.Length < 3)
            return new(points);
        List<Vector4> curve = [];
        for (var i = 0; i < points.Length - 1; i++)
        {
            Vector4 from = points[i], to = points[i + 1];
            var leave = (to - points[Math.Max(i - 1, 0)]) / 2;
            var arrive = (points[Math.Min(i + 2, points.Length - 1)] - from) / 2;
            for (var step = 0; step < StepsBetweenPoints; step++)
            {
                float t = step / (float)StepsBetweenPoints, square = t * t, cube = square * t;
                curve.Add(from * (2 * cube - 3 * square + 1) + leave * (cube - 2 * square + t)
                    + to * (3 * square - 2 * cube) + arrive * (cube - square));
            }
        }
        return new([.. curve, points[^1]]);
    }

    protected override float Outside(Vector3 p, float least)
    {
        var nearest = float.MaxValue;
        foreach (var cone in cones)
            nearest = float.MinNative(nearest, (cone.Thinnest < least ? cone.AtLeast(least) : cone).Distance(p));
        return nearest;
    }

    protected override Shell Surface() => Engine.Shell.Tube(chain);
}

static class Turned
{
    /// <summary>Half the size of the upright box around a turned one.</summary>
    public static Vector3 Reach(Vector3 halfSize, Quaternion turn) =>
        Vector3.Abs(Vector3.Transform(Vector3.UnitX, turn)) * halfSize.X
        + Vector3.Abs(Vector3.Transform(Vector3.UnitY, turn)) * halfSize.Y
        + Vector3.Abs(Vector3.Transform(Vector3.UnitZ, turn)) * halfSize.Z;
}
