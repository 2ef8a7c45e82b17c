using Raylib_cs;

namespace Engine;

/// <summary>
/// The world is drawn beside the window first, and laid into it with smooth edges. Without a graphics card that costs a
/// tenth of what smoothing costs while drawing.
/// </summary>
sealed class Finish(bool smooth)
{
    /// <summary>How much smaller the picture of what glows is.</summary>
    const int Coarser = 4;

    readonly Cover cover = smooth ? new("SMOOTH", "finish.fs") : new("finish.fs"), glow = new("glow.fs");
    readonly Flashes flashes = new();
    Target? target, across, up;

    /// <summary>What the world is drawn into.</summary>
    public Target Picture => target!;

    public void Begin()
    {
        if (target is null || target.Width != Screen.Width || target.Height != Screen.Height)
        {
            target?.Free();
            across?.Free();
            up?.Free();
            target = new(Screen.Width, Screen.Height, hasDepth: true);
            across = new(Screen.Width / Coarser, Screen.Height / Coarser, hasDepth: false);
            up = new(across.Width, across.Height, hasDepth: false);
        }
        target.Begin();
    }

    public void End()
    {
        Spread(target!, across!, new(1f / across!.Width, 0), 1);
        Spread(across, up!, new(0, 1f / across.Height), 0);
        flashes.Draw(target!, up!);
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        cover.Shader.Use();
        cover.Shader.SetTexture("picture", 9, target!.Texture);
        cover.Shader.SetTexture("glow", 8, up!.Texture);
        cover.Draw();
    }

    void Spread(Target from, Target to, Vector2 way, float gathers)
    {
        to.Begin();
        glow.Shader.Use();
        glow.Shader.SetTexture("picture", 9, from.Texture);
        glow.Shader.Set("way", way);
        glow.Shader.Set("gathers", gathers);
        glow.Draw();
    }
}
