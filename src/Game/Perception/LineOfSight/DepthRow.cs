namespace LOS;

/// <summary>The distances to the walls before a camera. Walls are upright, so one row tells all.</summary>
sealed class DepthRow
{
    float[] depths = [];
    (Matrix4x4 View, int Mask) measuredFor;

    public DepthRow() => Physics.WhenChanged.Add(Forget);

    public void End() => Physics.WhenChanged.Remove(Forget);

    void Forget(int layer, Bounds changed)
    {
        if (Layers.Holds(measuredFor.Mask, layer))
            measuredFor = default;
    }

    public float[] Of(Camera camera, int count)
    {
        Physics.Refresh();
        var now = (camera.View * camera.Projection, camera.Mask);
        if (now == measuredFor && depths.Length == count)
            return depths;
        measuredFor = now;
        if (depths.Length != count)
            depths = new float[count];

        var (eye, halfWidth) = (camera.Transform, 1 / camera.Projection.M11);
        for (var i = 0; i < count; i++)
        {
            var way = Vector3.Normalize(eye.Forward + eye.Right * halfWidth * ((i + 0.5f) * 2 / count - 1));
            depths[i] = Physics.Ray(eye.Position, way, out var hit, camera.Far, camera.Mask) ? hit.Distance : camera.Far;
        }
        return depths;
    }
}
