using Raylib_cs;

namespace Engine;

/// <summary>Where something stands on the sheet, as shares of it, and how its picture lies around its own origin, in pixels.</summary>
readonly record struct Spot(Vector2 UpperLeft, Vector2 LowerRight, Vector2 Offset, Vector2 Size);

/// <summary>One texture with all letters and pictures in use, each painted for the size at which it is seen.</summary>
sealed unsafe class Sheet
{
    const int Side = 2048;

    /// <summary>Letters begin at a quarter of a pixel, so that they keep their distances.</summary>
    public const int Shifts = 4;

    readonly Dictionary<(object Source, int Glyph, float Size, int Shift), Spot> spots = [];
    int x, y, rowHeight;
    bool isFull;

    public uint Texture { get; } = Rlgl.LoadTexture(null, Side, Side, PixelFormat.UncompressedR8G8B8A8, 1);

    public Sheet()
    {
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Clear();
    }

    /// <summary>Once too much has been seen, the next frame begins anew.</summary>
    public void BeginFrame()
    {
        if (!isFull)
            return;
        spots.Clear();
        (x, y, rowHeight, isFull) = (0, 0, 0, false);
        Clear();
    }

    /// <summary>Whatever stays in the gaps would show at the edges of what comes beside them.</summary>
    void Clear()
    {
        const int rows = 64;
        fixed (byte* blank = new byte[Side * rows * 4])
            for (var row = 0; row < Side; row += rows)
                Rlgl.UpdateTexture(Texture, 0, row, Side, rows, PixelFormat.UncompressedR8G8B8A8, blank);
    }

    public Spot Letter(Font font, int glyph, float size, int shift)
    {
        if (spots.TryGetValue((font, glyph, size, shift), out var known))
            return known;
        var image = GlyphImage.Paint(font, glyph, size, (float)shift / Shifts);
        var pixels = new byte[image.Cover.Length * 4];
        for (var i = 0; i < image.Cover.Length; i++)
            pixels.AsSpan(i * 4, 4).Fill(image.Cover[i]);
        return spots[(font, glyph, size, shift)] = Add(pixels, image.Width, image.Height, new(image.Left, image.Top));
    }

    public Spot Picture(Sprite sprite, int height)
    {
        if (spots.TryGetValue((sprite, 0, height, 0), out var known))
            return known;
        var width = Math.Max(height * sprite.Width / sprite.Height, 1);
        return spots[(sprite, 0, height, 0)] = Add(sprite.Paint(width, height), width, height, Vector2.Zero);
    }

    /// <summary>In rows from the top, a pixel apart.</summary>
    Spot Add(byte[] pixels, int width, int height, Vector2 offset)
    {
        if (x + width + 1 > Side)
            (x, y, rowHeight) = (0, y + rowHeight, 0);
        isFull |= y + height + 1 > Side;
        if (isFull || pixels.Length == 0)
            return default;
        fixed (byte* first = pixels)
            Rlgl.UpdateTexture(Texture, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, first);
        var corner = new Vector2(x, y);
        var size = new Vector2(width, height);
        x += width + 1;
        rowHeight = Math.Max(rowHeight, height + 1);
        return new(corner / Side, (corner + size) / Side, offset, size);
    }
}
