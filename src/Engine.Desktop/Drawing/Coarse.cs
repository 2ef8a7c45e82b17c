namespace Engine;

/// <summary>Fewer triangles for the same shape: most of a figure's are too small to show in its shadow.</summary>
static class Coarse
{
    /// <summary>Metres; less than the distance from a surface at which the shader looks for its shadow.</summary>
    const float Cell = 0.045f;

    /// <summary>The corners within one cell become one, and triangles that lose a corner by that are left out.</summary>
    public static List<ushort> Triangles(Mesh mesh)
    {
        var firsts = new Dictionary<(int, int, int, int Side, int Bone), ushort>();
        var standIns = new ushort[mesh.Positions.Length];
        for (var i = 0; i < standIns.Length; i++)
        {
            var cell = Vector3.Round(mesh.Positions[i] / Cell);
            var bone = mesh.BoneIds.Length > 0 ? mesh.BoneIds[i * 4] : 0;
            // Kept apart by side, or a barrel or a leaf would vanish; and by bone, or limbs would stick together.
            var key = ((int)cell.X, (int)cell.Y, (int)cell.Z, Side(mesh.Normals[i]), bone);
            standIns[i] = firsts.TryAdd(key, (ushort)i) ? (ushort)i : firsts[key];
        }
        var triangles = new List<ushort>();
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (standIns[mesh.Triangles[i]], standIns[mesh.Triangles[i + 1]], standIns[mesh.Triangles[i + 2]]);
            if (a != b && b != c && c != a)
                triangles.AddRange(a, b, c);
        }
        return triangles;
    }

    static int Side(Vector3 normal)
    {
        var size = Vector3.Abs(normal);
        var axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        return normal[axis] < 0 ? axis : axis + 3;
    }
}
