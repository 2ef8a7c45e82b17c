using Raylib_cs;

namespace Engine;

/// <summary>A picture on the graphics card that can be drawn to, smooth when read between its pixels.</summary>
sealed unsafe class Target
{
    readonly uint buffer = Rlgl.LoadFramebuffer();
    readonly uint depth;

    public Target(int width, int height, bool hasDepth)
    {
        (Width, Height) = (width, height);
        Texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Raylib.SetTextureFilter(new() { Id = Texture, Mipmaps = 1 }, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(new() { Id = Texture, Mipmaps = 1 }, TextureWrap.Clamp);
        Rlgl.EnableFramebuffer(buffer);
        Rlgl.FramebufferAttach(buffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (hasDepth)
        {
            depth = Rlgl.LoadTextureDepth(width, height, true);
            Rlgl.FramebufferAttach(buffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        }
        Rlgl.DisableFramebuffer();
    }

    public int Width { get; }
    public int Height { get; }
    public uint Texture { get; }

    public void Begin()
    {
        Rlgl.EnableFramebuffer(buffer);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    public void Free()
    {
        // The depths go with the frame buffer.
        Rlgl.UnloadFramebuffer(buffer);
        Rlgl.UnloadTexture(Texture);
    }
}
