using System.Buffers.Binary;

namespace Engine;

/// <summary>One style of the game's letters, read from its font file. Lengths are shares of the size of the text.</summary>
sealed class Font
{
    static readonly Font?[] styles = new Font?[4];

    readonly byte[] data;
    readonly Dictionary<string, int> tables = [];
    readonly Dictionary<int, int> glyphs = [];
    readonly FontKerning kerning;
    readonly float unit;
    readonly int widths;

    Font(byte[] data)
    {
        this.data = data;
        for (int i = 0, count = UShort(4); i < count; i++)
            tables[System.Text.Encoding.ASCII.GetString(data, 12 + 16 * i, 4)] = Int(20 + 16 * i);
        unit = 1f / UShort(Table("head") + 18);
        Ascent = Short(Table("hhea") + 4) * unit;
        Descent = -Short(Table("hhea") + 6) * unit;
        widths = UShort(Table("hhea") + 34);
        ReadCharacters();
        kerning = new(this);
    }

    /// <summary>How far letters reach above the line that they stand on.</summary>
    public float Ascent { get; }

    /// <summary>How far letters reach below the line that they stand on.</summary>
    public float Descent { get; }

    public static Font Of(bool bold, bool italic) => styles[(bold ? 1 : 0) + (italic ? 2 : 0)] ??=
        Load(bold && italic ? "BoldItalic" : bold ? "Bold" : italic ? "Italic" : "Regular");

    static Font Load(string style)
    {
        using var file = typeof(Font).Assembly.GetManifestResourceStream($"Roboto-{style}.ttf")!;
        var data = new byte[file.Length];
        file.ReadExactly(data);
        return new(data);
    }

    /// <summary>The number of a character's glyph; 0, an empty box, for one that the font lacks.</summary>
    public int GlyphOf(int character) => glyphs.GetValueOrDefault(character);

    public float Advance(int glyph) => UShort(Table("hmtx") + 4 * Math.Min(glyph, widths - 1)) * unit;

    /// <summary>How much nearer two letters stand than their widths say; mostly 0 or below.</summary>
    public float Kerning(int left, int right) => kerning.Between(left, right) * unit;

    /// <summary>The glyph's outline as straight pieces, in pixels; y goes up from the line.</summary>
    public void Trace(int glyph, float size, Action<Vector2, Vector2> piece) =>
        new FontOutline(this, piece).Trace(glyph, Matrix3x2.CreateScale(size * unit));

    internal int Table(string name) => tables[name];
    internal byte Byte(int at) => data[at];
    internal int UShort(int at) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(at));
    internal int Short(int at) => BinaryPrimitives.ReadInt16BigEndian(data.AsSpan(at));
    internal int Int(int at) => BinaryPrimitives.ReadInt32BigEndian(data.AsSpan(at));

    /// <summary>The table for the characters of the first plane, which every font has.</summary>
    void ReadCharacters()
    {
        var cmap = Table("cmap");
        var at = Enumerable.Range(0, UShort(cmap + 2)).Select(i => cmap + Int(cmap + 8 + 8 * i)).First(table => UShort(table) == 4);
        var ranges = UShort(at + 6) / 2;
        for (var range = 0; range < ranges; range++)
        {
            int last = at + 14 + 2 * range, first = last + 2 * ranges + 2, delta = first + 2 * ranges, offset = delta + 2 * ranges;
            for (var character = UShort(first); character <= UShort(last) && character < 0xffff; character++)
            {
                var glyph = character;
                if (UShort(offset) != 0 && (glyph = UShort(offset + UShort(offset) + 2 * (character - UShort(first)))) == 0)
                    continue;
                glyphs[character] = glyph + UShort(delta) & 0xffff;
            }
        }
    }
}
