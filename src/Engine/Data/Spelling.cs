namespace Engine;

/// <summary>Finds the name that somebody meant when he wrote another.</summary>
static class Spelling
{
    /// <summary>"; nearest: name", or nothing when there is no valid name at all.</summary>
    public static string Hint(string written, IEnumerable<string> valid) =>
        Nearest(written, valid) is { } name ? $"; nearest: {name}" : "";

    public static string? Nearest(string written, IEnumerable<string> valid) =>
        valid.MinBy(name => Distance(written, name));

    // A wrong case costs less than a wrong letter, and a forgotten folder less than a wrong name.
    static float Distance(string written, string name)
    {
        var whole = Edits(written, name);
        var slash = name.LastIndexOf('/');
        return slash < 0 ? whole : Math.Min(whole, Edits(written, name[(slash + 1)..]) + 0.5f);
    }

    /// <summary>How many letters to add, drop, change or swap with their neighbour.</summary>
    static float Edits(string a, string b)
    {
        var cost = new float[a.Length + 1, b.Length + 1];
        for (var i = 0; i <= a.Length; i++)
            for (var j = 0; j <= b.Length; j++)
                if (i == 0 || j == 0)
                    cost[i, j] = i + j;
                else
                {
                    cost[i, j] = Math.Min(
                        cost[i - 1, j - 1] + Difference(a[i - 1], b[j - 1]),
                        Math.Min(cost[i - 1, j], cost[i, j - 1]) + 1);
                    if (i > 1 && j > 1 && a[i - 1] == b[j - 2] && a[i - 2] == b[j - 1])
                        cost[i, j] = Math.Min(cost[i, j], cost[i - 2, j - 2] + 1);
                }
        return cost[a.Length, b.Length];
    }

    static float Difference(char a, char b) =>
        a == b ? 0 : char.ToLowerInvariant(a) == char.ToLowerInvariant(b) ? 0.1f : 1;
}
