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
