/// <summary>Fits a camera's field of view to the shape of the screen.</summary>
public sealed class AspectRatioBasedFOV : Component
{
    /// <summary>Degrees for each shape of the screen, which is its width by its height.</summary>
    public Curve fov2Aspect = new();

    protected override void OnCreate() => Fit();
    protected override void OnStep() => Fit();

    void Fit()
    {
        if (Get<Camera>().OrNone() is { } cam && fov2Aspect.Keys.Count > 0)
            cam.FieldOfView = fov2Aspect.At((float)Screen.Width / Screen.Height);
    }
}
