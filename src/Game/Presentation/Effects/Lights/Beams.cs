/// <summary>Ends a line of light at what stands in its way. It measures along the world's z axis: lay it north or south.</summary>
public sealed class LineRenderedCollision : Component
{
    const float Gap = 0.05f;

    /// <summary>Two points; the second says how far it reaches at most.</summary>
    public LineRenderer? lineRenderer;

    float originalZ;

    protected override void OnFirstStep() => originalZ = lineRenderer.OrNone()?.Points[1].Z ?? 0;

    protected override void OnStep()
    {
        if (lineRenderer.OrNone() is { Transform: var from } line && Physics.Ray(from.Position, from.Forward, out var hit)
            && MathF.Abs(from.Position.Z - hit.Point.Z) - Gap is var reach && reach < originalZ)
            line.Points[1] = new(0, 0, reach);
    }
}

/// <summary>Cuts holes into a sheet of the pattern Scanner where things stand in it. It measures from where the world's z is 0.</summary>
public sealed class ScannerIntersectionRays : Component
{
    /// <summary>Where its three rays begin, from left to right; each takes its local place for one in the world.</summary>
    public Transform? RayPoint1, RayPoint2, RayPoint3;

    /// <summary>The sheet into which holes are cut.</summary>
    public Renderer? laserRenderer;

    float z1, z2, z3;

    protected override void OnStep()
    {
        Measure(RayPoint1, ref z1, beyond: 0.1f);
        Measure(RayPoint2, ref z2, beyond: 0.5f);
        Measure(RayPoint3, ref z3, beyond: 0.1f);
        if (laserRenderer.OrNone()?.OwnMaterial is not { } sheet)
            return;
        sheet.Set("_Hole1Pos", new Vector4(-0.27f, 0, z1, 0.45f));
        sheet.Set("_Hole2Pos", new Vector4(0, 0, z2, 0.35f));
        sheet.Set("_Hole3Pos", new Vector4(0.27f, 0, z3, 0.46f));
    }

    static void Measure(Transform? from, ref float depth, float beyond)
    {
        if (from.Alive() && Physics.Ray(from.LocalPosition, from.Forward, out var hit))
            depth = MathF.Abs(hit.Point.Z) + beyond;
    }
}
