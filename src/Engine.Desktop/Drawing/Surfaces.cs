using System.Diagnostics;
using System.Runtime.InteropServices;
using Rlgl = Raylib_cs.Rlgl;

namespace Engine;

/// <summary>Draws meshes with the lit surface shaders, one by one or in chunks.</summary>
sealed class Surfaces(CardMeshes meshes, Lamps lamps, DesktopOptions options)
{
    /// <summary>As in the shader: how many figures it keeps in view, and how far a wall opens, in their radii.</summary>
    const int MostFigures = 24;
    const float WidestGap = 1.1f;

    /// <summary>Metres.</summary>
    const float HighestFloor = 0.2f;

    /// <summary>A surface may stray by so much before anybody notices.</summary>
    const float UnseenPixels = 0.8f;

    /// <summary>
    /// Without a graphics card each takes two megabytes. The largest battle and the hub need 31, and find them again: building
    /// one holds up a frame.
    /// </summary>
    const int MostShaders = 36;

    /// <summary>Some compilers take a tenth of a second for each shader: a loading bar would stand still for as long as for all.</summary>
    static readonly TimeSpan longestHold = TimeSpan.FromSeconds(0.1);

    /// <summary>What a shader is built for: without a graphics card, all that it could do costs in every pixel.</summary>
    readonly record struct Kind(Pattern Pattern, bool Walled, bool Skinned, bool Dissolves, bool Opens, bool Shifted = false);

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
    Scene? scene;
    bool showsWorld;

    /// <summary>The last frame that built a shader, and when it began with that.</summary>
    (int Frame, long Since) building;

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
        var material = renderer.Material;
        FindFiguresBehind(renderer.Bounds,
            opens: !renderer.StaysInView && !material.StaysWhole && !material.Shines && renderer.Outline.A == 0);
        if (veil && behind.Count == 0)
            return;
        // What moves covers few pixels, and takes a shader that can do all: building one just for it would hold up a frame.
        lamps.Pick(renderer.Bounds, mostLamps / 2);
        if (!Use(new(material.Pattern, Walled: true, renderer is SkinnedRenderer, Dissolves: true, behind.Count > 0,
            Shifted: material.Pattern == Pattern.Belt || material.Offset != default), material, renderer.Tint))
            return;
        surface.Set("offset", material.Offset);
        surface.Set("dissolve", renderer.Dissolve);
        Open(veil);
        surface.Set("seen", renderer.Seen);
        Place(surface, renderer).Draw(LevelFor(renderer));
    }

    /// <param name="opens">Before figures, if its material does.</param>
    public void Draw(Chunk chunk, bool veil, bool opens)
    {
        FindFiguresBehind(chunk.Bounds, opens && !chunk.Material.StaysWhole);
        if (veil && behind.Count == 0)
            return;
        // Seen from above, floors fill the picture: only they are worth a shader of their own where no light ends at a wall.
        var walled = lamps.Pick(chunk.Bounds, mostLamps) | chunk.Bounds.High.Y > HighestFloor;
        if (!Use(new(chunk.Material.Pattern, walled, Skinned: false, Dissolves: false, behind.Count > 0), chunk.Material, Colour.White))
            return;
        Open(veil);
        surface.Set("seen", 1f);
        surface.Set("model", Matrix4x4.Identity);
        chunk.Draw(LevelFor(chunk.Bounds, scale: 1));
    }

    int LevelFor(MeshRenderer renderer) => LevelFor(renderer.Bounds, renderer.Transform.Scale.Length() / MathF.Sqrt(3));

    /// <summary>As coarse as can't be seen, even at the nearest corner of the box.</summary>
    int LevelFor(in Bounds box, float scale)
    {
        var eye = camera.Transform.Position;
        var away = Vector3.Distance(eye, Vector3.Clamp(eye, box.Low, box.High));
        return Detail.LevelFor(UnseenPixels * camera.HeightSeen(away) / camera.Pixels.Size.Y / scale);
    }

    /// <summary>Each costs in every pixel, so only those that a box may hide; none for a floor.</summary>
    void FindFiguresBehind(in Bounds box, bool opens)
    {
        behind.Clear();
        if (!opens || box.High.Y <= HighestFloor)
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
        if (veil)
            KeepToGaps();
    }

    /// <summary>Pixels outside the gaps would be shaded in full only to be thrown away.</summary>
    void KeepToGaps()
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var figure in behind)
        {
            var seen = camera.ToScreen(camera.Transform.Position + figure.AsVector3());
            // Towards the picture's edges a ball looks longer than it is.
            var radius = new Vector2(1.25f * figure.W * WidestGap * camera.Pixels.Size.Y / camera.HeightSeen(MathF.Max(seen.Z, 0.1f)));
            (low, high) = (Vector2.Min(low, seen.AsVector2() - radius), Vector2.Max(high, seen.AsVector2() + radius));
        }
        Rlgl.Scissor((int)low.X, (int)low.Y, (int)(high.X - low.X), (int)(high.Y - low.Y));
    }

    public void BeginShadows(in Matrix4x4 toMap) => shadow.Aim(toMap);

    public void DrawShadow(MeshRenderer renderer) =>
        Place(shadow.Use(renderer is SkinnedRenderer), renderer).Draw(Detail.Shadow);

    public void DrawShadow(Chunk chunk)
    {
        shadow.Use(skinned: false).Set("model", Matrix4x4.Identity);
        chunk.Draw(Detail.Shadow);
    }

    public void BeginOutlines(in Matrix4x4 toPicture) => outline.Aim(toPicture);

    public void DrawOutline(MeshRenderer renderer, float width, Colour colour, bool dotted = false)
    {
        var shader = outline.Use(renderer is SkinnedRenderer);
        shader.Set("swell", width);
        shader.Set("paint", colour);
        shader.Set("dotted", dotted ? 1f : 0f);
        Place(shader, renderer).Draw(LevelFor(renderer));
    }

    /// <summary>False for what has to wait until a later frame has built its shader.</summary>
    bool Use(Kind kind, Material material, Colour tint)
    {
        if (!byKind.TryGetValue(kind, out var shader))
        {
            if (building.Frame != Time.Frame)
                building = (Time.Frame, Stopwatch.GetTimestamp());
            if (Stopwatch.GetElapsedTime(building.Since) > longestHold && Loop.Draw is not null && Arrangement.HidesWorld)
                return Screen.IsWhole = false;
            if (byKind.Count >= MostShaders)
                LetGoOfOldest();
            byKind.Add(kind, shader = Build(kind));
        }
        surface = shader;
        surface.LastUse = Time.Frame;
        surface.Use();
        if (ready.Add(surface))
            Prepare();
        lamps.SendPicked(surface);

        var colour = material.Colour;
        surface.Set("paint", new Colour(colour.R * tint.R, colour.G * tint.G, colour.B * tint.B, colour.A * tint.A));
        surface.Set("gloss", new Vector2(material.Gloss, material.Glow));
        surface.SetNamedValues(material);
        return true;
    }

    /// <summary>Unless the last picture had them all: this one would want each again that it let go.</summary>
    void LetGoOfOldest()
    {
        var (kind, shader) = byKind.MinBy(static one => one.Value.LastUse);
        if (shader.LastUse >= Time.Frame - 1)
            return;
        shader.Free();
        byKind.Remove(kind);
    }

    /// <summary>Gives back what a scene has left, as it ends. A loading screen, with nothing of the world in it, leaves little.</summary>
    public void Sweep()
    {
        if (Scenes.Active == scene)
        {
            showsWorld |= surface?.LastUse == Time.Frame;
            return;
        }
        if (showsWorld)
            FreedMemory.GiveBackAll();
        (scene, showsWorld) = (Scenes.Active, false);
    }

    ShaderProgram Build(Kind kind)
    {
        (bool IsOn, string Name)[] switches =
        [
            (kind.Walled, "WALLED"), (kind.Skinned, "SKINNED"), (kind.Dissolves, "DISSOLVES"), (kind.Opens, "OPENS"),
            (kind.Shifted, "SHIFTED"), (options.Shadows, "SHADOWS"),
        ];
        var on = switches.Where(one => one.IsOn).Select(one => one.Name);
        return kind.Pattern >= Pattern.Blast
            ? new("surface.vs", [.. on, $"Shining/{kind.Pattern}.glsl", "shining.fs"])
            : new("surface.vs", [.. on, $"Patterns/{kind.Pattern}.glsl", "surface.fs"]);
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
