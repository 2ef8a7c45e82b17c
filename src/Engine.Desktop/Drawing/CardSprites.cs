using Raylib_cs;

namespace Engine;

/// <summary>Each picture in use as a texture on the graphics card, smooth also when seen small.</summary>
static unsafe class CardSprites
{
    static readonly Dictionary<Sprite, Texture2D> textures = new(ReferenceEqualityComparer.Instance);

    public static Texture2D Of(Sprite sprite)
    {
        if (textures.TryGetValue(sprite, out var known))
            return known;
        fixed (byte* pixels = sprite.Pixels)
        {
            var texture = Raylib.LoadTextureFromImage(new Image
            {
                Data = pixels, Width = sprite.Width, Height = sprite.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            });
            Raylib.GenTextureMipmaps(&texture);
            Raylib.SetTextureFilter(texture, TextureFilter.Trilinear);
            Raylib.SetTextureWrap(texture, TextureWrap.Clamp);
            return textures[sprite] = texture;
        }
    }

    /// <summary>The textures go with the window.</summary>
    public static void Clear() => textures.Clear();
}
