/// <summary>Has a say in the camera's view while it is enabled; the later one wins.</summary>
public abstract class CameraControlBase : GameBehaviour
{
    /// <summary>From there on inwards something is well in view, as a share of the picture's height from its edge.</summary>
    const float margin = 0.12f;

    protected CameraManager manager { get; private set; } = null!;

    /// <summary>How many times as fast the camera travels, beside what the clock does.</summary>
    protected static float Hurry => CutsceneManager.IsCutsceneSkipping ? Cutscene.SkipSpeed : 1;

    protected override void OnCreate()
    {
        base.OnCreate();
        manager = Above<CameraManager>(inactive: true)!;
    }

    public virtual void OnUpdate(CameraData data) { }

    protected static bool IsAnyEnabled(List<CameraControlBase> cams) => cams.Exists(static cam => cam.IsActiveAndEnabled);

    protected static bool IsUnderMouse => Input.LastDevice is Device.Mouse or Device.Keyboard;

    /// <summary>
    /// Under a mouse the floor doesn't move for what is well in view, and behind no panel: the next click would land on another tile.
    /// </summary>
    public static bool KeepsStillFor(Transform thing) => KeepsStillFor(thing.Position);

    protected static bool KeepsStillFor(Vector3 place)
    {
        if (!IsUnderMouse || Camera.Main.OrNone() is not { } eye)
            return false;
        var (seen, edge) = (eye.ToScreen(place).AsVector2(), new Vector2(Screen.Height * margin));
        return seen == Vector2.Clamp(seen, edge, new Vector2(Screen.Width, Screen.Height) - edge) && !Interface.At(seen).Alive();
    }
}

/// <summary>Moves the point on the floor that the camera looks at.</summary>
public interface ILookAtPointController
{
    bool IsOverriding { get; }

    /// <param name="old">Where the frame began.</param>
    /// <param name="proposed">What those before wanted: answered as it is, it stays theirs.</param>
    Vector3 DoMovement(Vector3 old, Vector3 proposed);

    /// <summary>A share of the whole way in; 0 for none.</summary>
    float ExtraZoom { get; }
}
