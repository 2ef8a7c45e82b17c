using Raylib_cs;

namespace Engine;

/// <summary>Draws what the cameras see. It reads the scene and changes nothing in it.</summary>
sealed class World
{
    const int FrontFaces = 0, BackFaces = 1;
    const float ShadowRadius = 14;

    /// <summary>Pixels of a picture 720 high.</summary>
    const float OutlineWidth = 2.5f;

    readonly bool hasShadows;
    readonly ShadowMap shadowMap = new();
    readonly Corners corners;
    readonly CardMeshes meshes = new();
    readonly StillMeshes still = new();
    readonly Lamps lamps = new();
    readonly Surfaces surfaces;
    readonly Flats flats = new();
    readonly Finish finish;
    readonly AfterPicture afterPicture;
    readonly List<(float Height, MeshRenderer? Mesh, Chunk? Chunk)> solid = [], clear = [];
    readonly List<MeshRenderer> outlined = [];
    readonly List<Camera> cameras = [];

    /// <summary>Something in them has an outline, whose inside would be seen through a gap.</summary>
    readonly HashSet<Chunk> closed = [];

    /// <summary>Places and sizes of the flat pictures that stay in view.</summary>
    readonly List<Vector4> marks = [];

    public World(DesktopOptions options)
    {
        hasShadows = options.Shadows;
        corners = new(shadowMap);
        finish = new(options.Smooth);
        surfaces = new(meshes, lamps, options);
        afterPicture = new(surfaces);
    }

    public void Draw()
    {
        Screen.IsWhole = true;
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        // Where a surface faces is told by the order of its corners, which left-handed space turns round.
        Rlgl.SetCullFace(FrontFaces);
        still.Look();
        corners.Look(still, surfaces);
        cameras.Clear();
        cameras.AddRange(Camera.Running);
        cameras.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Id.CompareTo(b.Id));
        finish.Begin();
        if (cameras.Count == 0)
            Raylib.ClearBackground(Color.Black);
        foreach (var camera in cameras)
        {
            if (!camera.Borrows.Alive())
                Draw(camera);
            afterPicture.Draw(camera, finish.Picture);
        }
        afterPicture.Sweep();
        finish.End();
        Rlgl.SetCullFace(BackFaces);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        meshes.Sweep();
        surfaces.Sweep();
    }

    void Draw(Camera camera)
    {
        var toPicture = camera.View * camera.Projection;
        var frustum = new Frustum(toPicture);
        lamps.Gather(camera.Transform.Position, frustum);
        Sort(camera, frustum);
        var sky = Light.Running.Find(static light => light.Kind == LightKind.Directional);
        var castsShadows = hasShadows && Screen.ShowsShadows && sky is { Shadows: true } && solid.Count > 0;
        if (castsShadows)
            DrawShadows(sky!, camera);

        finish.Begin();
        Clear(camera);
        surfaces.Begin(camera, toPicture, sky, castsShadows ? shadowMap.View : ShadowMap.None, shadowMap.Texture, corners);
        Rlgl.DisableColorBlend();
        Draw(solid, veil: false);
        DrawOutlined(camera, toPicture);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Draw(clear, veil: false);
        flats.Draw(camera, toPicture);
        // Last, so that the marks on the floor show through what has opened.
        Rlgl.EnableScissorTest();
        Draw(solid, veil: true);
        Draw(clear, veil: true);
        Rlgl.DisableScissorTest();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    void Draw(List<(float Height, MeshRenderer? Mesh, Chunk? Chunk)> things, bool veil)
    {
        foreach (var (_, mesh, chunk) in things)
            if (mesh is not null)
                surfaces.Draw(mesh, veil);
            else
                surfaces.Draw(chunk!, veil, opens: !closed.Contains(chunk!));
    }

    /// <summary>What this camera sees: solid things, things to see through, outlines, flat pictures.</summary>
    void Sort(Camera camera, in Frustum frustum)
    {
        solid.Clear();
        clear.Clear();
        outlined.Clear();
        closed.Clear();
        flats.Clear();
        surfaces.Figures.Clear();
        marks.Clear();
        foreach (var renderer in Renderer.Running)
        {
            if (renderer.Shade == FogShade.Hidden || !renderer.HasShape
                || !Layers.Holds(camera.Mask, renderer.Object.Layer) || !frustum.Takes(renderer.Bounds))
                continue;
            // A wall opens for only so many: a long way's marks must not take that from a figure.
            if (renderer.StaysInView)
            {
                var size = Vector3.Distance(renderer.Bounds.Low, renderer.Bounds.High);
                (renderer is MeshRenderer ? surfaces.Figures : marks).Add(new(renderer.Bounds.Centre, size * 0.36f));
            }
            if (renderer is not MeshRenderer mesh)
            {
                flats.Add(renderer, camera.Transform.Position);
                continue;
            }
            if (mesh.Outline.A > 0)
            {
                outlined.Add(mesh);
                if (mesh.Remembered is Still { Chunk: { } its })
                    closed.Add(its);
            }
            if (IsClear(mesh))
                clear.Add((mesh.Bounds.High.Y, mesh, null));
            else if (mesh.Outline.A == 0 && !IsInChunk(mesh))
                solid.Add((mesh.Bounds.High.Y, mesh, null));
        }
        surfaces.Figures.AddRange(marks);
        foreach (var chunk in still.Chunks)
            if (Layers.Holds(camera.Mask, chunk.Layer) && frustum.Takes(chunk.Bounds))
                (chunk.Material.Colour.A < 1 ? clear : solid).Add((chunk.Bounds.High.Y, null, chunk));

        // Seen from above, what is tall hides the rest: it comes first, and hidden pixels cost nothing.
        solid.Sort(static (a, b) => b.Height.CompareTo(a.Height));
        clear.Sort(static (a, b) => a.Height.CompareTo(b.Height));
    }

    void DrawShadows(Light sky, Camera camera)
    {
        var centre = camera.RayAt(new Vector2(Screen.Width, Screen.Height) / 2).AtHeight(0) ?? camera.Transform.Position;
        shadowMap.Aim(sky.Transform.Forward, centre, ShadowRadius);
        var (map, picture) = (new Frustum(shadowMap.View), camera.Frustum);
        // What the shadow is shifted by for each metre that it falls.
        var fall = sky.Transform.Forward / MathF.Max(-sky.Transform.Forward.Y, 0.1f);
        shadowMap.Begin();
        surfaces.BeginShadows(shadowMap.View);
        foreach (var renderer in Renderer.Running)
            if (renderer is MeshRenderer { Mesh: not null, CastsShadow: true, Dissolve: < 0.5f, Remembered: not Still { Chunk: not null } } mesh
                && renderer.Shade != FogShade.Hidden && Layers.Holds(camera.Mask, renderer.Object.Layer) && Shades(renderer.Bounds))
                surfaces.DrawShadow(mesh);
        foreach (var chunk in still.Chunks)
            if (chunk.CastsShadow && Layers.Holds(camera.Mask, chunk.Layer) && Shades(chunk.Bounds))
                surfaces.DrawShadow(chunk);
        ShadowMap.End();

        // What stands beside the picture may throw its shadow elsewhere: then it is left out.
        bool Shades(in Bounds box) => map.Takes(box)
            && picture.Takes(box.With(new Bounds(box.Low + fall * box.High.Y, box.High + fall * box.High.Y)));
    }

    static bool IsInChunk(MeshRenderer mesh) => mesh.Remembered is Still { Chunk: not null };
    static bool IsClear(MeshRenderer mesh) => !IsInChunk(mesh) && mesh.Material.Colour.A * mesh.Tint.A < 1;

    /// <summary>
    /// First a swollen copy of all that has an outline, then the things themselves over it: only a line around them is
    /// left, none between a figure and what it holds.
    /// </summary>
    void DrawOutlined(Camera camera, in Matrix4x4 toPicture)
    {
        if (outlined.Count == 0)
            return;
        Rlgl.SetCullFace(BackFaces);
        Rlgl.DisableDepthMask();
        surfaces.BeginOutlines(toPicture);
        foreach (var mesh in outlined)
        {
            var heightSeen = camera.HeightSeen(camera.ToScreen(mesh.Bounds.Centre).Z);
            surfaces.DrawOutline(mesh, OutlineWidth / 720 * heightSeen * mesh.Outline.A, mesh.Outline);
            if (!mesh.OutlineShowsThrough)
                continue;
            // The thing itself covers the dots wherever it is seen.
            Rlgl.DisableDepthTest();
            surfaces.DrawOutline(mesh, 0, mesh.Outline, dotted: true);
            Rlgl.EnableDepthTest();
        }
        Rlgl.EnableDepthMask();
        Rlgl.SetCullFace(FrontFaces);
        foreach (var mesh in outlined)
            if (!IsInChunk(mesh) && !IsClear(mesh))
                surfaces.Draw(mesh);
    }

    static void Clear(Camera camera)
    {
        var (corner, size) = camera.Pixels;
        var (left, bottom, width, height) = ((int)corner.X, (int)corner.Y, (int)size.X, (int)size.Y);
        Rlgl.Viewport(left, bottom, width, height);
        if (!camera.Clears)
            return;
        var back = camera.Background;
        // A clear background keeps the picture, but needs depths of its own.
        var keeps = back.A == 0;
        if (keeps)
            Rlgl.ColorMask(false, false, false, false);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, width, height);
        Rlgl.ClearColor(Byte(back.R), Byte(back.G), Byte(back.B), byte.MaxValue);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableScissorTest();
        if (keeps)
            Rlgl.ColorMask(true, true, true, true);

        byte Byte(float part) => (byte)(Math.Clamp(part * camera.Brightness, 0, 1) * byte.MaxValue);
    }
}
