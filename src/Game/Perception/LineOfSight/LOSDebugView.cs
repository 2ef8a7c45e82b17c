namespace LOS;

/// <summary>Shows in place of its camera's picture what the mask knows of each point of it.</summary>
public sealed class LOSDebugView : Component, IPictureEffect
{
    public enum Mode { None, CameraNormals, CameraDepth, WorldPosition }

    /// <summary>What is shown.</summary>
    public Mode mode;

    public void Show(Mode wanted) => mode = wanted;

    public void Describe(PictureSteps steps)
    {
        if (mode == Mode.None)
            return;
        var (rays, origins) = LOSHelper.CalculateViewVectors(Get<Camera>()!);
        var shown = steps.Borrow();
        steps.Add(mode switch { Mode.CameraNormals => "probe NORMALS", Mode.CameraDepth => "probe DEPTHS", _ => "probe" }, shown)
            .Set("_FrustumRays", rays).Set("_FrustumOrigins", origins);
        // By way of a scratch picture: nothing can draw into the picture while it reads its depths.
        steps.Add("copy", PictureSteps.Picture).Set("original", shown);
    }
}
