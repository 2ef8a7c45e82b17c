using System.Text.RegularExpressions;
using Tarnwick.Reflection;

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

    /// <summary>
    /// Fills placeholders such as "%DamageEffect.damage%" or "%DamageEffect[1].damage%" from an object: each step is a
    /// member or a component's class. "%PERCENT%" is the sign itself; what can't be filled stays, without its signs.
    /// </summary>
    public static string ParseFields(this string text, SceneObject? target)
    {
        if (!target.Alive())
            return "";
        var pieces = text.Split('%');
        for (var i = 1; i < pieces.Length; i += 2)
            pieces[i] = pieces[i].Equals("PERCENT", StringComparison.OrdinalIgnoreCase)
                ? "%"
                : Follow(pieces[i], target)?.ToString() ?? pieces[i];
        return string.Concat(pieces);
    }

    static object? Follow(string path, object from)
    {
        foreach (var step in path.Split('.'))
        {
            if (step == "")
                return null;
            var indexed = Indexed().Match(step);
            var next = indexed.Success
                ? Several(from, indexed.Groups[1].Value).ElementAtOrDefault(int.Parse(indexed.Groups[2].Value))
                : from.GetMemberValue(step) ?? Components(from, step).FirstOrDefault();
            if (!next.Alive())
            {
                Log.Error($"Failed to get {step} from {from} for the text \"%{path}%\"");
                return null;
            }
            from = next;
        }
        return from;
    }

    static IEnumerable<object?> Several(object from, string name) =>
        from.GetMemberValue(name) is { } value
            ? (value as IEnumerable)?.Cast<object?>() ?? []
            : Components(from, name);

    static IEnumerable<Component> Components(object from, string className) =>
        (from is Component component ? component.Object : from as SceneObject).OrNone()?.GetAll(className) ?? [];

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

    [GeneratedRegex(@"^(.*)\[(\d{1,9})\]$")]
    private static partial Regex Indexed();

    [GeneratedRegex("^ *([aeiou]|hour)", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex VowelSound();

    [GeneratedRegex("^[A-Z]*$")]
    private static partial Regex AllCapitals();

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capital();
}
