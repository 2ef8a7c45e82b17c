namespace Engine;

/// <summary>Shows a mesh at its object's place.</summary>
public class MeshRenderer : Renderer
{
    /// <summary>The model that it shows.</summary>
    public Mesh? Mesh;

    /// <summary>Stands in the way of the light from above.</summary>
    public bool CastsShadow = true;

    private protected override Bounds? LocalBounds => Mesh is { } mesh ? new(mesh.Low, mesh.High) : null;

    private protected override float Enter(Vector3 from, Vector3 direction) => Mesh!.Enter(Mesh.Positions, from, direction, out _);
}
