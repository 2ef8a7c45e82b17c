using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Draws meshes with the lit surface shaders, one by one or in chunks.</summary>
sealed class Surfaces(CardMeshes meshes, Lamps lamps, DesktopOptions options)
{
    const float DarkenedShare = 0.35f;

    /// <summary>As in the shader: how many figures it keeps in view, and how far a wall opens, in their radii.</summary>
    const int MostFigures = 24;
    const float WidestGap = 1.1f;

    /// <summary>What a shader is built for: without a graphics card, all that it could do costs in every pixel.</summary>
    readonly record struct Kind(Pattern Pattern, int Lamps, bool Walled, bool Skinned, bool Dissolves, bool Opens);

    readonly List<Vector4> behind = [];
    readonly Dictionary<Kind, ShaderProgram> byKind = [];
    readonly HashSet<ShaderProgram> ready = [];
    readonly Unlit shadow = new("shadow.fs"), outline = new("outline.fs");
    readonly uint noise = Noise.MakeTexture();
    readonly int mostLamps = Math.Min(options.Lamps, Lamps.MostForOne);

    ShaderProgram surface = null!;
    Camera camera = null!;
    Corners corners = null!;
    Light? sky;
    Matrix4x4 toPicture, toSky;
    uint shadowMap;

    /// <summary>How much of a renderer's light reaches the player through the fog.</summary>
    public static float Seen(Renderer renderer) =>
        !renderer.IsRunning || renderer.Shade == FogShade.Hidden ? 0 : renderer.Shade == FogShade.Darkened ? DarkenedShare : 1;

    /// <summary>Places and sizes of what stays in view.</summary>
    public List<Vector4> Figures { get; } = [];

    /// <summary>Notes what is the same for all that this camera sees.</summary>
    public void Begin(Camera camera, in Matrix4x4 toPicture, Light? sky, in Matrix4x4 toSky, uint shadowMap, Corners corners)
    {
        (this.camera, this.toPicture, this.sky, this.toSky, this.shadowMap, this.corners) =
            (camera, toPicture, sky, toSky, shadowMap, corners);
        ready.Clear();
    }

    /// <summary>Each shader hears it when it is first needed.</summary>
    void Prepare()
    {
        surface.Set("toPicture", toPicture);
        surface.Set("eye", camera.Transform.Position);
        surface.Set("brightness", camera.Brightness);
        surface.Set("grey", camera.Grey);
        surface.Set("sky", sky is null ? -Vector3.UnitY : sky.Transform.Forward);
        surface.Set("skyColour", sky is null ? Vector3.Zero : Lamps.Shine(sky));
        surface.Set("toSky", toSky);
        surface.SetTexture("shadowMap", 10, shadowMap);
        surface.Set("toCorners", corners.View);
        surface.SetTexture("corners", 8, corners.Texture);
        surface.SetTexture("noise", 11, noise);
    }

    /// <param name="veil">Only what has opened before a figure, to be seen through; else all the rest.</param>
    public void Draw(MeshRenderer renderer, bool veil = false)
    {
        FindFiguresBehind(renderer.Bounds, opens: !renderer.StaysInView && !renderer.Material.StaysWhole);
        if (veil && behind.Count == 0)
            return;
        Use(renderer.Material, renderer.Bounds, renderer.Tint, renderer.Dissolve, renderer is SkinnedRenderer);
        Open(veil);
        surface.Set("seen", Seen(renderer));
        Place(surface, renderer).Draw();
    }

    public void Draw(Chunk chunk, bool veil)
    {
        FindFiguresBehind(chunk.Bounds, opens: !chunk.Material.StaysWhole);
        if (veil && behind.Count == 0)
            return;
        Use(chunk.Material, chunk.Bounds, Colour.White, dissolve: 0, skinned: false);
        Open(veil);
        surface.Set("seen", 1f);
        surface.Set("model", Matrix4x4.Identity);
        chunk.Draw();
    }

    /// <summary>Each costs in every pixel, so only those that a box may hide; none for a floor.</summary>
    void FindFiguresBehind(in Bounds box, bool opens)
    {
        behind.Clear();
        if (!opens || box.High.Y <= 0.2f)
            return;
        var eye = camera.Transform.Position;
        foreach (var figure in Figures)
        {
            var (middle, reach) = (figure.AsVector3(), figure.W * WidestGap);
            // Where the line of sight has risen above the box, it is free.
            var rise = Math.Clamp((box.High.Y + reach - middle.Y) / MathF.Max(eye.Y - middle.Y, 0.01f), 0, 1);
            var sight = new Bounds(middle, middle).With(Vector3.Lerp(middle, eye, rise)).Grown(reach);
            if (behind.Count < MostFigures && sight.Overlaps(box))
                behind.Add(new(middle - eye, figure.W));
        }
    }

    void Open(bool veil)
    {
        if (behind.Count == 0)
            return;
        surface.Set("veil", veil ? 1 : 0);
        surface.Set("figureCount", behind.Count);
        surface.Set("figures", CollectionsMarshal.AsSpan(behind));
    }

    public void BeginShadows(in Matrix4x4 toMap) => shadow.Aim(toMap);

    public void DrawShadow(MeshRenderer renderer) =>
        Place(shadow.Use(renderer is SkinnedRenderer), renderer).Draw(coarse: true);

    public void DrawShadow(Chunk chunk)
    {
        shadow.Use(skinned: false).Set("model", Matrix4x4.Identity);
        chunk.Draw(coarse: true);
    }

    public void BeginOutlines(in Matrix4x4 toPicture) => outline.Aim(toPicture);

    public void DrawOutline(MeshRenderer renderer, float width)
    {
        var shader = outline.Use(renderer is SkinnedRenderer);
        shader.Set("swell", width);
        shader.Set("paint", renderer.Outline);
        Place(shader, renderer).Draw();
    }

    void Use(Material material, in Bounds box, Colour tint, float dissolve, bool skinned)
    {
        var (lampCount, walled) = lamps.Pick(box, mostLamps);
        var kind = new Kind(material.Pattern, lampCount, walled, skinned, dissolve > 0, behind.Count > 0);
        if (!byKind.TryGetValue(kind, out var shader))
            byKind.Add(kind, shader = Build(kind));
        surface = shader;
        surface.Use();
        if (ready.Add(surface))
            Prepare();
        lamps.SendPicked(surface);

        var colour = material.Colour;
        surface.Set("paint", new Colour(colour.R * tint.R, colour.G * tint.G, colour.B * tint.B, colour.A * tint.A));
        surface.Set("gloss", new Vector2(material.Gloss, material.Glow));
        surface.Set("dissolve", dissolve);
        foreach (var (name, value) in material.Colours)
            surface.Set(name, value);
        foreach (var (name, value) in material.Numbers)
            surface.Set(name, value);
    }

    ShaderProgram Build(Kind kind)
    {
        (bool IsOn, string Name)[] switches =
        [
            (kind.Walled, "WALLED"), (kind.Skinned, "SKINNED"), (kind.Dissolves, "DISSOLVES"), (kind.Opens, "OPENS"),
            (options.Shadows, "SHADOWS"),
        ];
        var on = switches.Where(one => one.IsOn).Select(one => one.Name);
        return new("surface.vs", [.. on, $"LAMPS {kind.Lamps}", $"Patterns/{kind.Pattern}.glsl", "surface.fs"]);
    }

    CardMesh Place(ShaderProgram shader, MeshRenderer renderer)
    {
        if (renderer is SkinnedRenderer skinned)
            shader.Set("bones", skinned.Pose);
        else
            shader.Set("model", renderer.Transform.Matrix);
        return meshes.Of(renderer.Mesh!);
    }
}
