namespace Engine;

/// <summary>A glyph as it covers pixels at one size: 255 where it is whole. The corner is the upper left, from the line's start.</summary>
sealed record GlyphImage(int Width, int Height, int Left, int Top, byte[] Cover)
{
    /// <summary>Paints a glyph, shifted right by a part of a pixel, so that letters keep their distances.</summary>
    public static GlyphImage Paint(Font font, int glyph, float size, float shift)
    {
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        font.Trace(glyph, size, (from, to) => (low, high) = (Vector2.Min(low, Vector2.Min(from, to)), Vector2.Max(high, Vector2.Max(from, to))));
        if (low.X > high.X)
            return new(0, 0, 0, 0, []);
        int left = (int)MathF.Floor(low.X + shift), top = (int)MathF.Ceiling(high.Y);
        int width = (int)MathF.Ceiling(high.X + shift) - left + 1, height = top - (int)MathF.Floor(low.Y) + 1;
        var area = new CoveredArea(width, height);
        font.Trace(glyph, size, (from, to) => area.Edge(new(from.X + shift - left, top - from.Y), new(to.X + shift - left, top - to.Y)));
        return new(width, height, left, top, area.Sum());
    }
}

/// <summary>Works out how much of each pixel lies within closed outlines, exactly.</summary>
sealed class CoveredArea(int width, int height)
{
    /// <summary>By how much the cover changes at each pixel, compared with the one to its left.</summary>
    readonly float[] changes = new float[width * height + 2];

    public void Edge(Vector2 from, Vector2 to)
    {
        if (from.Y == to.Y)
            return;
        var way = from.Y < to.Y ? 1 : -1;
        if (way < 0)
            (from, to) = (to, from);
        var slope = (to.X - from.X) / (to.Y - from.Y);
        for (var row = (int)from.Y; row < to.Y; row++)
        {
            float top = MathF.Max(row, from.Y), bottom = MathF.Min(row + 1, to.Y);
            float a = from.X + (top - from.Y) * slope, b = from.X + (bottom - from.Y) * slope;
            Row(row * width, MathF.Min(a, b), MathF.Max(a, b), way * (bottom - top));
        }
    }

    /// <summary>An edge within one row, from its leftmost to its rightmost x; all to the right of it is covered by its height.</summary>
    void Row(int row, float left, float right, float height)
    {
        var before = 0f;
        for (var x = (int)left; ; x++)
        {
            var covered = height * Within(x + 1, left, right);
            changes[row + x] += covered - before;
            before = covered;
            if (x >= right)
                return;
        }
    }

    /// <summary>The share of the pixel left of x that lies right of the edge, with all that the edge has yet to pass.</summary>
    static float Within(float x, float left, float right)
    {
        if (right - left < 1e-5f)
            return Math.Clamp(x - left, 0, 1);
        // The integral over the pixel of how much of the edge lies to the left of each point.
        return Integral(x) - Integral(x - 1);

        float Integral(float to) =>
            to <= left ? 0 : to >= right ? to - (left + right) / 2 : (to - left) * (to - left) / (2 * (right - left));
    }

    public byte[] Sum()
    {
        var cover = new byte[width * height];
        var sum = 0f;
        for (var i = 0; i < cover.Length; i++)
        {
            sum += changes[i];
            cover[i] = (byte)MathF.Round(MathF.Min(MathF.Abs(sum), 1) * 255);
        }
        return cover;
    }
}
