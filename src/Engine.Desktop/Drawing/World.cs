using Raylib_cs;

namespace Engine;

/// <summary>Draws what the cameras see. It reads the scene and changes nothing in it.</summary>
sealed class World(DesktopOptions options)
{
    const int FrontFaces = 0, BackFaces = 1;
    const float ShadowRadius = 14;

    readonly ShaderProgram surface = new("surface", "surface"), shadow = new("surface", "shadow");
    readonly ShadowMap shadowMap = new();
    readonly CardMeshes meshes = new();
    readonly Lamps lamps = new();
    readonly List<MeshRenderer> seen = [];

    public void Draw()
    {
        // Where every surface faces is told by the order of its corners, which left-handed space turns round.
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(FrontFaces);
        foreach (var camera in Camera.Running.OrderBy(camera => camera.Order))
            Draw(camera);
        Rlgl.SetCullFace(BackFaces);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        meshes.Sweep();
    }

    void Draw(Camera camera)
    {
        var toPicture = camera.View * camera.Projection;
        var frustum = new Frustum(toPicture);
        var eye = camera.Transform.Position;
        var sky = Light.Running.FirstOrDefault(light => light.Kind == LightKind.Directional);
        var hasShadows = options.Shadows && sky is { Shadows: true };
        if (hasShadows)
            DrawShadows(sky!, camera);

        var (corner, size) = camera.Pixels;
        Rlgl.Viewport((int)corner.X, (int)corner.Y, (int)size.X, (int)size.Y);
        Clear(camera, corner, size);

        surface.Use();
        surface.Set("toPicture", toPicture);
        surface.Set("eye", eye);
        surface.Set("frame", new Vector4(corner, size.X, size.Y));
        surface.Set("brightness", 1f);
        surface.Set("grey", 0f);
        surface.Set("sky", sky is null ? -Vector3.UnitY : sky.Transform.Forward);
        surface.Set("skyColour", sky is null ? Vector3.Zero : new Vector3(sky.Colour.R, sky.Colour.G, sky.Colour.B) * sky.Strength);
        surface.Set("shadows", hasShadows ? 1f : 0);
        surface.Set("toSky", shadowMap.View);
        surface.SetTexture("shadowMap", 10, shadowMap.Texture);
        lamps.Gather(eye, frustum);
        lamps.Send(surface);

        seen.Clear();
        foreach (var renderer in Renderer.Running)
            if (renderer is MeshRenderer { Mesh: not null } mesh && renderer.Shade != FogShade.Hidden
                && Layers.Holds(camera.Mask, renderer.Object.Layer) && frustum.Takes(renderer.Bounds))
                seen.Add(mesh);
        foreach (var renderer in seen)
            Draw(renderer);
    }

    void Draw(MeshRenderer renderer)
    {
        var material = renderer.Material;
        var near = lamps.Near(renderer.Bounds, Math.Min(options.Lamps, Lamps.MostForOne));
        surface.Set("nearCount", near.Length);
        if (near.Length > 0)
            surface.Set("near", near);
        surface.Set("paint", Mix(material.Colour, renderer.Tint));
        surface.Set("gloss", new Vector2(material.Gloss, material.Glow));
        surface.Set("pattern", (int)material.Pattern);
        surface.Set("rim", renderer is SkinnedRenderer ? 1f : 0);
        surface.Set("shade", renderer.Shade == FogShade.Darkened ? 0.35f : 1);
        surface.Set("dissolve", renderer.Dissolve);
        DrawMesh(surface, renderer);
    }

    void DrawMesh(ShaderProgram shader, MeshRenderer renderer)
    {
        if (renderer is SkinnedRenderer skinned)
            shader.Set("bones", skinned.Pose);
        else
            shader.Set("model", renderer.Transform.Matrix);
        shader.Set("skinned", renderer is SkinnedRenderer ? 1f : 0);
        meshes.Of(renderer.Mesh!).Draw();
    }

    void DrawShadows(Light sky, Camera camera)
    {
        var centre = camera.RayAt(new Vector2(Screen.Width, Screen.Height) / 2).AtHeight(0) ?? camera.Transform.Position;
        shadowMap.Aim(sky.Transform.Forward, centre, ShadowRadius);
        var frustum = new Frustum(shadowMap.View);
        shadowMap.Begin();
        shadow.Use();
        shadow.Set("toPicture", shadowMap.View);
        foreach (var renderer in Renderer.Running)
            if (renderer is MeshRenderer { Mesh: not null, CastsShadow: true } mesh && renderer.Shade != FogShade.Hidden
                && Layers.Holds(camera.Mask, renderer.Object.Layer) && frustum.Takes(renderer.Bounds))
                DrawMesh(shadow, mesh);
        ShadowMap.End();
    }

    static void Clear(Camera camera, Vector2 corner, Vector2 size)
    {
        var back = camera.Background;
        // A clear background still needs its own depths.
        var keep = back.A == 0;
        if (keep)
            Rlgl.ColorMask(false, false, false, false);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)corner.X, (int)corner.Y, (int)size.X, (int)size.Y);
        Rlgl.ClearColor(Byte(back.R), Byte(back.G), Byte(back.B), 255);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableScissorTest();
        if (keep)
            Rlgl.ColorMask(true, true, true, true);

        static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255);
    }

    static Colour Mix(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}
