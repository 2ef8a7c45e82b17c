/// <summary>Gives the camera to a cutscene, and takes it back as it was.</summary>
public sealed class CutsceneCam : CameraControlBase
{
    public LookAtPointCam? inputController;

    /// <summary>None outside a battle: who may run there asks <c>Alive()</c>.</summary>
    public static CutsceneCam Instance { get; private set; } = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = this;
    }

    public void StartCutscene() => throw new NotImplementedException();
    public void EndCutscene(bool resetPosition, bool resetRotation, bool resetZoom, bool keepCutsceneCamera) =>
        throw new NotImplementedException();
    public void SetZoom(float zoom) => throw new NotImplementedException();
    public void SetTargetZoom(float zoom) => throw new NotImplementedException();
    public void SetRotationY(float rotationY) => throw new NotImplementedException();

    /// <summary>What the camera follows; none to give it back.</summary>
    public void SetCutsceneTransform(Transform? follow) => throw new NotImplementedException();
}
