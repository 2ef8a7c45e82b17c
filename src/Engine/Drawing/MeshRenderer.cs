namespace Engine;

/// <summary>Shows a mesh at its object's place.</summary>
public class MeshRenderer : Renderer
{
    public Mesh? Mesh;
    public bool CastsShadow = true;

    private protected override Bounds? LocalBounds => Mesh is { } mesh ? new(mesh.Low, mesh.High) : null;
}
