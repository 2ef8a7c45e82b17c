namespace LOS;

/// <summary>Draws where the stencil renderers are seen in its camera's picture, for the mask after it to spare them.</summary>
public sealed class LOSStencilMask : Component, IPictureEffect
{
    Camera? camera;
    CullingGroup? group;

    /// <summary>The stencil renderers' meshes that the camera has in view.</summary>
    public List<MeshRenderer> Drawn { get; } = [];

    /// <summary>None when there is nothing to spare.</summary>
    public Scratch? MaskTexture { get; private set; }

    static LOSManager Manager => LOSManager.Instance;

    protected override void OnEnable()
    {
        if (!(camera = Get<Camera>()).Alive())
        {
            enabled = false;
            return;
        }
        CheckSettings(camera!);
        group = Manager.AddCullingGroup(camera!);
        group.onStateChanged.Add(OnStateChanged);
        Manager.StencilRendererRemoved.Add(Forget);
    }

    protected override void OnDisable()
    {
        if (group is null)
            return;
        Manager.StencilRendererRemoved.Remove(Forget);
        Manager.RemoveCullingGroup(camera!);
        Drawn.Clear();
        (group, MaskTexture) = (null, null);
    }

    public static void CheckSettings(Camera camera)
    {
        if ((camera.Borrows.OrNone() ?? camera).OrNone() is { Clears: false } or { Background.A: 0 })
            Log.Error("The Camera Clear Flags should be set to Solid Color or SkyBox.");
    }

    public void Describe(PictureSteps steps)
    {
        Manager.UpdateBoundingSpheres();
        group!.Look(Manager.BoundingSpheres);
        MaskTexture = Drawn.Count > 0 ? steps.Silhouettes(Drawn) : null;
    }

    void OnStateChanged(int index, bool isVisible)
    {
        if (Manager[index].OrNone() is not { } stencil)
            return;
        if (isVisible)
            Drawn.Add(stencil.Renderer!);
        else
            Forget(stencil);
    }

    void Forget(LOSStencilRenderer stencil) => Drawn.Remove(stencil.Renderer!);
}
