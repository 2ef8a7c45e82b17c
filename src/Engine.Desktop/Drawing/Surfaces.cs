namespace Engine;

/// <summary>Draws meshes with the lit surface shader, one by one or in chunks.</summary>
sealed class Surfaces(CardMeshes meshes, Lamps lamps, int mostLamps)
{
    const float DarkenedShare = 0.35f;

    readonly ShaderProgram surface = new("surface", "surface"), shadow = new("surface", "shadow"), outline = new("surface", "outline");

    /// <summary>How much of a renderer's light reaches the player through the fog.</summary>
    public static float Seen(Renderer renderer) =>
        !renderer.IsRunning || renderer.Shade == FogShade.Hidden ? 0 : renderer.Shade == FogShade.Darkened ? DarkenedShare : 1;

    /// <summary>What is the same for all that this camera sees.</summary>
    public void Begin(Camera camera, in Matrix4x4 toPicture, Light? sky, ShadowMap? shadows)
    {
        var (corner, size) = camera.Pixels;
        surface.Use();
        surface.Set("toPicture", toPicture);
        surface.Set("eye", camera.Transform.Position);
        surface.Set("frame", new Vector4(corner, size.X, size.Y));
        surface.Set("brightness", camera.Brightness);
        surface.Set("grey", camera.Grey);
        surface.Set("sky", sky is null ? -Vector3.UnitY : sky.Transform.Forward);
        surface.Set("skyColour", sky is null ? Vector3.Zero : Lamps.Shine(sky));
        surface.Set("shadows", shadows is null ? 0f : 1);
        if (shadows is not null)
        {
            surface.Set("toSky", shadows.View);
            surface.SetTexture("shadowMap", 10, shadows.Texture);
        }
        lamps.Send(surface);
    }

    public void Draw(MeshRenderer renderer)
    {
        Light(renderer.Bounds);
        Paint(renderer.Material, renderer.Tint);
        surface.Set("rim", renderer is SkinnedRenderer ? 1f : 0);
        surface.Set("seen", Seen(renderer));
        surface.Set("dissolve", renderer.Dissolve);
        DrawMesh(surface, renderer);
    }

    public void Draw(Chunk chunk)
    {
        Light(chunk.Bounds);
        Paint(chunk.Material, Colour.White);
        surface.Set("rim", 0f);
        surface.Set("seen", 1f);
        surface.Set("dissolve", 0f);
        DrawChunk(surface, chunk);
    }

    public void BeginShadows(in Matrix4x4 toMap)
    {
        shadow.Use();
        shadow.Set("toPicture", toMap);
    }

    public void DrawShadow(MeshRenderer renderer) => DrawMesh(shadow, renderer);

    public void DrawShadow(Chunk chunk) => DrawChunk(shadow, chunk);

    public void BeginOutlines(in Matrix4x4 toPicture)
    {
        outline.Use();
        outline.Set("toPicture", toPicture);
    }

    public void DrawOutline(MeshRenderer renderer, float width)
    {
        outline.Set("swell", width);
        outline.Set("paint", renderer.Outline);
        DrawMesh(outline, renderer);
    }

    void Light(in Bounds box)
    {
        var near = lamps.Near(box, mostLamps);
        surface.Set("nearCount", near.Length);
        if (near.Length > 0)
            surface.Set("near", near);
    }

    void Paint(Material material, Colour tint)
    {
        var colour = material.Colour;
        surface.Set("paint", new Colour(colour.R * tint.R, colour.G * tint.G, colour.B * tint.B, colour.A * tint.A));
        surface.Set("gloss", new Vector2(material.Gloss, material.Glow));
        surface.Set("pattern", (int)material.Pattern);
        foreach (var (name, value) in material.Colours)
            surface.Set(name, value);
        foreach (var (name, value) in material.Numbers)
            surface.Set(name, value);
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

    static void DrawChunk(ShaderProgram shader, Chunk chunk)
    {
        shader.Set("model", Matrix4x4.Identity);
        shader.Set("skinned", 0f);
        chunk.Draw();
    }
}
