/// <summary>Makes one mesh of all that is shown on and below its object.</summary>
public sealed class MeshCombine : Component
{
    /// <summary>Each part is taken as it stands in the world, and the whole goes to this object's renderer.</summary>
    public void Combine()
    {
        var parts = AllBelow<MeshRenderer>().FindAll(part => part.Mesh != null);
        if (parts.Sum(part => part.Mesh!.Positions.Length) > ushort.MaxValue + 1)
        {
            Log.Error($"The meshes below {Name} have too many corners for one.");
            return;
        }
        var (positions, normals) = (new List<Vector3>(), new List<Vector3>());
        var (triangles, colours) = (new List<ushort>(), new List<byte>());
        foreach (var part in parts)
        {
            var (mesh, first) = (part.Mesh!, positions.Count);
            Matrix4x4.Invert(part.Transform.Matrix, out var inverse);
            var turn = Matrix4x4.Transpose(inverse);
            positions.AddRange(mesh.Positions.Select(part.Transform.ToWorld));
            normals.AddRange(mesh.Normals.Select(normal => Maths.Normalise(Vector3.TransformNormal(normal, turn))));
            triangles.AddRange(mesh.Triangles.Select(corner => (ushort)(first + corner)));
            colours.AddRange(mesh.Colours is [] ? Enumerable.Repeat(byte.MaxValue, 4 * mesh.Positions.Length) : mesh.Colours);
        }
        var whole = Get<MeshRenderer>().OrNone() ?? Object.Add<MeshRenderer>();
        whole.Mesh = new([.. positions], [.. normals], [.. triangles]) { Colours = [.. colours] };
        Object.SetActive(true);
    }
}
