/// <summary>Fits a camera's field of view to the shape of the screen.</summary>
public sealed class AspectRatioBasedFOV : Component
{
    /// <summary>
    /// Each a shape of the screen, as its width by its height, and the degrees for it, from narrow to wide; between two
    /// of them it is a mixture.
    /// </summary>
    public List<Vector2> fov2Aspect = [];

    protected override void OnCreate() => Fit();
    protected override void OnStep() => Fit();

    void Fit()
    {
        if (Get<Camera>().OrNone() is { } cam && fov2Aspect.Count > 0)
            cam.FieldOfView = At((float)Screen.Width / Screen.Height);
    }

    float At(float aspect)
    {
        var before = fov2Aspect[0];
        foreach (var point in fov2Aspect)
        {
            if (point.X >= aspect)
                return point == before ? point.Y : float.Lerp(before.Y, point.Y, (aspect - before.X) / (point.X - before.X));
            before = point;
        }
        return before.Y;
    }
}
