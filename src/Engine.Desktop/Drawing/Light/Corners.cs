using Raylib_cs;

namespace Engine;

/// <summary>
/// Darkens the floor beside walls and furniture, where light comes from fewer sides. Worked out once for all that stands
/// still, and again when that changes: at once for another level or a wing of it, now and then for a door or a chair.
/// </summary>
sealed class Corners(ShadowMap heights)
{
    const int Pixels = 384;
    const int LeastFrames = 30;

    /// <summary>More chunks than this come or go only with whole rooms.</summary>
    const int FewChunks = 8;

    readonly Cover cover = new("corners.fs");
    readonly Target target = new(Pixels, Pixels, hasDepth: false);
    int version = -1, lastFrame = -LeastFrames, chunks;
    Bounds? level;

    public uint Texture => target.Texture;

    /// <summary>From the world to the picture.</summary>
    public Matrix4x4 View { get; private set; }

    public void Look(StillMeshes still, Surfaces surfaces)
    {
        if (version == still.Version)
            return;
        Bounds? now = null;
        // Open ground, however wide, has no corners and would only make the picture coarse.
        foreach (var chunk in still.Chunks)
            if (chunk.CastsShadow)
                now = now?.With(chunk.Bounds) ?? chunk.Bounds;
        if (now == level && Math.Abs(still.Chunks.Count - chunks) <= FewChunks && Time.Frame - lastFrame < LeastFrames)
            return;
        (version, lastFrame, level, chunks) = (still.Version, Time.Frame, now, still.Chunks.Count);
        if (level is { } all)
            Draw(all, still, surfaces);
        else
            Clear();
    }

    void Clear()
    {
        target.Begin();
        Rlgl.ClearColor(255, 255, 255, 255);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableFramebuffer();
    }

    void Draw(Bounds all, StillMeshes still, Surfaces surfaces)
    {
        var radius = MathF.Max(all.Size.X, all.Size.Z) / 2 + 1;
        heights.Aim(-Vector3.UnitY, all.Centre with { Y = 0 }, radius);
        View = heights.View;
        heights.Begin();
        surfaces.BeginShadows(View);
        foreach (var chunk in still.Chunks)
            surfaces.DrawShadow(chunk);

        target.Begin();
        cover.Shader.Use();
        cover.Shader.SetTexture("heights", 9, heights.Texture);
        cover.Shader.Set("metre", 0.5f / radius);
        cover.Shader.Set("ground", Vector3.Transform(Vector3.Zero, View).Z / 2 + 0.5f);
        cover.Shader.Set("depthRange", ShadowMap.Depth);
        cover.Draw();
        Rlgl.DisableFramebuffer();
    }
}
