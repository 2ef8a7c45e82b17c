using Raylib_cs;

namespace Engine;

/// <summary>Where something stands on the sheet, as shares of it, and how its picture lies around its own origin, in pixels.</summary>
readonly record struct Spot(Vector2 UpperLeft, Vector2 LowerRight, Vector2 Offset, Vector2 Size);

/// <summary>
/// One texture with all letters and pictures in use, each painted for the size at which it is seen. Once it is full it begins
/// anew, in the middle of a frame too: so whatever is asked for is drawn, and its size only saves work.
/// </summary>
sealed unsafe class Sheet
{
    /// <summary>Every card that can draw the game takes the tallest.</summary>
    const int Width = 2048, Tallest = 8192;

    /// <summary>What would be seen higher than this is painted coarser.</summary>
    const int HighestPicture = 1024;

    /// <summary>Letters begin at a quarter of a pixel, so that they keep their distances.</summary>
    public const int Shifts = 4;

    readonly Dictionary<(object Source, int Glyph, float Size, int Shift), Spot> spots = [];
    readonly Action draw;
    int height, x, y, rowHeight, begun;

    /// <param name="draw">Draws what has been asked for so far, before it is wiped off.</param>
    public Sheet(Action draw)
    {
        this.draw = draw;
        Grow();
        Clear();
    }

    public uint Texture { get; private set; }

    void BeginAnew()
    {
        draw();
        // Full again so soon, it is too small for what the screen shows at once.
        if (Time.Frame - begun <= 1 && height < Tallest)
            Grow();
        spots.Clear();
        (x, y, rowHeight, begun) = (0, 0, 0, Time.Frame);
        Clear();
    }

    void Grow()
    {
        if (height > 0)
            Rlgl.UnloadTexture(Texture);
        height = Math.Max(height * 2, Width);
        Texture = Rlgl.LoadTexture(null, Width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
    }

    /// <summary>Whatever stays in the gaps would show at the edges of what comes beside them.</summary>
    void Clear()
    {
        const int rows = 64;
        fixed (byte* blank = new byte[Width * rows * 4])
            for (var row = 0; row < height; row += rows)
                Rlgl.UpdateTexture(Texture, 0, row, Width, rows, PixelFormat.UncompressedR8G8B8A8, blank);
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

    public Spot Picture(Sprite sprite, int pixels)
    {
        pixels = Math.Max(Math.Min(pixels, Math.Min(HighestPicture, (Width - 1) * sprite.Height / sprite.Width)), 1);
        if (spots.TryGetValue((sprite, 0, pixels, 0), out var known))
            return known;
        var width = Math.Max(pixels * sprite.Width / sprite.Height, 1);
        return spots[(sprite, 0, pixels, 0)] = Add(sprite.Paint(width, pixels), width, pixels, Vector2.Zero);
    }

    /// <summary>In rows from the top, a pixel apart.</summary>
    Spot Add(byte[] pixels, int width, int rows, Vector2 offset)
    {
        if (pixels.Length == 0)
            return default;
        if (x + width + 1 > Width)
            (x, y, rowHeight) = (0, y + rowHeight, 0);
        if (y + rows + 1 > height)
            BeginAnew();
        fixed (byte* first = pixels)
            Rlgl.UpdateTexture(Texture, x, y, width, rows, PixelFormat.UncompressedR8G8B8A8, first);
        Vector2 corner = new(x, y), size = new(width, rows), whole = new(Width, height);
        x += width + 1;
        rowHeight = Math.Max(rowHeight, rows + 1);
        return new(corner / whole, (corner + size) / whole, offset, size);
    }
}
