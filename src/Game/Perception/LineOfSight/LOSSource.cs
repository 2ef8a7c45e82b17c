namespace LOS;

/// <summary>What becomes of the points that lie beside a source's view.</summary>
public enum PixelOperation { Clamp, Include, Exclude }

/// <summary>Something that looks, for the mask to draw and for objects to be seen by.</summary>
public interface ILOSSource
{
    Colour MaskColor { get; set; }
    float MaskIntensity { get; set; }
    bool MaskInvert { get; set; }
    float DistanceFade { get; set; }
    float MinVariance { get; set; }
    bool IsVisible { get; }
    Camera? SourceCamera { get; }
    Bounds CameraBounds { get; }
    SceneObject Object { get; }
    Vector4 SourceInfo { get; }
}

/// <summary>One cone of sight: a camera that never draws, and how what it takes in is coloured.</summary>
public sealed class LOSSource : Component, ILOSSource
{
    const int MIN_TEXTURE_SIZE = 1, MAX_TEXTURE_SIZE = 2048;

    DepthRow? depths;
    int placement = -1;

    /// <summary>The colour of what the source sees.</summary>
    [Data] public Colour MaskColor { get; set; } = Colour.White;

    /// <summary>How strongly the colour is laid on.</summary>
    [Data] public float MaskIntensity { get; set; } = 1;

    /// <summary>What the source doesn't see is coloured instead.</summary>
    [Data] public bool MaskInvert { get; set; }

    /// <summary>The rays with which it finds the walls, at medium quality.</summary>
    [Data] public int RenderTargetWidth { get; set => field = Math.Clamp(value, MIN_TEXTURE_SIZE, MAX_TEXTURE_SIZE); } = 128;

    /// <summary>The share of its range over which it fades out.</summary>
    [Data] public float DistanceFade { get; set => field = Math.Clamp(value, 0, 1); } = 0.1f;

    /// <summary>The share of its width over which it fades to either side.</summary>
    [Data] public float EdgeFade { get; set => field = Math.Clamp(value, 0, 1); } = 0.1f;

    /// <summary>What faces away from it is not seen.</summary>
    [Data] public bool ExcludeBackfaces { get; set; } = true;

    /// <summary>How gradually what faces away from the source is left out.</summary>
    [Data] public float BackfacesFade { get; set; } = 0.1f;

    /// <summary>Metres over which it fades behind a wall's face.</summary>
    [Data] public float MinVariance { get; set => field = Math.Clamp(value, 0, 1); } = 0.1f;

    /// <summary>What becomes of the points beside its view.</summary>
    [Data] public PixelOperation OutOfBoundArea { get; set; }

    /// <summary>It looks over low walls, and is never drawn.</summary>
    public bool isHighVisionSource;

    public Camera? SourceCamera { get; private set; }
    public Bounds CameraBounds { get; private set; }

    /// <summary>What the source took in when it last moved on screen.</summary>
    public Frustum FrustumPlanes { get; private set; }

    /// <summary>Its bounds meet the mask camera's view.</summary>
    public bool IsVisible { get; private set; } = true;

    /// <summary>Where the source stands, and how far it sees.</summary>
    public Vector4 SourceInfo => SourceCamera.Alive() ? new(Transform.Position, SourceCamera.Far) : default;

    /// <summary>How far it sees in each direction, from left to right.</summary>
    public float[] Depths(LOSQualityLevel quality) =>
        (depths ??= new()).Of(SourceCamera!, Math.Max(LOSHelper.CalculateRTSize(RenderTargetWidth, quality), 1));

    protected override void OnCreate() => SourceCamera = Get<Camera>();

    protected override void OnEnable()
    {
        LOSManager.Instance.AddLOSSource(this);
        if (!SourceCamera.Alive())
        {
            enabled = false;
            return;
        }
        LOSHelper.InitSourceCamera(SourceCamera);
        (CameraBounds, FrustumPlanes) = (LOSHelper.CalculateSourceBounds(SourceCamera), SourceCamera.Frustum);
    }

    protected override void OnDisable() => LOSManager.Instance.RemoveLOSSource(this);
    protected override void OnDestroy() => depths?.End();

    protected override void OnStep()
    {
        var hasMoved = placement != Transform.Version;
        placement = Transform.Version;
        if (hasMoved)
            CameraBounds = LOSHelper.CalculateSourceBounds(SourceCamera!);
        IsVisible = LOSMask.CameraFrustumPlanes.Takes(CameraBounds);
        if (hasMoved && IsVisible)
            FrustumPlanes = SourceCamera!.Frustum;
    }
}
