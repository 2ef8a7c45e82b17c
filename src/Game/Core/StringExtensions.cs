using System.Text.RegularExpressions;

namespace Tarnwick;

/// <summary>Texts for the player and for designers: tags, placeholders and plain English.</summary>
public static partial class StringExtensions
{
    /// <summary>The tag that the text begins with, if it does.</summary>
    public static RichTextTag? GetRichText(this string text)
    {
        if (!text.StartsWith('<'))
            return null;
        var inner = Between(text, '<', '>');
        if (inner == "")
            return null;
        var full = $"<{inner}>";
        return inner.Contains('=')
            ? new RichTextTag(full, Between(full, '<', '='), Between(full, '=', '>'))
            : new RichTextTag(full, inner);
    }

    // A single character between the marks counts as nothing: styles such as <b> are the text's own.
    static string Between(string text, char open, char close)
    {
        var start = text.IndexOf(open) + 1;
        var end = text.IndexOf(close);
        return end - start > 1 ? text[start..end] : "";
    }

    /// <summary>"x", "x, or y", "x, y, or z".</summary>
    public static string FormatList(this IReadOnlyList<string> words, string conjunction) =>
        words.Count < 2 || conjunction == ""
            ? string.Join(", ", words)
            : $"{string.Join(", ", words.SkipLast(1))}, {conjunction} {words[^1]}";

    /// <summary>"An " or "A ", as the word asks.</summary>
    public static string An_Or_A(this string word) => VowelSound().IsMatch(word) ? "An " : "A ";

    /// <summary>A member's name for people: "maxHealth" becomes "Max Health".</summary>
    public static string Prettify(this string name)
    {
        var spaced = AllCapitals().IsMatch(name) ? name : Capital().Replace(name, " $0").TrimStart(' ');
        return spaced == "" ? "" : char.ToUpperInvariant(spaced[0]) + spaced[1..];
    }

    [GeneratedRegex("^ *([aeiou]|hour)", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex VowelSound();

    [GeneratedRegex("^[A-Z]*$")]
    private static partial Regex AllCapitals();

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capital();
}
