/// <summary>Lets the camera beside it see equally far to the sides on every shape of screen.</summary>
public sealed class HorizontalFOVLock : Component
{
    /// <summary>Degrees from left to right.</summary>
    public float fixedHorizontalFOV = 60;

    protected override void OnEnable() => Get<Camera>().OrNone()?.FieldOfView =
        2 * MathF.Atan(MathF.Tan(fixedHorizontalFOV / 2 / Maths.DegreesPerRadian) * Screen.Height / Screen.Width) * Maths.DegreesPerRadian;
}
