namespace Engine;

/// <summary>A line through points that move with its object.</summary>
public sealed class LineRenderer : Band
{
    /// <summary>The line's points, in its object's own space.</summary>
    public List<Vector3> Points = [Vector3.Zero, Vector3.UnitZ];

    private protected override void Tie(List<Knot> into)
    {
        for (var i = 0; i < Points.Count; i++)
            into.Add(KnotAt(Transform.ToWorld(Points[i]), i / MathF.Max(Points.Count - 1, 1)));
    }
}
