/*
 * Breaks styled letters into lines and gives each a position, all within the constructor. It calls
 * AddLine until the text is used up; AddLine sets the horizontal places and picks the break, then
 * Close sets the baseline and records the line. Placed letters keep the order and indices of the
 * source text, so a line is just a range of indices.
 */
namespace Engine;

/// <summary>Where a letter stands: its left edge on its line, in canvas units from the upper left of the text.</summary>
readonly record struct PlacedLetter(Letter Letter, int Glyph, Vector2 At, float Advance);

/// <summary>
/// First is inclusive and End exclusive. Width counts from the text's left edge, indent included,
/// and leaves out trailing spaces.
/// </summary>
readonly record struct TextLine(int First, int End, float Top, float Height, float Width);

/// <summary>A text broken into lines no wider than its box, with the place of each letter.</summary>
sealed class TextLayout
{
    readonly List<PlacedLetter> letters;
    readonly List<TextLine> lines = [];
    readonly float width;

    /// <param name="width">Infinite for a text that breaks only where it says so.</param>
    public TextLayout(List<Letter> text, TextStyle style, float width)
    {
        this.width = width;
        letters = new(text.Count);
        var first = 0;
        // Runs once even for an empty text, so there is a line to measure below.
        do
            first = AddLine(text, first, style);
        while (first < text.Count);
        // A final line break belongs to the line it ends, so the empty line after it is added
        // here.
        if (text is [.., { Character: '\n' }])
            Close(first, first, 0, style);
        Size = new(lines.Max(line => line.Width), lines[^1].Top + lines[^1].Height);
    }

    public IReadOnlyList<PlacedLetter> Letters => letters;
    public IReadOnlyList<TextLine> Lines => lines;
    public Vector2 Size { get; }

    /// <summary>Places one line and answers where the next begins.</summary>
    int AddLine(List<Letter> text, int first, TextStyle style)
    {
        var x = first < text.Count ? text[first].Style.Indent : style.Indent;
        int end = first, rest = first;
        var (breakAt, widthThere, ink) = (-1, 0f, x);
        for (; rest < text.Count; rest++)
        {
            var letter = text[rest];
            if (letter.Character == '\n')
            {
                letters.Add(new(letter, 0, new(x, 0), 0));
                end = ++rest;
                break;
            }
            x = MathF.Max(x, letter.Style.Indent);
            var glyph = letter.Style.Font.GlyphOf(letter.Character);
            var advance = AdvanceOf(letter, glyph, x);
            if (rest > first && letters[^1] is var left && left.Letter.Picture is null && left.Letter.Style == letter.Style)
                x += letter.Style.Font.Kerning(left.Glyph, glyph) * letter.Style.Size;
            var isSpace = letter is { Picture: null, Character: ' ' or '\t' };
            // Spaces may hang over the edge. A line's first letter stays however wide it is;
            // otherwise the constructor's loop would never advance.
            if (!isSpace && x + advance > width + 0.01f && rest > first)
            {
                // With width 10 and letters 3 wide, "ab cd" overflows at c (9 + 3): the line ends
                // after the space with width 6, and c is placed anew on the next. Without a break
                // point, the word is cut here.
                if (breakAt > first)
                    (rest, ink) = (breakAt, widthThere);
                end = rest;
                letters.RemoveRange(end, letters.Count - end);
                break;
            }
            letters.Add(new(letter, glyph, new(x, 0), advance));
            x += advance;
            if (!isSpace)
                ink = x;
            if (isSpace || letter.Character == '-')
                (breakAt, widthThere) = (rest + 1, ink);
            end = rest + 1;
        }
        Close(first, end, ink, style);
        return end;
    }

    static float AdvanceOf(Letter letter, int glyph, float x)
    {
        var size = letter.Style.Size;
        if (letter.Picture is { } picture)
            return size * picture.Width / picture.Height;
        if (letter.Character != '\t')
            return letter.Style.Font.Advance(glyph) * size;
        // Tab stops lie two letter sizes apart: at size 10 and x 25, the advance is 15, to 40.
        var stop = size * 2;
        return stop - x % stop;
    }

    /// <summary>A line is as high as its largest letter, and all stand on one base.</summary>
    void Close(int first, int end, float ink, TextStyle style)
    {
        float ascent = 0, descent = 0;
        for (var i = first; i < end; i++)
        {
            var own = letters[i].Letter.Style;
            ascent = MathF.Max(ascent, own.Font.Ascent * own.Size);
            descent = MathF.Max(descent, own.Font.Descent * own.Size);
        }
        if (first == end)
            (ascent, descent) = (style.Font.Ascent * style.Size, style.Font.Descent * style.Size);
        var top = lines.Count > 0 ? lines[^1].Top + lines[^1].Height : 0;
        // Y is the baseline, known only once the tallest letter is. Raise lifts a letter without
        // making the line higher.
        for (var i = first; i < end; i++)
            letters[i] = letters[i] with { At = new(letters[i].At.X, top + ascent - letters[i].Letter.Style.Raise) };
        lines.Add(new(first, end, top, ascent + descent, ink));
    }
}
