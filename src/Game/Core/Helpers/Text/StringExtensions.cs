using System.Text.RegularExpressions;

namespace Tarnwick;

/// <summary>Texts for the player and for designers: tags, placeholders and plain English.</summary>
public static partial class StringExtensions
{
    static readonly char[] blanks = ['\n', ' ', '\t', '\r'];

    /// <summary>The tag that the text begins with, if it does.</summary>
    public static RichTextTag? GetRichText(this string text)
    {
        if (!text.StartsWith('<'))
            return null;
        var inner = text.GetBetween('<', '>');
        if (inner == "")
            return null;
        var full = $"<{inner}>";
        return inner.Contains('=')
            ? new RichTextTag(full, full.GetBetween('<', '='), full.GetBetween('=', '>'))
            : new RichTextTag(full, inner);
    }

    /// <summary>
    /// What stands between the first of two marks each. A single character counts as nothing: styles such as &lt;b&gt;
    /// are the text's own.
    /// </summary>
    public static string GetBetween(this string text, char open, char close)
    {
        var start = text.IndexOf(open) + 1;
        var end = text.IndexOf(close);
        return start > 0 && end - start > 1 ? text[start..end] : "";
    }

    /// <summary>"x", "x, or y", "x, y, or z".</summary>
    /// <param name="indefinites">The articles of words that have one at the phrase's beginning and end.</param>
    /// <param name="definites">The articles of words that always have one.</param>
    public static string FormatList(this IReadOnlyList<string> words, string conjunction,
        IReadOnlyDictionary<string, string>? indefinites = null, IReadOnlyDictionary<string, string>? definites = null)
    {
        var phrase = words.Select((word, i) =>
            (i == 0 || i == words.Count - 1 ? Article(indefinites, word) : "") + Article(definites, word) + word).ToList();
        return phrase.Count < 2 || conjunction == ""
            ? string.Join(", ", phrase)
            : $"{string.Join(", ", phrase.SkipLast(1))}, {conjunction} {phrase[^1]}";

        static string Article(IReadOnlyDictionary<string, string>? articles, string word) =>
            articles?.GetValueOrDefault(word) is { Length: > 0 } article ? article + " " : "";
    }

    /// <summary>"An " or "A ", as the word asks.</summary>
    public static string An_Or_A(this string word) =>
        word.StartsWithVowel() || word.TrimStart(' ').StartsWith("hour", StringComparison.OrdinalIgnoreCase) ? "An " : "A ";

    public static bool StartsWithVowel(this string word) => Vowel().IsMatch(word);

    /// <summary>"a apple" becomes "an apple".</summary>
    public static string ParseIndefiniteArticles(this string text) => ArticleBeforeVowel().Replace(text, "$0n");

    /// <summary>
    /// Offers each place where the searched text stands. A different answer takes the text's place, and the search goes
    /// on near its beginning.
    /// </summary>
    public static string ForEachIndexOf(this string text, string searched, Func<string, int, string> callback)
    {
        for (var at = 0; at < text.Length && (at = text.IndexOf(searched, at, StringComparison.Ordinal)) >= 0; at++)
            if (callback(text, at) is var answer && answer != text)
                (text, at) = (answer, 0);
        return text;
    }

    /// <summary>A member's name for people: "maxHealth" becomes "Max Health".</summary>
    public static string Prettify(this string name) => name.InsertSpacesBeforeCapitals().CapitalizeFirstLetters();

    public static string InsertSpacesBeforeCapitals(this string text) =>
        AllCapitals().IsMatch(text) ? text : Capital().Replace(text, " $0").TrimStart(' ');

    /// <summary>Makes the very first letter a capital, and no other.</summary>
    public static string CapitalizeFirstLetters(this string text) =>
        text == "" ? "" : char.ToUpperInvariant(text[0]) + text[1..];

    public static string ShrinkSpaces(this string text) => Spaces().Replace(text, " ");

    public static bool ConsistsOfWhiteSpace(this string text) => text.IsBlank(" ");

    /// <summary>Every character is one of the blank ones.</summary>
    public static bool IsBlank(this string text, string blanks) => text.All(blanks.Contains);

    /// <summary>Without the blanks before the text. Of nothing but blanks the last one stays.</summary>
    public static string CleanStart(this string text) => text == "" ? "" : text[..^1].TrimStart(blanks) + text[^1];

    /// <summary>Without the blanks behind the text. Of nothing but blanks the first one stays.</summary>
    public static string CleanEnd(this string text) => text == "" ? "" : text[0] + text[1..].TrimEnd(blanks);

    public static string CleanOuter(this string text) => text.CleanStart().CleanEnd();

    public static string SetColor(this string text, string colour) => $"<color={colour}>{text}</color>";

    /// <summary>Gives every colour that is written in digits this opacity.</summary>
    public static string SetRichTextAlpha(this string? text, float alpha) =>
        ColourTag().Replace(text ?? "", tag =>
            $"<color=#{tag.Groups[1].Value.ToUpperInvariant()}{Maths.Round(Math.Clamp(alpha, 0, 1) * 255):X2}>");

    public static string ReplaceFirst(this string? text, string? old, string? replacement) =>
        string.IsNullOrEmpty(text) ? ""
        : string.IsNullOrEmpty(old) || text.IndexOf(old, StringComparison.Ordinal) is not (>= 0 and var at) ? text
        : text.Remove(at, old.Length).Insert(at, replacement ?? "");

    /// <summary>What lies outside of two positions, which go too.</summary>
    public static string Outer(this string text, int start, int end) => text.Remove(start, end - start + 1);

    public static void Log(this string text, string prefix, object? context = null) =>
        Engine.Log.Info(context is null ? prefix + text : $"{prefix}{text} ({context})");

    [GeneratedRegex("^ *[aeiou]", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Vowel();

    [GeneratedRegex("(?<=^|[\n .?])[aA](?= [aeiouAEIOU])")]
    private static partial Regex ArticleBeforeVowel();

    [GeneratedRegex("<color= *#([0-9a-fA-F]{6})(?:[0-9a-fA-F]{2})? *>")]
    private static partial Regex ColourTag();

    [GeneratedRegex("  +")]
    private static partial Regex Spaces();

    [GeneratedRegex("^[A-Z]*$")]
    private static partial Regex AllCapitals();

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capital();
}
