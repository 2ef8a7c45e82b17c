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
        if (Get<Camera>().OrNone() is not { } cam)
            return;
        var aspect = (float)Screen.Width / Screen.Height;
        var after = fov2Aspect.FindIndex(point => point.X >= aspect);
        var (from, to) = after < 0 ? (fov2Aspect[^1], fov2Aspect[^1]) : (fov2Aspect[Math.Max(after - 1, 0)], fov2Aspect[after]);
        cam.FieldOfView = from.X == to.X ? to.Y : float.Lerp(from.Y, to.Y, (aspect - from.X) / (to.X - from.X));
    }
}
