/*
 * Uploads a mesh to the graphics card once and draws it from there. The constructor makes one
 * buffer for each vertex attribute, then one index buffer in which the triangles of the levels lie
 * end to end, all tied to a vertex array. Draw then needs only a range of indices, and Recolour
 * overwrites a stretch of the colours. The owner must call Free, for nothing here does.
 */
using Raylib_cs;

namespace Engine;

/// <summary>A mesh as the graphics card keeps it.</summary>
sealed unsafe class CardMesh
{
    /// <summary>
    /// Both the attribute's number and its index in the list of buffers, which holds only while the
    /// constructor adds places 0 to 3 in order.
    /// </summary>
    const int ColourPlace = 2;
    const int FloatType = 0x1406, ByteType = 0x1401;

    readonly uint id;
    readonly List<uint> buffers = [];
    /// <summary>
    /// Counted in indices, with one entry more than there are levels: levels of 300 and 120 give 0,
    /// 300, 420, so level 1 draws 420 - 300 = 120 from 300 on.
    /// </summary>
    readonly int[] levelStarts;

    /// <param name="levels">Its triangles in each level of <see cref="Detail"/>; without them it is always drawn whole.</param>
    public CardMesh(Mesh mesh, ushort[][]? levels)
    {
        levels ??= [mesh.Triangles];
        levelStarts = new int[levels.Length + 1];
        foreach (var (level, some) in levels.Index())
            levelStarts[level + 1] = levelStarts[level] + some.Length;
        id = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(id);
        Add(0, mesh.Positions, 3);
        Add(1, mesh.Normals, 3);
        Add(ColourPlace, mesh.Colours.Length > 0 ? mesh.Colours : White(mesh.Positions.Length), 4);
        Add(3, mesh.Shine.Length > 0 ? mesh.Shine : new Vector2[mesh.Positions.Length], 2);
        if (mesh.BoneIds.Length > 0)
        {
            Add(4, mesh.BoneIds, 4, shares: false);
            Add(5, mesh.BoneWeights, 4);
        }
        var triangles = new ushort[levelStarts[^1]];
        foreach (var (level, some) in levels.Index())
            some.CopyTo(triangles, levelStarts[level]);
        // Loaded while the vertex array is still enabled, since the array has to remember the
        // index buffer for Draw.
        fixed (ushort* first = triangles)
            buffers.Add(Rlgl.LoadVertexBufferElement(first, triangles.Length * sizeof(ushort), false));
        Rlgl.DisableVertexArray();
    }

    /// <summary>The frame that last drew it.</summary>
    public int LastUse { get; set; }

    public bool HasLevels => levelStarts.Length > 2;

    public void Draw(int level = 0)
    {
        level = HasLevels ? level : 0;
        Rlgl.EnableVertexArray(id);
        Rlgl.DrawVertexArrayElements(levelStarts[level], levelStarts[level + 1] - levelStarts[level], null);
    }

    /// <summary>Takes over a part of the colours.</summary>
    public void Recolour(byte[] colours, int from, int length)
    {
        // Both numbers count bytes, and the offset is the same in the array as in the buffer.
        fixed (byte* first = colours)
            Rlgl.UpdateVertexBuffer(buffers[ColourPlace], first + from, length, from);
    }

    public void Free()
    {
        foreach (var buffer in buffers)
            Rlgl.UnloadVertexBuffer(buffer);
        Rlgl.UnloadVertexArray(id);
    }

    void Add<T>(uint place, T[] values, int parts, bool shares = true) where T : unmanaged
    {
        fixed (T* first = values)
            buffers.Add(Rlgl.LoadVertexBuffer(first, values.Length * sizeof(T), false));
        // Bytes that are shares reach the shader divided by 255, so 255 becomes 1; with shares
        // false a 3 arrives as 3.
        Rlgl.SetVertexAttribute(place, parts, typeof(T) == typeof(byte) ? ByteType : FloatType, typeof(T) == typeof(byte) && shares, 0, 0);
        Rlgl.EnableVertexAttribute(place);
    }

    static byte[] White(int vertices)
    {
        var white = new byte[vertices * 4];
        Array.Fill(white, byte.MaxValue);
        return white;
    }
}
