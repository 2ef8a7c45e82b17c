namespace Engine;

/// <summary>
/// What the player's keys are called. They are bound by their place, for which <see cref="Key"/> has the American name; in other
/// countries other signs stand there.
/// </summary>
static class KeyNames
{
    /// <summary>The keys whose signs differ: the letters, and the marks from the comma on. Digits are on theirs everywhere.</summary>
    const string american = "ABCDEFGHIJKLMNOPQRSTUVWXYZ,.-=/\\;'`[]";

    /// <summary>Greek, and what comes after it, stands on its keys beside the American letters, and those are what games name.</summary>
    const char firstBeyondLatin = '\u0370';

    static readonly string[] names = new string[american.Length];
    static readonly char[] signs = new char[american.Length];

    static KeyNames() => Reset();

    public static string Of(Key key) => IndexOf(key) is var index and >= 0 ? names[index] : $"{key}";

    /// <summary>Told what the keys write without Shift, in the order above; 0 for one that writes nothing by itself.</summary>
    public static void Hear(ReadOnlySpan<char> written)
    {
        if (written.SequenceEqual(signs))
            return;
        written.CopyTo(signs);
        for (var i = 0; i < names.Length; i++)
            names[i] = NameOf(signs[i]) ?? AmericanName(i);
        // Two keys of one name would mislead. To take one its name back can bring it into the way of a third.
        while (names.GroupBy(static name => name).FirstOrDefault(static same => same.Count() > 1) is { Key: var shared })
            for (var i = 0; i < names.Length; i++)
                names[i] = names[i] == shared ? AmericanName(i) : names[i];
        Input.WhenSignsChanged.Raise();
    }

    public static void Reset()
    {
        american.ToLowerInvariant().CopyTo(signs);
        for (var i = 0; i < names.Length; i++)
            names[i] = AmericanName(i);
    }

    /// <summary>None for a sign that can't be shown, or that would end the mark by which a text shows it.</summary>
    static string? NameOf(char written)
    {
        // Turkish has two of them, and the one without a dot is what others call I.
        var sign = written == 'ı' ? 'I' : char.ToUpperInvariant(written);
        return american.IndexOf(sign) is var index and >= 0 ? AmericanName(index)
            : sign is <= ' ' or '"' or '>' or (>= '0' and <= '9') or >= firstBeyondLatin ? null
            : Font.Of(bold: true, italic: false).GlyphOf(sign) == 0 ? null
            : $"{sign}";
    }

    static string AmericanName(int index) => $"{(index < 26 ? Key.A + index : Key.Comma + index - 26)}";

    static int IndexOf(Key key) => key switch
    {
        >= Key.A and <= Key.Z => key - Key.A,
        >= Key.Comma and <= Key.RightBracket => key - Key.Comma + 26,
        _ => -1,
    };
}
