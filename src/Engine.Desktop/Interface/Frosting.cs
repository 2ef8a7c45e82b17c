using Raylib_cs;

namespace Engine;

/// <summary>A blurred copy of what the window shows so far. It is made small, where it costs little and smooths by itself.</summary>
sealed class Frosting
{
    /// <summary>The copy's height in every window: at full strength the looks lie a row apart, and leave no gaps.</summary>
    const int Rows = 120;

    readonly Cover spread = new("glow.fs");
    Target? copy, across, up;

    /// <param name="strength">1 blurs over a twentieth of the window's height.</param>
    /// <returns>The texture.</returns>
    public uint Make(float strength)
    {
        var columns = Rows * Screen.Width / Screen.Height;
        if (across?.Width != columns)
            Fit(columns);
        copy!.CopyWindow();
        var step = strength / Rows;
        Spread(copy, across!, new(step * Screen.Height / Screen.Width, 0));
        Spread(across!, up!, new(0, step));
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        return up!.Texture;
    }

    void Fit(int columns)
    {
        copy?.Free();
        across?.Free();
        up?.Free();
        copy = new(columns * 2, Rows * 2, hasDepth: false);
        across = new(columns, Rows, hasDepth: false);
        up = new(columns, Rows, hasDepth: false);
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
