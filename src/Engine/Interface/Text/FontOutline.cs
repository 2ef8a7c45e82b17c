/*
 * Turns a glyph's record in the font's tables into straight pieces, handed one by one to the given
 * action. Trace finds the record and passes it to TraceOwn, which decodes points and walks each
 * contour, or to TraceParts, which calls Trace again for each part with a combined matrix. Points
 * are in pixels before curves are split, so the split suits the size drawn.
 */
namespace Engine;

/// <summary>Follows the outline of a glyph, curves in pieces short enough to look round.</summary>
sealed class FontOutline(Font font, Action<Vector2, Vector2> piece)
{
    const int OnCurve = 1, ShortX = 2, ShortY = 4, Repeat = 8, SameX = 16, SameY = 32;
    const int WordArguments = 1, ArgumentsAreXy = 2, OneScale = 8, More = 32, TwoScales = 64, FullMatrix = 128;

    public void Trace(int glyph, Matrix3x2 toPixels)
    {
        int places = font.Table("loca"), glyphs = font.Table("glyf");
        var isLong = font.UShort(font.Table("head") + 50) == 1;
        // The short form stores half the distance, so 50 there means byte 100.
        int Place(int number) => isLong ? font.Int(places + 4 * number) : 2 * font.UShort(places + 2 * number);
        // A glyph ends where the next begins; equal places mean that it has no outline, as with a
        // space.
        if (Place(glyph) == Place(glyph + 1))
            return;
        var at = glyphs + Place(glyph);
        // The record starts with its number of contours, and a negative one marks a glyph made of
        // parts. Ten bytes of header come before either kind of data.
        if (font.Short(at) >= 0)
            TraceOwn(at, toPixels);
        else
            TraceParts(at + 10, toPixels);
    }

    /// <summary>An accented letter is made of others.</summary>
    void TraceParts(int at, Matrix3x2 toPixels)
    {
        int flags;
        do
        {
            flags = font.UShort(at);
            var part = font.UShort(at + 2);
            var (x, y) = (flags & WordArguments) != 0
                ? (font.Short(at + 4), font.Short(at + 6))
                : ((sbyte)font.Byte(at + 4), (sbyte)font.Byte(at + 5));
            at += (flags & WordArguments) != 0 ? 8 : 6;
            var matrix = Matrix3x2.Identity;
            if ((flags & ArgumentsAreXy) != 0)
                matrix.Translation = new(x, y);
            // The right side is read in full before at moves on, so each Scale still counts from
            // the old place.
            if ((flags & OneScale) != 0)
                (matrix.M11, matrix.M22, at) = (Scale(at), Scale(at), at + 2);
            else if ((flags & TwoScales) != 0)
                (matrix.M11, matrix.M22, at) = (Scale(at), Scale(at + 2), at + 4);
            else if ((flags & FullMatrix) != 0)
                (matrix.M11, matrix.M12, matrix.M21, matrix.M22, at) = (Scale(at), Scale(at + 2), Scale(at + 4), Scale(at + 6), at + 8);
            // The part's own matrix comes first, for its shift is in font units and must be scaled
            // to pixels too.
            Trace(part, matrix * toPixels);
        }
        while ((flags & More) != 0);
    }

    float Scale(int at) => font.Short(at) / 16384f;

    void TraceOwn(int at, Matrix3x2 toPixels)
    {
        var contours = font.Short(at);
        var ends = at + 10;
        // Each contour stores the index of its last point, so the last entry plus one is the
        // number of points.
        var count = font.UShort(ends + 2 * (contours - 1)) + 1;
        at = ends + 2 * contours;
        // Skips the glyph's instructions, which follow their length in bytes.
        at += 2 + font.UShort(at);

        var flags = new byte[count];
        for (var i = 0; i < count;)
        {
            var flag = font.Byte(at++);
            // The byte after a repeated flag counts the further uses: 3 there fills four points.
            for (var times = (flag & Repeat) != 0 ? font.Byte(at++) + 1 : 1; times > 0; times--)
                flags[i++] = flag;
        }
        var points = new Vector2[count];
        // All x steps are stored before the first y step, so both loops must run in this order on
        // the same at.
        for (int i = 0, x = 0; i < count; i++)
            points[i].X = x += Step(flags[i], ShortX, SameX, ref at);
        for (int i = 0, y = 0; i < count; i++)
            points[i].Y = y += Step(flags[i], ShortY, SameY, ref at);
        for (var i = 0; i < count; i++)
            points[i] = Vector2.Transform(points[i], toPixels);

        for (int contour = 0, first = 0; contour < contours; contour++)
        {
            var end = font.UShort(ends + 2 * contour) + 1;
            TraceContour(points.AsSpan(first..end), flags.AsSpan(first..end));
            first = end;
        }
    }

    /// <summary>
    /// For a one-byte step the same bit gives the sign, set for plus; for a longer one it means no
    /// movement and no bytes to read.
    /// </summary>
    int Step(byte flag, int isShort, int same, ref int at)
    {
        if ((flag & isShort) != 0)
            return (flag & same) != 0 ? font.Byte(at++) : -font.Byte(at++);
        if ((flag & same) != 0)
            return 0;
        at += 2;
        return font.Short(at - 2);
    }

    /// <summary>Between two points off the curve lies one on it, which the file leaves out.</summary>
    void TraceContour(ReadOnlySpan<Vector2> points, ReadOnlySpan<byte> flags)
    {
        bool IsOn(ReadOnlySpan<byte> flags, int i) => (flags[i % flags.Length] & OnCurve) != 0;
        Vector2 Middle(ReadOnlySpan<Vector2> points, int i) => (points[i % points.Length] + points[(i + 1) % points.Length]) / 2;

        var start = 0;
        while (start < points.Length && !IsOn(flags, start))
            start++;
        // With no point on the curve it starts halfway between the last point and the first, and
        // the loop then begins at point 0.
        var from = start < points.Length ? points[start] : Middle(points, start = points.Length - 1);
        // Goes one full round, so that the last step comes back to the start and closes the
        // contour.
        for (var i = start + 1; i <= start + points.Length; i++)
        {
            var point = points[i % points.Length];
            if (IsOn(flags, i))
            {
                piece(from, point);
                from = point;
                continue;
            }
            var to = IsOn(flags, i + 1) ? points[(i + 1) % points.Length] : Middle(points, i);
            Curve(from, point, to);
            from = to;
        }
    }

    /// <summary>
    /// Splitting into n pieces divides the error by n squared: a length of 8 gives 4 pieces, each
    /// at most an eighth of a pixel off. From 128 on, the limit of 16 pieces holds.
    /// </summary>
    void Curve(Vector2 from, Vector2 bend, Vector2 to)
    {
        // A quarter of the bend's height is how far the curve strays from straight.
        var pieces = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt((from - 2 * bend + to).Length() * 2)), 1, 16);
        var last = from;
        for (var i = 1; i <= pieces; i++)
        {
            var t = (float)i / pieces;
            var next = Vector2.Lerp(Vector2.Lerp(from, bend, t), Vector2.Lerp(bend, to, t), t);
            piece(last, next);
            last = next;
        }
    }
}
