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
    public void SetFOV(float _degrees) => Lens.OrNone()?.mainCamera.FieldOfView = _degrees;
    public void SetTargetZoom(float _zoom) => Rig.OrNone()?.SetTargetZoom(_zoom);
    public void SetCameraRotation(float _yaw) => Rig.OrNone()?.SetRotationY(_yaw - diagonal);
    public void EnableRoof() => Roof.Instance.OrNone()?.EnableRoof();
    public void DisableRoof() => Roof.Instance.OrNone()?.DisableRoof();

    public void EndCameraOverride()
    {
        if (Lens.Alive())
            SetFOV(Lens.originalFOV);
        Rig.OrNone()?.DisableCutsceneCamera();
    }

    public void LerpFOV(float _degrees)
    {
        if (!Lens.Alive())
            return;
        // Every zoom before has left it run out.
        CameraManager.ZoomTimer = 0;
        Run(Lens.FOVZoom(_degrees, 1));
    }

    public void SetFocusPoint(string _name)
    {
        if (cutscene.focusPoints.Living().Find(point => point.Name == _name).OrNone() is { } own)
            own.Begin();
        else if (Extra(_name).OrNone() is { } extra)
            extra.Get<FocusPoint>().OrNone()?.Begin();
        else
            Log.Error($"Focus point: {_name} not found for cutscene {cutscene.cutsceneName}");
    }

    public void FadeToBlack(float _seconds)
    {
        cutscene.fadeFromAfterSkip = false;
        if (!cutscene.skipping)
            Cutscene.fadePanel.OrNone()?.FadeIn(_seconds);
    }

    public void FadeFromBlack(float _seconds)
    {
        cutscene.fadeFromAfterSkip = true;
        if (!cutscene.skipping)
            Cutscene.fadePanel.OrNone()?.FadeOut(_seconds);
    }

    public void ChangeScheme(ClipEvent _event)
    {
        if (SchemeManager.Instance.OrNone() is { } lighting)
            lighting.StartSchemeChange(_event.Int, _event.Float);
        else
            Log.Error($"{cutscene.Name} changes the scheme, but the level has no SchemeManager.");
    }

    SceneObject? Extra(string? name) => cutscene.extraObjects.Find(extra => extra.Alive() && extra.Name == name);
}
