/*
 * Bakes the vertices of many still meshes into shared buffers in world space, so that drawing
 * needs no matrix for each. Take and Release only change the list of members and mark the chunk
 * stale; until Refresh rebuilds it, Draw shows the old parts. Refresh also numbers the members
 * through Still.First, by which Repaint finds a member's colours and changes them without a
 * rebuild.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Meshes of one material in one part of the level, joined so that a few calls draw them all.</summary>
sealed class Chunk(Material material, int layer, bool castsShadow)
{
    /// <summary>Corners are named by 16 bits.</summary>
    public const int Most = ushort.MaxValue;

    readonly List<Still> members = [];
    /// <summary>
    /// First counts vertices over the whole chunk, as Still.First does. The colours are kept so
    /// that Repaint can change a stretch and send it.
    /// </summary>
    readonly List<(CardMesh Copy, byte[] Colours, int First)> parts = [];

    public Material Material => material;
    public int Layer => layer;
    public bool CastsShadow => castsShadow;
    public Bounds Bounds { get; private set; }

    /// <summary>Something has joined or left since it was last put together.</summary>
    public bool IsStale { get; private set; }

    public void Take(Still still)
    {
        still.Chunk = this;
        still.First = -1;
        members.Add(still);
        IsStale = true;
    }

    public void Release(Still still)
    {
        still.Chunk = null;
        members.Remove(still);
        IsStale = true;
    }

    /// <summary>Writes the colours of one member anew, as when fog falls on it.</summary>
    public void Repaint(Still still)
    {
        // Refresh will paint every member anyway, and until then First may be -1 or out of date.
        if (IsStale)
            return;
        // With parts that start at 0 and 60000, a member whose First is 62000 lies in the second,
        // 2000 vertices or 8000 bytes in.
        var part = parts.FindLast(part => part.First <= still.First);
        var from = (still.First - part.First) * 4;
        var length = still.Renderer.Mesh!.Positions.Length * 4;
        Paint(still, part.Colours.AsSpan(from, length));
        part.Copy.Recolour(part.Colours, from, length);
    }

    /// <summary>Puts the chunk together anew. False when nothing is left in it.</summary>
    public bool Refresh()
    {
        IsStale = false;
        foreach (var (copy, _, _) in parts)
            copy.Free();
        parts.Clear();
        for (int next = 0, first = 0; next < members.Count;)
        {
            var from = next;
            var size = 0;
            // Meshes of 40000, 20000 and 10000 vertices give parts of 60000 and 10000. A mesh
            // larger than Most would fit no part and the outer loop would not end, so StillMeshes
            // keeps such meshes out.
            while (next < members.Count && size + members[next].Renderer.Mesh!.Positions.Length <= Most)
            {
                members[next].First = first + size;
                size += members[next++].Renderer.Mesh!.Positions.Length;
            }
            var some = members.GetRange(from, next - from);
            var mesh = Join(some, size);
            // The first part starts the bounds afresh, so that members which have left no longer
            // count.
            Bounds = from == 0 ? new(mesh.Low, mesh.High) : Bounds.With(new Bounds(mesh.Low, mesh.High));
            parts.Add((new CardMesh(mesh, [.. Enumerable.Range(0, Detail.Levels).Select(level => Triangles(some, level))]), mesh.Colours, first));
            first += size;
        }
        return members.Count > 0;
    }

    public void Draw(int level)
    {
        foreach (var (copy, _, _) in parts)
            copy.Draw(level);
    }

    /// <summary>Their vertices only.</summary>
    static Mesh Join(List<Still> members, int size)
    {
        var positions = new Vector3[size];
        var normals = new Vector3[size];
        var colours = new byte[size * 4];
        var shine = new Vector2[size];
        var at = 0;
        foreach (var still in members)
        {
            var mesh = still.Renderer.Mesh!;
            var matrix = still.Renderer.Transform.Matrix;
            Matrix4x4.Invert(matrix, out var back);
            // Normals take the transposed inverse, else uneven scaling would tilt them off their
            // surface.
            var turn = Matrix4x4.Transpose(back);
            for (var i = 0; i < mesh.Positions.Length; i++)
            {
                positions[at + i] = Vector3.Transform(mesh.Positions[i], matrix);
                normals[at + i] = Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], turn));
            }
            mesh.Shine.CopyTo(shine, at);
            Paint(still, colours.AsSpan(at * 4, mesh.Positions.Length * 4));
            at += mesh.Positions.Length;
        }
        return new(positions, normals, []) { Colours = colours, Shine = shine };
    }

    static ushort[] Triangles(List<Still> members, int level)
    {
        var triangles = new List<ushort>();
        foreach (var still in members)
        {
            // Indices count from the start of the part, not of the chunk, to fit 16 bits. Refresh
            // must have set First before this runs.
            var (own, first) = (Detail.Of(still.Renderer.Mesh!)![level], still.First - members[0].First);
            // A mirrored mesh turns its triangles round.
            var (second, third) = still.Renderer.Transform.Matrix.GetDeterminant() < 0 ? (2, 1) : (1, 2);
            for (var i = 0; i < own.Length; i += 3)
                triangles.AddRange((ushort)(first + own[i]), (ushort)(first + own[i + second]), (ushort)(first + own[i + third]));
        }
        return [.. triangles];
    }

    static void Paint(Still still, Span<byte> colours)
    {
        var own = still.Renderer.Mesh!.Colours;
        if (own.Length == 0)
        {
            MemoryMarshal.Cast<byte, uint>(colours).Fill(still.Paint);
            return;
        }
        // The shift picks the channel: for i = 5 it is 5 % 4 * 8 = 8, the green. A colour of 200
        // under a tint of 128 becomes 200 * 128 / 255 = 100.
        for (var i = 0; i < colours.Length; i++)
            colours[i] = (byte)(own[i] * (still.Paint >> i % 4 * 8 & 255) / 255);
    }
}
