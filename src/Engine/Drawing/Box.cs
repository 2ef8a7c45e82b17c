namespace Engine;

/// <summary>A box of one metre each way around its object's place; by its scale a wall, a floor or a crate.</summary>
public sealed class Box : MeshRenderer
{
    static readonly Mesh cube = Cube();

    public Box() => Mesh = cube;

    static Mesh Cube()
    {
        Vector3[] sides = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];
        var (positions, normals, triangles) = (new List<Vector3>(), new List<Vector3>(), new List<ushort>());
        foreach (var side in sides)
        {
            var up = MathF.Abs(side.Y) > 0 ? Vector3.UnitZ : Vector3.UnitY;
            var along = Vector3.Cross(up, side);
            var first = positions.Count;
            positions.AddRange([side - along - up, side + along - up, side + along + up, side - along + up]);
            normals.AddRange([side, side, side, side]);
            foreach (var corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3])
                triangles.Add((ushort)(first + corner));
        }
        return new([.. positions.Select(corner => corner / 2)], [.. normals], [.. triangles]);
    }
}
