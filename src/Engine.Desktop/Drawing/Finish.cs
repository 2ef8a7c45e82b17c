using Raylib_cs;

namespace Engine;

/// <summary>
/// The world is drawn beside the window first, and laid into it with smooth edges. Without a graphics card that costs a
/// tenth of what smoothing costs while drawing.
/// </summary>
sealed class Finish(bool smooth)
{
    readonly Cover cover = new("finish.fs");
    Target? target;

    public void Begin()
    {
        if (target is null || target.Width != Screen.Width || target.Height != Screen.Height)
        {
            target?.Free();
            target = new(Screen.Width, Screen.Height, hasDepth: true);
        }
        target.Begin();
    }

    public void End()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        cover.Shader.Use();
        cover.Shader.SetTexture("picture", 9, target!.Texture);
        cover.Shader.Set("smoothness", smooth ? 1f : 0);
        cover.Draw();
    }
}
