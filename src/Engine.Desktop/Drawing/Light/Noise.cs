using Raylib_cs;

namespace Engine;

/// <summary>
/// Chance that looks the same at every start, as a texture: stains, grain and cracks are read from it. Computing them for
/// each pixel costs several times as much without a graphics card, and flickers in the distance.
/// </summary>
static unsafe class Noise
{
    const int Size = 256;

    /// <summary>Red: clouds. Green: other clouds. Blue: grain. Alpha: thin veins. It repeats without a seam.</summary>
    public static uint MakeTexture()
    {
        var pixels = new byte[Size * Size * 4];
        for (var y = 0; y < Size; y++)
            for (var x = 0; x < Size; x++)
            {
                var at = (y * Size + x) * 4;
                var veins = 1 - MathF.Abs(Clouds(x, y, 3) * 2 - 1) * 6;
                pixels[at] = Byte(Clouds(x, y, 1));
                pixels[at + 1] = Byte(Clouds(x, y, 2));
                pixels[at + 2] = Byte(SmoothNoise.Hash(x, y, 4));
                pixels[at + 3] = Byte(veins);
            }
        fixed (byte* first = pixels)
        {
            var texture = Raylib.LoadTextureFromImage(new Image
            {
                Data = first, Width = Size, Height = Size, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            });
            Raylib.GenTextureMipmaps(&texture);
            // From the nearest size only: blending two of them doubles the cost, and in noise no seam shows.
            Raylib.SetTextureFilter(texture, TextureFilter.Bilinear);
            return texture.Id;
        }
    }

    static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255);

    /// <summary>Five layers, each twice as fine and half as strong as the one before.</summary>
    static float Clouds(int x, int y, int seed)
    {
        float sum = 0, strength = 0.5f;
        for (var cells = 8; cells <= 128; cells *= 2, strength /= 2)
            sum += SmoothNoise.At((float)x * cells / Size, (float)y * cells / Size, cells, seed + cells) * strength;
        return (sum - 0.5f) * 1.6f + 0.5f;
    }
}
