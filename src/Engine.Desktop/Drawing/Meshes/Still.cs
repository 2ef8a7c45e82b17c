namespace Engine;

/// <summary>How a mesh stood when it was last looked at, and the chunk that has taken it in because it never moves.</summary>
sealed class Still(MeshRenderer renderer)
{
    const int FramesAfterMove = 60;

    int version = renderer.Transform.Version, layer = renderer.Object.Layer;
    Mesh? mesh = renderer.Mesh;
    Material? material = renderer.Material;

    public MeshRenderer Renderer { get; } = renderer;
    public Chunk? Chunk { get; set; }

    /// <summary>Its first vertex in the chunk.</summary>
    public int First { get; set; }

    /// <summary>
    /// From this frame on it counts as still: at once for a new one, since most stay where they are put, and to be drawn alone
    /// for a single picture would take shaders that nothing needs afterwards.
    /// </summary>
    public int From { get; private set; }

    /// <summary>Its tint, and as the last byte how much of it is seen: nothing when it is hidden or switched off.</summary>
    public uint Paint { get; private set; }

    /// <summary>A chunk is whole, opaque where its material is, opens before figures, and forgets the axes of its meshes.</summary>
    bool CanShareADraw => Renderer is { Dissolve: 0, Tint.A: >= 1, StaysInView: false, Material.FollowsMesh: false };

    public bool HasMoved()
    {
        if (version == Renderer.Transform.Version && mesh == Renderer.Mesh && material == Renderer.Material
            && layer == Renderer.Object.Layer && CanShareADraw)
            return false;
        From = Time.Frame + FramesAfterMove;
        (version, mesh, material, layer) = (Renderer.Transform.Version, Renderer.Mesh, Renderer.Material, Renderer.Object.Layer);
        return true;
    }

    public bool HasNewPaint()
    {
        var tint = Renderer.Tint;
        var paint = Byte(tint.R) | Byte(tint.G) << 8 | Byte(tint.B) << 16 | Byte(Renderer.Seen) << 24;
        if (paint == Paint)
            return false;
        Paint = paint;
        return true;

        static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255);
    }
}
