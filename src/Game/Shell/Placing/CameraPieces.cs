/// <summary>Stays before the main camera of whatever scene is open.</summary>
public sealed class AttachToSceneCamera : Component
{
    static AttachToSceneCamera? instance;

    /// <summary>Scales the camera's forward direction, axis by axis.</summary>
    public Vector3 adjustedPosition;

    /// <summary>Added to the camera's angles.</summary>
    public Vector3 adjustedRotation;

    Camera? mainCamera;

    public static AttachToSceneCamera? Instance => instance;

    protected override void OnCreate()
    {
        if (TheOne.FirstWins(ref instance, this))
            Object.Survive();
    }

    protected override void OnEnable() => Scenes.WhenLoaded.Add(FindCamera);
    protected override void OnDisable() => Scenes.WhenLoaded.Remove(FindCamera);

    protected override void OnStep()
    {
        if (mainCamera.OrNone()?.Transform.OrNone() is { } eye)
            (Transform.LocalAngles, Transform.LocalPosition) =
                (eye.Angles + adjustedRotation, eye.Position + eye.Forward * adjustedPosition);
    }

    void FindCamera(Scene _) => mainCamera = Camera.Main;
}

/// <summary>Lets the camera beside it see equally far to the sides on every shape of screen.</summary>
public sealed class HorizontalFOVLock : Component
{
    /// <summary>Degrees from left to right.</summary>
    public float fixedHorizontalFOV = 60;

    protected override void OnEnable() => Get<Camera>().OrNone()?.FieldOfView =
        2 * MathF.Atan(MathF.Tan(fixedHorizontalFOV / 2 / Maths.DegreesPerRadian) * Screen.Height / Screen.Width) * Maths.DegreesPerRadian;
}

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

/// <summary>Brightens or darkens what the camera beside it sees.</summary>
public sealed class BrightnessEffect : Component
{
    /// <summary>How bright the picture becomes; 1 changes nothing.</summary>
    public float brightness = 1;

    protected override void OnLateStep() => Get<Camera>().OrNone()?.Brightness = brightness;
    protected override void OnDisable() => Get<Camera>().OrNone()?.Brightness = 1;
}
