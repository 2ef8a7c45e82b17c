namespace LOS;

/// <summary>Has some layers drawn by a second camera, after the mask has been laid on its own camera's picture.</summary>
public sealed class LOSLayerExcluder : Component
{
    /// <summary>What no cone colours.</summary>
    public int ExcludeMask;

    Camera? camera, excludeCamera;

    protected override void OnEnable() => enabled = (camera = Get<Camera>()).Alive();

    protected override void OnFirstStep()
    {
        var holder = Object.FindChildOrCreate("Exclude Camera");
        excludeCamera = holder.Get<Camera>().OrNone() ?? holder.Add<Camera>();
    }

    protected override void OnLateStep()
    {
        if (!excludeCamera.Alive() || !camera.Alive())
            return;
        excludeCamera.CopyFrom(camera);
        (excludeCamera.Mask, excludeCamera.Clears, excludeCamera.Order) = (ExcludeMask, false, camera.Order + 1);
        camera.Mask &= ~ExcludeMask;
    }
}
