namespace LOS;

/// <summary>No cone colours this object's mesh.</summary>
public sealed class LOSStencilRenderer : Component
{
    /// <summary>Unless it is static, it gets a material of its own and is drawn by itself.</summary>
    public bool IsDynamicBatchingDisabled;

    /// <summary>It never moves.</summary>
    public bool IsStatic;

    int placement;

    public MeshRenderer? Renderer { get; private set; }

    /// <summary>The ball around the mesh: its middle, and as W its radius.</summary>
    public Vector4 RendererBoundingSphere => Renderer.OrNone() is { Bounds: { Size: var size } box }
        ? new(box.Centre, MathF.Max(size.X, MathF.Max(size.Y, size.Z)) / 2)
        : default;

    /// <summary>Whether it has moved since this was last asked.</summary>
    internal bool TakeChange() => placement != (placement = Transform.Version);

    protected override void OnEnable()
    {
        if (!(Renderer = Get<MeshRenderer>()).Alive())
        {
            enabled = false;
            return;
        }
        if (IsDynamicBatchingDisabled && !IsStatic)
            Renderer!.Material = Renderer.OwnMaterial;
        LOSManager.Instance.AddLOSStencilRenderer(this);
    }

    protected override void OnDisable() => LOSManager.Instance.RemoveLOSStencilRenderer(this);
}
