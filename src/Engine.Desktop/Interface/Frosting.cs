using Raylib_cs;

namespace Engine;

/// <summary>A blurred copy of what the window shows so far. It is made small, where it costs little and smooths by itself.</summary>
sealed class Frosting
{
    const int Coarser = 6;

    readonly Cover spread = new("glow.fs");
    Target? copy, across, up;

    /// <param name="strength">1 blurs over a twentieth of the window's height.</param>
    /// <returns>The texture.</returns>
    public uint Make(float strength)
    {
        if (copy is null || copy.Width != Screen.Width / 3 || copy.Height != Screen.Height / 3)
            Fit();
        copy!.CopyWindow();
        var step = strength / 120;
        Spread(copy, across!, new(step * Screen.Height / Screen.Width, 0));
        Spread(across!, up!, new(0, step));
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        return up!.Texture;
    }

    void Fit()
    {
        copy?.Free();
        across?.Free();
        up?.Free();
        copy = new(Screen.Width / 3, Screen.Height / 3, hasDepth: false);
        across = new(Screen.Width / Coarser, Screen.Height / Coarser, hasDepth: false);
        up = new(across.Width, across.Height, hasDepth: false);
    }

    void Spread(Target from, Target to, Vector2 way)
    {
        to.Begin();
        spread.Shader.Use();
        spread.Shader.SetTexture("picture", 9, from.Texture);
        spread.Shader.Set("way", way);
        spread.Draw();
    }
}
