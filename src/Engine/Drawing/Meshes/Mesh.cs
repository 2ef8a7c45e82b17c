namespace Engine;

/// <summary>
/// A surface of triangles as plain arrays, ready for upload: a figure, a wall, a floor. Never changed once made.
/// Space is left-handed (x east, y up, z north); figures look north and stand on y = 0.
/// </summary>
public sealed class Mesh : IAsset<Mesh>
{
    public required Vector3[] Positions { get; init; }
    public required Vector3[] Normals { get; init; }

    /// <summary>
    /// Three vertices for each triangle, ordered so that Cross(b - a, c - a) points out of the surface.
    /// Graphics cards of every age take 16 bits, so whoever merges beyond 65,536 vertices makes several meshes.
    /// </summary>
    public required ushort[] Triangles { get; init; }

    /// <summary>Red, green, blue and alpha of each vertex, a byte each; empty means white.</summary>
    public byte[] Colours { get; init; } = [];

    /// <summary>X: gloss from 0 (chalk) to 1 (wet). Y: glow, light of its own in its colour. Empty means dull.</summary>
    public Vector2[] Shine { get; init; } = [];

    /// <summary>Four bones for each vertex, as places in <see cref="Bones"/>; empty when the mesh is rigid.</summary>
    public byte[] BoneIds { get; init; } = [];

    /// <summary>How far each vertex follows each of its four bones, adding up to 1.</summary>
    public Vector4[] BoneWeights { get; init; } = [];

    public Bone[] Bones { get; init; } = [];

    /// <summary>The corners of the box that holds the mesh at rest.</summary>
    public Vector3 Low { get; }
    public Vector3 High { get; }

    [SetsRequiredMembers]
    public Mesh(Vector3[] positions, Vector3[] normals, ushort[] triangles)
    {
        (Positions, Normals, Triangles) = (positions, normals, triangles);
        if (positions.Length == 0)
            return;
        Low = High = positions[0];
        foreach (var p in positions)
            (Low, High) = (Vector3.Min(Low, p), Vector3.Max(High, p));
    }

    /// <summary>Where a ray first meets a triangle, from either side, as a share of its direction; infinity for a miss.</summary>
    /// <param name="positions">Its own, or where a pose has taken them.</param>
    internal float Enter(ReadOnlySpan<Vector3> positions, Vector3 from, Vector3 direction, out Vector3 normal)
    {
        var nearest = float.PositiveInfinity;
        normal = default;
        for (var i = 0; i < Triangles.Length; i += 3)
        {
            var corner = positions[Triangles[i]];
            var along = positions[Triangles[i + 1]] - corner;
            var across = positions[Triangles[i + 2]] - corner;
            var side = Vector3.Cross(direction, across);
            var slope = Vector3.Dot(along, side);
            if (MathF.Abs(slope) < 1e-9f)
                continue;
            var offset = from - corner;
            var u = Vector3.Dot(offset, side) / slope;
            var over = Vector3.Cross(offset, along);
            var v = Vector3.Dot(direction, over) / slope;
            var share = Vector3.Dot(across, over) / slope;
            if (u < 0 || v < 0 || u + v > 1 || share < 0 || share >= nearest)
                continue;
            nearest = share;
            normal = Vector3.Cross(along, across) * (slope > 0 ? 1 : -1);
        }
        return nearest;
    }

    static string IAsset<Mesh>.Folder => "models";

    static Mesh IAsset<Mesh>.Read(Node file) => new Figure(file).Kept();

    static Mesh IAsset<Mesh>.Draft(Node file) => new Figure(file).BareBones();
}

/// <summary>
/// A joint of a figure. Bones have no turn of their own at rest, so a pose is each bone's turn about its pivot.
/// Parents stand before their children; the first has the parent -1.
/// </summary>
public sealed record Bone(string Name, int Parent, Vector3 Pivot);
