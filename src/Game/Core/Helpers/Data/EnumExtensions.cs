namespace Tarnwick;

/// <summary>What a set of flags holds, for play and for people. A member that stands for 0 is in every set.</summary>
public static class EnumExtensions
{
    public static bool HasAnyFlag<T>(this T value) where T : struct, Enum => value.GetFlags().Count > 0;

    public static List<T> GetFlags<T>(this T value) where T : struct, Enum =>
        [.. Enum.GetValues<T>().Where(flag => value.HasFlag(flag))];

    /// <summary>"Everything" may be kept as -1, which holds the sign too: without it.</summary>
    public static T ForcePositive<T>(this T value) where T : struct, Enum =>
        (T)Enum.ToObject(typeof(T), Convert.ToInt32(value) & int.MaxValue);

    /// <summary>"guard", "a guard or civilian", "guard, civilian, or alien".</summary>
    /// <param name="displayNames">In the order of the enumeration, in place of the members' own.</param>
    /// <param name="indefinites">Members that have "a" at the phrase's beginning and end.</param>
    /// <param name="definites">Members that have "the".</param>
    public static string Format<T>(this T value, string conjunction, IReadOnlyList<string>? displayNames = null,
        ICollection<string>? indefinites = null, ICollection<string>? definites = null) where T : struct, Enum
    {
        var members = Enum.GetValues<T>();
        var flags = value.GetFlags();
        var words = flags.Select((flag, i) =>
            (definites?.Contains($"{flag}") == true ? "the " : "")
            + (i == 0 || i == flags.Count - 1 ? indefinites?.Contains($"{flag}") == true ? "a " : "" : "")
            + (displayNames?.ElementAtOrDefault(Array.IndexOf(members, flag)) ?? $"{flag}")).ToList();
        var phrase = words.Count < 2
            ? string.Concat(words)
            : $"{string.Join(", ", words.SkipLast(1))}{(words.Count > 2 ? "," : "")} {conjunction} {words[^1]}";
        return phrase.ParseIndefiniteArticles();
    }
}
