/// <summary>Has a say in the camera's view while it is enabled; the later one wins.</summary>
public abstract class CameraControlBase : GameBehaviour
{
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
