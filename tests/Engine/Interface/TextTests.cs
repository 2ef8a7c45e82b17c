public class TextTests
{
    static readonly TextStyle plain = new(20);

    static string[] Lines(string text, float width, bool rich = true)
    {
        var letters = rich ? RichText.Read(text, plain, width) : RichText.Plain(text, plain);
        var layout = new TextLayout(letters, plain, width);
        Assert.All(layout.Lines, line => Assert.True(line.Width <= width + 0.02f, $"{line} is wider than {width}"));
        return [.. layout.Lines.Select(line =>
            string.Concat(layout.Letters.Skip(line.First).Take(line.End - line.First).Select(letter => letter.Letter.Character)))];
    }

    [Theory]
    [InlineData("one two three", 500, "one two three")]
    [InlineData("one two three", 75, "one two |three")]
    [InlineData("one\n\ntwo\n", 500, "one\n|\n|two\n|")]
    [InlineData("half-hearted", 80, "half-|hearted")]
    [InlineData("unbreakable", 60, "unbre|akable")]
    [InlineData("a <indent=60>one two", 100, "a one |two")]
    [InlineData("a <indent=3em>one two", 100, "a one |two")]
    [InlineData("", 60, "")]
    public void Lines_break_where_a_reader_expects_it(string text, float width, string lines) =>
        Assert.Equal(lines.Split('|'), Lines(text, width));

    [Theory]
    [InlineData("<b>bold</b> and </b>not", "bold and not")]
    [InlineData("<color=#ff0000>red<i>", "red")]
    [InlineData("2 < 3 <x> <- >", "2 < 3 <x> <- >")]
    public void Marks_vanish_and_other_brackets_stay(string text, string shown) =>
        Assert.Equal([shown], Lines(text, float.PositiveInfinity));

    [Fact]
    public void What_a_player_typed_is_shown_as_it_is() =>
        Assert.Equal(["<size=900>Bob</size>"], Lines("<size=900>Bob</size>", float.PositiveInfinity, rich: false));

    [Fact]
    public void Marks_change_the_letters_between_them_and_nest()
    {
        var letters = RichText.Read("a<size=150%><b>b<size=10>c</size></b>d</size><color=#11223380>e", plain, 100);
        Assert.Equal(
            [(20, false), (30, true), (10, true), (30, false), (20, false)],
            letters.Select(letter => (letter.Style.Size, letter.Style.Bold)));
        Assert.Equal(new Colour(0x11 / 255f, 0x22 / 255f, 0x33 / 255f, 0x80 / 255f), letters[4].Style.Colour);
        Assert.Equal([0, 15, 25, 37, 62], letters.Select(letter => letter.Index));
    }

    [Fact]
    public void Letters_with_a_colour_of_their_own_fade_with_the_text()
    {
        var letters = RichText.Read("a<color=#ff000080>b", plain, 100);
        var text = new Label { Colour = Colour.White with { A = 0.5f } };
        Assert.Equal([0.5f, 0.25f], letters.Select(letter => text.ColourOf(letter).A), (one, other) => Math.Abs(one - other) < 0.01f);
    }

    /// <summary>Against the widths and pairs that the font's own tables list.</summary>
    [Fact]
    public void Widths_and_pairs_come_from_the_font_file()
    {
        var font = Font.Of(false, false);
        int a = font.GlyphOf('A'), v = font.GlyphOf('V');
        Assert.Equal(0.6523f, font.Advance(a), 0.001f);
        Assert.InRange(font.Kerning(a, v), -0.06f, -0.01f);
        Assert.NotEqual(0, font.GlyphOf('ж'));
        Assert.Equal(0, font.GlyphOf('漢'));
    }

    [Fact]
    public void A_glyph_covers_the_pixels_of_its_outline()
    {
        var font = Font.Of(true, false);
        var dot = GlyphImage.Paint(font, font.GlyphOf('|'), 100, 0);
        var middle = dot.Cover.AsSpan(dot.Height / 2 * dot.Width, dot.Width).ToArray();
        Assert.Contains(byte.MaxValue, middle);
        Assert.Equal(0, dot.Cover[^1]);
        // Shifted by half a pixel, the same ink lies elsewhere.
        var shifted = GlyphImage.Paint(font, font.GlyphOf('|'), 100, 0.5f);
        Assert.Equal(dot.Cover.Average(cover => cover) * dot.Cover.Length, shifted.Cover.Sum(cover => cover), tolerance: dot.Height * 2.0);
        Assert.NotEqual(dot.Cover, shifted.Cover);
    }
}
