using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Flat areas that go to the graphics card together: all of a frame in one piece, for some drivers wait whenever something is
/// written over what they still draw.
/// </summary>
sealed unsafe class Quads
{
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Vertex(Vector2 Position, Vector2 Place, uint Colour, Vector4 Box, Vector4 Round);

    const int FloatType = 0x1406, ByteType = 0x1401;

    readonly uint array = Rlgl.LoadVertexArray();
    Vertex[] vertices = new Vertex[6 * 1024];
    int room;
    uint buffer;

    /// <summary>Where the area that is being drawn lies.</summary>
    public Matrix3x2 Matrix { get; set; }

    /// <summary>What may be seen of the area that is being drawn, in its own space.</summary>
    public Area Cut { get; set; }

    /// <summary>How many corners there are so far.</summary>
    public int Count { get; private set; }

    /// <param name="area">In the space of <see cref="Matrix"/>, y up.</param>
    /// <param name="low">What the shader gets at the area's lower left corner.</param>
    /// <param name="high">What it gets at the upper right one.</param>
    public void Add(Area area, Vector2 low, Vector2 high, Colour upper, Colour lower, Vector4 box = default, Vector4 round = default)
    {
        var seen = area.Cut(Cut);
        // A panel that has faded out, or only takes clicks, would cost as much as one over the whole picture.
        if (seen.Low.X >= seen.High.X || seen.Low.Y >= seen.High.Y || upper.A <= 0 && lower.A <= 0)
            return;
        if (Count + 6 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        var (start, size, way) = (area.Low, area.High - area.Low, high - low);
        Vertex a = Corner(seen.Low), b = Corner(new(seen.High.X, seen.Low.Y)), c = Corner(seen.High), d = Corner(new(seen.Low.X, seen.High.Y));
        vertices[Count++] = a;
        vertices[Count++] = b;
        vertices[Count++] = c;
        vertices[Count++] = a;
        vertices[Count++] = c;
        vertices[Count++] = d;

        Vertex Corner(Vector2 at)
        {
            var share = (at - start) / size;
            return new(Vector2.Transform(at, Matrix), low + way * share, Pack(upper == lower ? upper : Colour.Lerp(lower, upper, share.Y)), box, round);
        }
    }

    /// <summary>Hands them over to be drawn, and begins anew.</summary>
    public void Upload()
    {
        if (vertices.Length > room)
            Grow();
        fixed (Vertex* first = vertices)
            Rlgl.UpdateVertexBuffer(buffer, first, Count * sizeof(Vertex), 0);
        Count = 0;
    }

    public void Draw(int first, int end)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(first, end - first);
    }

    void Grow()
    {
        if (buffer != 0)
            Rlgl.UnloadVertexBuffer(buffer);
        room = vertices.Length;
        Rlgl.EnableVertexArray(array);
        buffer = Rlgl.LoadVertexBuffer(null, room * sizeof(Vertex), true);
        uint number = 0;
        var offset = 0;
        foreach (var (parts, type) in new[] { (2, FloatType), (2, FloatType), (4, ByteType), (4, FloatType), (4, FloatType) })
        {
            Rlgl.SetVertexAttribute(number, parts, type, type == ByteType, sizeof(Vertex), offset);
            Rlgl.EnableVertexAttribute(number++);
            offset += type == ByteType ? parts : parts * sizeof(float);
        }
    }

    /// <summary>Already multiplied by its opacity.</summary>
    static uint Pack(Colour colour)
    {
        var opacity = Math.Clamp(colour.A, 0, 1);
        return Byte(colour.R * opacity) | Byte(colour.G * opacity) << 8 | Byte(colour.B * opacity) << 16 | Byte(opacity) << 24;

        static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
    }
}
