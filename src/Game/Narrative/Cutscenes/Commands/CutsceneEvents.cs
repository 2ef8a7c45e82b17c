/// <summary>The commands of a cutscene's clip, which calls them by name. It lies on the rig, beside the clip's player.</summary>
public sealed partial class CutsceneEvents : Component
{
    /// <summary>The camera's heading is counted from a diagonal.</summary>
    const float diagonal = 45;

    Cutscene cutscene = null!;

    static CutsceneCam? Rig => CutsceneCam.Instance;
    static CameraManager? Lens => CameraManager.Instance;

    protected override void OnCreate() => cutscene = Above<Cutscene>(inactive: true)!;

    public void BeginCameraOverride() => Rig.OrNone()?.SetCutsceneTransform(cutscene.CameraOverride);
    public void ResetCameraTransform() => Rig.OrNone()?.ResetCameraTransform();
    public void CAMERA_OVERRIDE_SKIP() => cutscene.HoldCameraForCut();
    public void SetFOV(float degrees) => Lens.OrNone()?.mainCamera.FieldOfView = degrees;
    public void SetTargetZoom(float zoom) => Rig.OrNone()?.SetTargetZoom(zoom);
    public void SetCameraRotation(float yaw) => Rig.OrNone()?.SetRotationY(yaw - diagonal);
    public void EnableRoof() => Roof.Instance.OrNone()?.EnableRoof();
    public void DisableRoof() => Roof.Instance.OrNone()?.DisableRoof();

    public void EndCameraOverride()
    {
        if (Lens.Alive())
            SetFOV(Lens.originalFOV);
        Rig.OrNone()?.DisableCutsceneCamera();
    }

    public void LerpFOV(float degrees)
    {
        if (!Lens.Alive())
            return;
        // Every zoom before has left it run out.
        CameraManager.ZoomTimer = 0;
        Run(Lens.FOVZoom(degrees, 1));
    }

    public void SetFocusPoint(string name)
    {
        if (cutscene.focusPoints.Living().Find(point => point.Name == name).OrNone() is { } own)
            own.Begin();
        else if (Extra(name).OrNone() is { } extra)
            extra.Get<FocusPoint>().OrNone()?.Begin();
        else
            Log.Error($"Focus point: {name} not found for cutscene {cutscene.cutsceneName}");
    }

    public void FadeToBlack(float seconds)
    {
        cutscene.fadeFromAfterSkip = false;
        if (!cutscene.skipping)
            Cutscene.fadePanel.OrNone()?.FadeIn(seconds);
    }

    public void FadeFromBlack(float seconds)
    {
        cutscene.fadeFromAfterSkip = true;
        if (!cutscene.skipping)
            Cutscene.fadePanel.OrNone()?.FadeOut(seconds);
    }

    public void ChangeScheme(ClipEvent call)
    {
        if (SchemeManager.Instance.OrNone() is { } lighting)
            lighting.StartSchemeChange(call.Int, call.Float);
        else
            Log.Error($"{cutscene.Name} changes the scheme, but the level has no SchemeManager.");
    }

    SceneObject? Extra(string? name) => cutscene.extraObjects.Find(extra => extra.Alive() && extra.Name == name);
}
