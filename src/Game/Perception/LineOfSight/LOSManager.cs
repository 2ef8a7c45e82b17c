namespace LOS;

/// <summary>Knows the sources that are switched on, and the renderers that the mask must spare.</summary>
public sealed class LOSManager
{
    const int FirstCapacity = 512;

    readonly List<LOSStencilRenderer> stencilRenderers = [];
    readonly Dictionary<Camera, CullingGroup> cullingGroups = [];

    /// <summary>In the order of the renderers: the middle, and as W the radius.</summary>
    Vector4[] boundingSpheres = new Vector4[FirstCapacity];

    /// <summary>Told while the renderer is still listed.</summary>
    public readonly EventList<LOSStencilRenderer> StencilRendererRemoved = new();

    public static LOSManager Instance => field ??= new();

    public List<LOSSource> LOSSources { get; } = [];
    public int CameraCount => LOSSources.Count;
    public int ActiveCameraCount => LOSSources.Count(static source => source.IsVisible);

    public ReadOnlySpan<Vector4> BoundingSpheres => boundingSpheres.AsSpan(0, stencilRenderers.Count);

    public LOSStencilRenderer? this[int index] => index >= 0 && index < stencilRenderers.Count ? stencilRenderers[index] : null;

    public void AddLOSSource(LOSSource source) => LOSSources.Add(source);
    public void RemoveLOSSource(LOSSource source) => LOSSources.Remove(source);

    public int GetIndexOf(LOSStencilRenderer renderer) => stencilRenderers.IndexOf(renderer);

    public void AddLOSStencilRenderer(LOSStencilRenderer renderer)
    {
        if (stencilRenderers.Count == boundingSpheres.Length)
            Array.Resize(ref boundingSpheres, boundingSpheres.Length * 2);
        boundingSpheres[stencilRenderers.Count] = renderer.RendererBoundingSphere;
        stencilRenderers.Add(renderer);
    }

    /// <summary>The last renderer of the list takes the place of the removed one.</summary>
    public void RemoveLOSStencilRenderer(LOSStencilRenderer renderer)
    {
        if (GetIndexOf(renderer) is not (>= 0 and var index))
            return;
        StencilRendererRemoved.Raise(renderer);
        var last = stencilRenderers.Count - 1;
        (stencilRenderers[index], boundingSpheres[index]) = (stencilRenderers[last], boundingSpheres[last]);
        stencilRenderers.RemoveAt(last);
        foreach (var group in cullingGroups.Values)
            group.EraseSwapBack(index, last);
    }

    public void UpdateBoundingSpheres()
    {
        for (var i = 0; i < stencilRenderers.Count; i++)
            if (stencilRenderers[i].OrNone() is { IsStatic: false } renderer && renderer.TakeChange())
                boundingSpheres[i] = renderer.RendererBoundingSphere;
    }

    public CullingGroup AddCullingGroup(Camera camera) => GetCullingGroup(camera) ?? (cullingGroups[camera] = new(camera));
    public CullingGroup? GetCullingGroup(Camera camera) => cullingGroups.GetValueOrDefault(camera);
    public void RemoveCullingGroup(Camera camera) => cullingGroups.Remove(camera);

    public bool IsLOSStencilRendererVisible(LOSStencilRenderer renderer, Camera camera) =>
        GetCullingGroup(camera)?.IsVisible(GetIndexOf(renderer)) == true;
}
