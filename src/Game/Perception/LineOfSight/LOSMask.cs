namespace LOS;

/// <summary>Lays the humans' cones on the picture, cut by the walls, for the first second of a battle.</summary>
public sealed class LOSMask : Component, IPictureEffect
{
    const float ShownSeconds = 1;

    /// <summary>No cone lies on anything below or above these heights, so no pixel there is asked.</summary>
    const float Lowest = -0.2f, Highest = 2.2f;

    /// <summary>Keeps the picture that the cones are laid on.</summary>
    public LOSBufferStorage? bufferStorage;

    /// <summary>Without this camera, a unit has a cone only while the high-vision quad of a tile that it sees is on.</summary>
    public Camera? highVisionCamera;

    /// <summary>Low draws the mask half as wide and high.</summary>
    public LOSQualityLevel QualityLevel = LOSQualityLevel.Medium;

    /// <summary>The mask has finer shades than the picture.</summary>
    public bool HDRMask = true;

    readonly Listening listening = new();
    Camera? camera;
    LOSStencilMask? stencilMask;

    /// <summary>What the mask camera took in when it last drew.</summary>
    public static Frustum CameraFrustumPlanes { get; private set; }

    protected override void OnCreate()
    {
        camera = Get<Camera>();
        listening.GameStart(OnGameStart);
    }

    protected override void OnEnable()
    {
        if (!camera.Alive() || !bufferStorage.Alive())
            enabled = false;
        else
            (CameraFrustumPlanes, stencilMask) = (camera.Frustum, Get<LOSStencilMask>());
    }

    protected override void OnDestroy() => listening.End();

    public void OnGameStart() => Run(PosGame());

    IEnumerator PosGame()
    {
        camera.OrNone()?.enabled = enabled = true;
        yield return Wait.Seconds(ShownSeconds);
        camera.OrNone()?.enabled = enabled = false;
    }

    public void Describe(PictureSteps steps)
    {
        CameraFrustumPlanes = camera!.Frustum;
        var mask = steps.Borrow(QualityLevel == LOSQualityLevel.Low ? 2 : 1, HDRMask);
        var view = LOSHelper.CalculateViewVectors(camera);
        var sources = LOSManager.Instance.LOSSources;
        sources.Sort(static (a, b) => a.SourceCamera!.Order.CompareTo(b.SourceCamera!.Order));

        if (highVisionCamera.Alive())
        {
            SwitchQuads(static seen => seen.highVisionTiles, true);
            SwitchQuads(static seen => seen.lowVisionTiles, false);
        }
        foreach (var source in sources)
            if (IsDrawn(source))
                RenderSourceToMask(source, steps.Add("fan", mask)
                    .Set("_FrustumRays", view.Rays).Set("_FrustumOrigins", view.Origins));
        if (highVisionCamera.Alive())
            SwitchQuads(static seen => seen.highVisionTiles, false);

        var spared = stencilMask.OrNone() is { enabled: true } stencil ? stencil.MaskTexture : null;
        steps.Add(spared is null ? "combine" : "combine SPARES", PictureSteps.Picture)
            .Set("_PreEffectTex", bufferStorage!.Buffer ?? steps.Copy()).Set("_MaskTex", mask)
            .Set("_StencilMask", spared ?? mask);
    }

    bool IsDrawn(LOSSource source) => source.OrNone() is { IsVisible: true, isHighVisionSource: false }
        && source.Above<EntityVision>().OrNone()?.lastVisionData is { } seen
        && seen.allVisionTiles.Exists(static tile => tile.isVisible)
        && (highVisionCamera.Alive()
            || seen.highVisionTiles.Exists(static tile => tile.tileFOW.highVisionQuad.OrNone() is { enabled: true }));

    static void SwitchQuads(Func<VisionData, List<Tile>> tilesOf, bool isOn)
    {
        foreach (var unit in LifeformManager.Instance.AllEntities)
            if (unit.Alive() && unit.faction == Faction.Human && unit.vision.Alive())
                foreach (var tile in tilesOf(unit.vision.lastVisionData))
                    if (tile.isVisible)
                        tile.tileFOW.highVisionQuad.OrNone()?.enabled = isOn;
    }

    void RenderSourceToMask(LOSSource source, PictureStep step)
    {
        var (eye, (low, high), colour) = (source.SourceCamera!, source.CameraBounds, source.MaskColor);
        step.Within = new(low with { Y = MathF.Max(low.Y, Lowest) }, high with { Y = MathF.Min(high.Y, Highest) });
        // These two colour what lies beside the cone as well.
        if (source.MaskInvert || source.OutOfBoundArea == PixelOperation.Include)
            step.Within = null;
        step.Blends = true;
        step.Set("_SourceDepthTex", source.Depths(QualityLevel))
            .Set("_SourceWorldProj", eye.View * eye.Projection)
            .Set("_SourceInfo", source.SourceInfo)
            .Set("_Settings", new Vector4(source.DistanceFade, source.EdgeFade, source.MinVariance, source.BackfacesFade))
            .Set("_Flags", new Vector4(source.OutOfBoundArea != PixelOperation.Clamp ? 1 : 0,
                source.OutOfBoundArea == PixelOperation.Exclude ? -1 : 1,
                source.MaskInvert ? 1 : 0, source.ExcludeBackfaces ? 1 : 0))
            .Set("_ColorMask", new Vector4(colour.R, colour.G, colour.B, colour.A) * source.MaskIntensity);
    }
}
