using Raylib_cs;

namespace Engine;

/// <summary>
/// Each picture in use as a texture on the graphics card, smooth also when seen small; those that nobody has drawn for long
/// are let go.
/// </summary>
static unsafe class CardSprites
{
    const int IdleFrames = 600;

    static readonly Dictionary<Sprite, (Texture2D Texture, int LastUse)> textures = new(ReferenceEqualityComparer.Instance);

    public static Texture2D Of(Sprite sprite)
    {
        var texture = textures.TryGetValue(sprite, out var known) ? known.Texture : Load(sprite);
        textures[sprite] = (texture, Time.Frame);
        return texture;
    }

    public static void Sweep()
    {
        if (Time.Frame % IdleFrames != 0)
            return;
        foreach (var (sprite, (texture, lastUse)) in textures)
            if (Time.Frame - lastUse > IdleFrames)
            {
                Raylib.UnloadTexture(texture);
                textures.Remove(sprite);
            }
    }

    static Texture2D Load(Sprite sprite)
    {
        var painting = sprite.HandOver();
        fixed (byte* pixels = painting.Pixels)
        {
            var texture = Raylib.LoadTextureFromImage(new Image
            {
                Data = pixels, Width = painting.Width, Height = painting.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            });
            Raylib.GenTextureMipmaps(&texture);
            Raylib.SetTextureFilter(texture, TextureFilter.Trilinear);
            Raylib.SetTextureWrap(texture, TextureWrap.Clamp);
            return texture;
        }
    }

    /// <summary>Lets go of all textures: they go with the window.</summary>
    public static void Clear() => textures.Clear();
}
