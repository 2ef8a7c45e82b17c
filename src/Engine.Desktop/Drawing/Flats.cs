using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Marks on the floor, sparks, smoke and beams: flat pictures, sorted and drawn in few calls after all that is solid.</summary>
sealed unsafe partial class Flats
{
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Vertex(Vector3 Position, Vector2 Place, uint Colour);

    const int FloatType = 0x1406, ByteType = 0x1401;

    /// <summary>How opaque a mark that stays in view is behind what doesn't open.</summary>
    const float Hidden = 0.4f;

    readonly Dictionary<FlatPattern, ShaderProgram> shaders = new()
    {
        [FlatPattern.Plain] = new("flat.vs", "flat.fs"),
        [FlatPattern.Dashed] = new("flat.vs", "DASHED", "flat.fs"),
        [FlatPattern.Dotted] = new("flat.vs", "DOTTED", "flat.fs"),
        [FlatPattern.Hatched] = new("flat.vs", "HATCHED", "flat.fs"),
        [FlatPattern.Ripple] = new("flat.vs", "ripple.fs"),
    };

    readonly uint array = Rlgl.LoadVertexArray();
    readonly List<(float Height, float Distance, Renderer Renderer)> seen = [];
    readonly List<(uint Texture, Material Material, int First)> runs = [];
    Vertex[] vertices = new Vertex[4096];
    uint buffer;
    int count, room;

    public void Clear() => seen.Clear();

    public void Add(Renderer renderer, Vector3 eye)
    {
        var at = renderer.Bounds.Centre;
        // What lies on the floor goes from below upward; only within one height the farther comes first.
        seen.Add((MathF.Round(at.Y, 2), -Vector3.DistanceSquared(at, eye), renderer));
    }

    public void Draw(Camera camera, in Matrix4x4 toPicture)
    {
        if (seen.Count == 0)
            return;
        seen.Sort(static (a, b) => a.Height != b.Height ? a.Height.CompareTo(b.Height) : a.Distance.CompareTo(b.Distance));
        foreach (var shader in shaders.Values)
        {
            shader.Use();
            shader.Set("toPicture", toPicture);
            shader.Set("grey", camera.Grey);
            shader.Set("brightness", camera.Brightness);
        }
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Draw(camera.Transform, throughAll: true);
        Rlgl.EnableDepthTest();
        Draw(camera.Transform, throughAll: false);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
    }

    /// <param name="throughAll">Only what stays in view, and faintly: it is drawn again where it is seen.</param>
    void Draw(Transform eye, bool throughAll)
    {
        count = 0;
        runs.Clear();
        foreach (var (_, _, renderer) in seen)
        {
            if (SpriteOf(renderer) is not { } sprite || throughAll && renderer is not SpriteRenderer { StaysInView: true })
                continue;
            var texture = CardSprites.Of(sprite).Id;
            if (runs.Count == 0 || runs[^1].Texture != texture || runs[^1].Material != renderer.Material)
                runs.Add((texture, renderer.Material, count));
            if (renderer is ParticleSystem particles)
                Lay(particles, eye);
            else if (renderer is Band band)
                Lay(band, eye.Position);
            else
                Lay(renderer, SpriteRenderer.Half(sprite), throughAll ? Hidden : 1);
        }
        if (count == 0)
            return;
        Upload();
        Rlgl.EnableVertexArray(array);
        for (var i = 0; i < runs.Count; i++)
        {
            Use(runs[i].Material).SetTexture("sprite", 9, runs[i].Texture);
            Rlgl.DrawVertexArray(runs[i].First, (i + 1 < runs.Count ? runs[i + 1].First : count) - runs[i].First);
        }
    }

    static Sprite? SpriteOf(Renderer renderer) => renderer switch
    {
        SpriteRenderer flat => flat.Sprite,
        Band band => band.Sprite,
        _ => ((ParticleSystem)renderer).Sprite,
    };

    ShaderProgram Use(Material material)
    {
        var shader = shaders[material.FlatPattern];
        shader.Use();
        if (material.FlatPattern == FlatPattern.Ripple)
        {
            shader.Set("now", (float)Time.Now);
            shader.Set("_Color", material.Colour);
            shader.SetNamedValues(material);
        }
        return shader;
    }

    void Lay(Renderer renderer, Vector2 half, float opacity)
    {
        // The fog takes a share of the light, and colours are about the root of it.
        var (matrix, seen) = (renderer.Transform.Matrix, MathF.Sqrt(renderer.Seen));
        var paint = renderer.Tint;
        if (renderer.Material.FlatPattern != FlatPattern.Ripple)
            paint *= renderer.Material.Colour;
        Quad(matrix.Translation, Vector3.TransformNormal(Vector3.UnitX, matrix) * half.X,
            Vector3.TransformNormal(Vector3.UnitY, matrix) * half.Y, Pack(paint * new Colour(seen, seen, seen, opacity), false));
    }

    void Lay(ParticleSystem system, Transform eye)
    {
        var (right, up, paint) = (eye.Right, eye.Up, system.Tint * system.Material.Colour);
        foreach (ref readonly var particle in system.Particles)
        {
            var age = particle.Age / particle.Life;
            var size = (system.FirstSize + (system.LastSize - system.FirstSize) * age) / 2;
            var (sine, cosine) = MathF.SinCos(particle.Turn);
            var streak = new Vector2(Vector3.Dot(particle.Speed, right), Vector3.Dot(particle.Speed, up)) * system.Streak;
            var longer = streak.Length();
            if (longer > 0)
                (sine, cosine) = (streak.Y / longer, streak.X / longer);
            Quad(particle.Position, (right * cosine + up * sine) * (size + longer), (up * cosine - right * sine) * size,
                Pack(Colour.Lerp(system.FirstColour, system.LastColour, age) * paint, system.Glows));
        }
    }

    void Quad(Vector3 centre, Vector3 right, Vector3 up, uint colour) => Area(
        new(centre - right - up, new(0, 1), colour), new(centre - right + up, new(0, 0), colour),
        new(centre + right + up, new(1, 0), colour), new(centre + right - up, new(1, 1), colour));

    void Area(in Vertex lowLeft, in Vertex highLeft, in Vertex highRight, in Vertex lowRight)
    {
        if (count + 6 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        vertices[count++] = lowLeft;
        vertices[count++] = highLeft;
        vertices[count++] = highRight;
        vertices[count++] = lowLeft;
        vertices[count++] = highRight;
        vertices[count++] = lowRight;
    }

    /// <summary>Multiplied by its opacity. Without opacity of its own but with colour, it only adds light.</summary>
    static uint Pack(Colour colour, bool glows)
    {
        var opacity = Math.Clamp(colour.A, 0, 1);
        return Byte(colour.R) | Byte(colour.G) << 8 | Byte(colour.B) << 16 | (glows ? 0 : Byte(1)) << 24;

        uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * opacity * 255);
    }

    void Upload()
    {
        if (vertices.Length > room)
        {
            if (buffer != 0)
                Rlgl.UnloadVertexBuffer(buffer);
            room = vertices.Length;
            Rlgl.EnableVertexArray(array);
            buffer = Rlgl.LoadVertexBuffer(null, room * sizeof(Vertex), true);
            Rlgl.SetVertexAttribute(0, 3, FloatType, false, sizeof(Vertex), 0);
            Rlgl.SetVertexAttribute(1, 2, FloatType, false, sizeof(Vertex), 12);
            Rlgl.SetVertexAttribute(2, 4, ByteType, true, sizeof(Vertex), 20);
            for (var part = 0u; part < 3; part++)
                Rlgl.EnableVertexAttribute(part);
        }
        fixed (Vertex* first = vertices)
            Rlgl.UpdateVertexBuffer(buffer, first, count * sizeof(Vertex), 0);
    }
}
