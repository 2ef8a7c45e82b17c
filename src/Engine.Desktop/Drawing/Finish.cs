using Raylib_cs;

namespace Engine;

/// <summary>
/// The world is drawn beside the window first, and laid into it with smooth edges. Without a graphics card that costs a
/// fifth of what smoothing costs while drawing.
/// </summary>
sealed unsafe class Finish(bool smooth)
{
    readonly ShaderProgram shader = new("finish.vs", "finish.fs");
    readonly uint corners = Rlgl.LoadVertexArray();
    uint buffer, picture, depth;
    int width, height;

    public void Begin()
    {
        if (width != Screen.Width || height != Screen.Height)
            Fit();
        Rlgl.EnableFramebuffer(buffer);
    }

    public void End()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        shader.Use();
        shader.SetTexture("picture", 9, picture);
        shader.Set("smoothness", smooth ? 1f : 0);
        Rlgl.EnableVertexArray(corners);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.EnableColorBlend();
    }

    void Fit()
    {
        if (buffer != 0)
        {
            Rlgl.UnloadFramebuffer(buffer);
            Rlgl.UnloadTexture(picture);
        }
        (width, height) = (Screen.Width, Screen.Height);
        picture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Raylib.SetTextureFilter(new() { Id = picture, Mipmaps = 1 }, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(new() { Id = picture, Mipmaps = 1 }, TextureWrap.Clamp);
        depth = Rlgl.LoadTextureDepth(width, height, true);
        buffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(buffer);
        Rlgl.FramebufferAttach(buffer, picture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(buffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
    }
}
