using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>A picture on the graphics card that can be drawn to, smooth when read between its pixels.</summary>
sealed unsafe partial class Target
{
    const int ReadFrom = 0x8CA8, ColourBit = 0x4000;

    readonly uint buffer = Rlgl.LoadFramebuffer();
    readonly bool borrowsDepths;

    /// <param name="lender">What is drawn is hidden by the depths of that one.</param>
    public Target(int width, int height, bool hasDepth, PixelFormat format = PixelFormat.UncompressedR8G8B8A8, Target? lender = null)
    {
        (Width, Height, borrowsDepths) = (width, height, lender is not null);
        Texture = Rlgl.LoadTexture(null, width, height, format, 1);
        Raylib.SetTextureFilter(new() { Id = Texture, Mipmaps = 1 }, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(new() { Id = Texture, Mipmaps = 1 }, TextureWrap.Clamp);
        Rlgl.EnableFramebuffer(buffer);
        Rlgl.FramebufferAttach(buffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Depths = hasDepth ? Rlgl.LoadTextureDepth(width, height, false) : lender?.Depths ?? 0;
        AttachDepths(Depths);
        if (!Rlgl.FramebufferComplete(buffer))
            Log.Warning($"The graphics driver can't draw beside the window, into {width} × {height} pixels of {format}: what should be seen there will be black.");
        Rlgl.DisableFramebuffer();
    }

    public int Width { get; }
    public int Height { get; }
    public uint Texture { get; }
    public uint Depths { get; }

    public void Begin()
    {
        Rlgl.EnableFramebuffer(buffer);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Takes what the window shows so far. What is drawn next comes here too.</summary>
    public void CopyWindow()
    {
        Begin();
        rlBindFramebuffer(ReadFrom, 0);
        rlBlitFramebuffer(0, 0, Screen.Width, Screen.Height, 0, 0, Width, Height, ColourBit);
    }

    public void Free()
    {
        // The depths go with the frame buffer.
        if (borrowsDepths)
            AttachDepths(0);
        Rlgl.UnloadFramebuffer(buffer);
        Rlgl.UnloadTexture(Texture);
    }

    void AttachDepths(uint texture) =>
        Rlgl.FramebufferAttach(buffer, texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);

    // The binding declares the second without its parameters.
    [LibraryImport(Raylib.NativeLibName)]
    private static partial void rlBindFramebuffer(uint role, uint buffer);

    [LibraryImport(Raylib.NativeLibName)]
    private static partial void rlBlitFramebuffer(int x, int y, int right, int top, int toX, int toY, int toRight, int toTop, int what);
}
