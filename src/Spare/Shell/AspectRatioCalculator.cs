/// <summary>Logs the field of view that suits a screen's height; it changes no camera.</summary>
public sealed class AspectRatioCalculator : Component
{
    const float distance = 771.2f;

    /// <summary>The screen's height, in pixels.</summary>
    public float height = 1080;

    public float calculateFOV()
    {
        Log.Info($"{distance} {(float)Screen.Width / Screen.Height}");
        return 2 * MathF.Atan(height / 2 / distance) * Maths.DegreesPerRadian;
    }

    protected override void OnEnable() => Log.Info($"{Screen.Width} {Screen.Height} {calculateFOV()}");
}
