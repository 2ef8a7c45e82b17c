using System.Globalization;

namespace Engine;

/// <summary>A character or small picture of a text, how it looks, and where it stands in what was written.</summary>
readonly record struct Letter(char Character, TextStyle Style, int Index, Sprite? Picture = null);

/// <summary>
/// Reads the marks in a text: b, i, color, alpha, size, indent, voffset and sprite. A mark that is never closed holds to
/// the end, one that was never opened does nothing, and whatever else stands in angle brackets is text.
/// </summary>
sealed class RichText
{
    static readonly string[] names = ["b", "i", "color", "alpha", "size", "indent", "voffset", "sprite"];

    static readonly Dictionary<string, Colour> colours = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Colour.White, ["black"] = Colour.Black, ["red"] = new(1, 0, 0), ["green"] = new(0, 0.5f, 0), ["blue"] = new(0, 0, 1),
        ["yellow"] = new(1, 0.92f, 0.016f), ["orange"] = new(1, 0.5f, 0), ["purple"] = new(0.63f, 0.13f, 0.94f), ["grey"] = new(0.5f, 0.5f, 0.5f),
    };

    readonly TextStyle plain;
    readonly float width;
    readonly List<(string Name, string Value)> open = [];
    readonly List<Letter> letters = [];
    TextStyle style;

    RichText(TextStyle plain, float width)
    {
        this.plain = style = plain;
        this.width = width;
    }

    public static List<Letter> Read(string text, TextStyle plain, float width)
    {
        var reader = new RichText(plain, width);
        for (var i = 0; i < text.Length; i++)
            if (text[i] == '<' && text.IndexOf('>', i) is var end and > 0 && reader.Take(text[(i + 1)..end], i))
                i = end;
            else
                reader.letters.Add(new(text[i], reader.style, i));
        return reader.letters;
    }

    /// <summary>A text without marks.</summary>
    public static List<Letter> Plain(string text, TextStyle style) => [.. text.Select((character, i) => new Letter(character, style, i))];

    bool Take(string mark, int index)
    {
        var closes = mark.StartsWith('/');
        var body = closes ? mark[1..] : mark;
        var length = body.AsSpan().IndexOfAny('=', ' ');
        var name = (length < 0 ? body : body[..length]).ToLowerInvariant();
        if (!names.Contains(name))
            return false;

        var value = body[(body.IndexOf('=') + 1)..].Trim('"', ' ');
        if (name == "sprite")
        {
            var sprite = body.Split('"') is [_, var set, _, var member, _] ? SpriteSet.Find(set, member)
                : Content.Has("pictures/icons/" + value) ? Content.Get<Sprite>("pictures/icons/" + value)
                : null;
            if (sprite is not null)
                letters.Add(new(' ', style, index, sprite));
            return true;
        }
        if (!closes)
            open.Add((name, value));
        else if (LastOpen(name) is var last and >= 0)
            open.RemoveAt(last);
        style = open.Aggregate(plain, With);
        return true;
    }

    /// <summary>With no colour open, its mark closes a faint stretch: that is a colour's part too.</summary>
    int LastOpen(string name)
    {
        var last = open.FindLastIndex(other => other.Name == name);
        return last < 0 && name == "color" ? LastOpen("alpha") : last;
    }

    TextStyle With(TextStyle style, (string Name, string Value) mark) => mark.Name switch
    {
        "b" => style with { Bold = true },
        "i" => style with { Italic = true },
        "color" => style with { Colour = ColourOf(mark.Value) ?? style.Colour },
        "alpha" => style with { Alpha = byte.TryParse(mark.Value.TrimStart('#'), NumberStyles.HexNumber, null, out var alpha) ? alpha / 255f : 1 },
        "size" => style with { Size = Length(mark.Value, style.Size, style.Size, style.Size) },
        "indent" => style with { Indent = Length(mark.Value, width, style.Size, 0) },
        _ => style with { Raise = Length(mark.Value, style.Size, style.Size, 0) },
    };

    /// <summary>A number of units, a percentage of something, or so many times the letters' size ("2em").</summary>
    static float Length(string text, float whole, float em, float fallback) =>
        !float.TryParse(text.TrimEnd('%', 'e', 'm'), NumberStyles.Float, null, out var number) ? fallback
        : text.EndsWith('%') ? whole * number / 100
        : text.EndsWith("em", StringComparison.Ordinal) ? em * number
        : number;

    static Colour? ColourOf(string text) =>
        colours.TryGetValue(text, out var known) ? known : Node.Hex(text);
}
