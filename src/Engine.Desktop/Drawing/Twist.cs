/*
 * Copies the window into a texture of its size and draws it back through a shader that gets the
 * swirl's centre, radius and angle; with no swirl, or at angle 0, nothing is copied or drawn.
 */
using Raylib_cs;

namespace Engine;

/// <summary>Twists all that the window shows, the interface too, while a swirl runs.</summary>
sealed class Twist
{
    readonly Cover cover = new("twist.fs");
    Target? copy;

    public void Draw()
    {
        if (Swirl.Shown.OrNone() is not { Angle: not 0 } swirl)
            return;
        if (copy is null || copy.Width != Screen.Width || copy.Height != Screen.Height)
        {
            copy?.Free();
            copy = new(Screen.Width, Screen.Height, hasDepth: false);
        }
        Rlgl.DrawRenderBatchActive();
        copy.CopyWindow();
        // CopyWindow leaves the copy as the target, so drawing has to be sent back to the window.
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        cover.Shader.Use();
        cover.Shader.SetTexture("picture", 9, copy.Texture);
        cover.Shader.Set("swirl", new Vector4(swirl.Centre, swirl.Radius, swirl.Angle / Maths.DegreesPerRadian));
        cover.Draw();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }
}
