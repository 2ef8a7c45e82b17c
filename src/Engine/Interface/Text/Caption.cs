/*
 * Sets a text into glyph images once, then mixes it into a picture point by point. The constructor
 * finds the size and each glyph's corner; Over averages what CoverAt reads from those images.
 * Points come in hundredths of the picture's height, with y upward.
 */
namespace Engine;

/// <summary>A few bold letters across the middle of a picture, as large as fit.</summary>
sealed class Caption
{
    const float Largest = 62, Margin = 17, CapitalHeight = 0.71f;

    // One pixel of a glyph is one hundredth of the picture's height.
    readonly List<(GlyphImage Image, Vector2 UpperLeft)> glyphs = [];
    readonly Vector4 colour;

    public Caption(string text, Colour colour, Sprite on)
    {
        this.colour = new(colour.R, colour.G, colour.B, 1);
        var font = Font.Of(bold: true, italic: false);
        var (room, length) = (100f * on.Width / on.Height, text.Sum(character => font.Advance(font.GlyphOf(character))));
        var size = MathF.Min(Largest, (room - 2 * Margin) / length);
        // The pen stands on the letters' line: at size 62 capitals are 44 high and y starts at 30,
        // so their middle lies at 52.
        var pen = new Vector2(room - length * size, 104 - CapitalHeight * size) / 2;
        foreach (var glyph in text.Select(character => font.GlyphOf(character)))
        {
            var image = GlyphImage.Paint(font, glyph, size, 0);
            glyphs.Add((image, pen + new Vector2(image.Left, image.Top)));
            pen.X += font.Advance(glyph) * size;
        }
    }

    public Vector4 Over(Vector4 below, Vector2 point, float pixel)
    {
        var cover = 0f;
        // Sixteen samples, a quarter of a pixel apart around the point, smooth the edges.
        for (var i = 0; i < 16; i++)
            cover += CoverAt(point + new Vector2(i % 4 - 1.5f, i / 4 - 1.5f) * pixel / 4) / 16;
        return Vector4.Lerp(below, colour, cover);
    }

    float CoverAt(Vector2 point)
    {
        var cover = 0;
        // Distances below 0 must fail before the casts, which would turn -0.5 into 0. Where images
        // overlap, the strongest cover counts.
        foreach (var (image, corner) in glyphs)
            if ((point.X - corner.X, corner.Y - point.Y) is ( >= 0 and var x, >= 0 and var y) && x < image.Width && y < image.Height)
                cover = Math.Max(cover, image.Cover[(int)y * image.Width + (int)x]);
        return cover / 255f;
    }
}
