namespace Engine;

/// <summary>The pairs of letters that a font moves together or apart, in its own units.</summary>
sealed class FontKerning
{
    readonly Font font;
    readonly List<int[]> lookups = [];
    readonly Dictionary<(int, int), int> known = [];

    public FontKerning(Font font)
    {
        this.font = font;
        var positions = font.Table("GPOS");
        var list = positions + font.UShort(positions + 8);
        for (var i = 0; i < font.UShort(list); i++)
        {
            var lookup = list + font.UShort(list + 2 + 2 * i);
            const int Pairs = 2;
            if (font.UShort(lookup) == Pairs)
                lookups.Add([.. Enumerable.Range(0, font.UShort(lookup + 4)).Select(n => lookup + font.UShort(lookup + 6 + 2 * n))]);
        }
    }

    public int Between(int left, int right)
    {
        if (!known.TryGetValue((left, right), out var distance))
            known[(left, right)] = distance = lookups.Sum(tables => tables.Select(table => In(table, left, right)).FirstOrDefault(d => d is not null) ?? 0);
        return distance;
    }

    /// <summary>None when the table doesn't speak of the pair: then the next one counts.</summary>
    int? In(int table, int left, int right)
    {
        var covered = Covered(table + font.UShort(table + 2), left);
        if (covered < 0)
            return null;
        int first = font.UShort(table + 4), second = font.UShort(table + 6);
        // Of each pair's record only the advance matters; left and upward shifts stand before it.
        int size = 2 * BitOperations.PopCount((uint)(first | second << 16)), advance = 2 * BitOperations.PopCount((uint)(first & 3));
        if (font.UShort(table) == 2)
        {
            var leftClass = ClassOf(table + font.UShort(table + 8), left);
            var rightClass = ClassOf(table + font.UShort(table + 10), right);
            return font.Short(table + 16 + (leftClass * font.UShort(table + 14) + rightClass) * size + advance);
        }
        var pairs = table + font.UShort(table + 10 + 2 * covered);
        for (int i = 0, at = pairs + 2; i < font.UShort(pairs); i++, at += 2 + size)
            if (font.UShort(at) == right)
                return font.Short(at + 2 + advance);
        return null;
    }

    /// <summary>The number of a glyph in a list of glyphs or of their ranges; -1 if it isn't there.</summary>
    int Covered(int table, int glyph)
    {
        var count = font.UShort(table + 2);
        for (var i = 0; i < count; i++)
            if (font.UShort(table) == 1)
            {
                if (font.UShort(table + 4 + 2 * i) == glyph)
                    return i;
            }
            else if (font.UShort(table + 4 + 6 * i) <= glyph && glyph <= font.UShort(table + 6 + 6 * i))
                return font.UShort(table + 8 + 6 * i) + glyph - font.UShort(table + 4 + 6 * i);
        return -1;
    }

    int ClassOf(int table, int glyph)
    {
        if (font.UShort(table) == 1)
        {
            var index = glyph - font.UShort(table + 2);
            return index >= 0 && index < font.UShort(table + 4) ? font.UShort(table + 6 + 2 * index) : 0;
        }
        for (int i = 0, at = table + 4; i < font.UShort(table + 2); i++, at += 6)
            if (font.UShort(at) <= glyph && glyph <= font.UShort(at + 2))
                return font.UShort(at + 4);
        return 0;
    }
}
