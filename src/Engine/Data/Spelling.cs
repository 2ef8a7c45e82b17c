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

    static float Edits(string a, string b)
    {
        var row = new float[b.Length + 1];
        for (var j = 0; j <= b.Length; j++)
            row[j] = j;
        for (var i = 1; i <= a.Length; i++)
        {
            var diagonal = row[0];
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var changed = diagonal + Difference(a[i - 1], b[j - 1]);
                diagonal = row[j];
                row[j] = Math.Min(changed, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[b.Length];
    }

    static float Difference(char a, char b) =>
        a == b ? 0 : char.ToLowerInvariant(a) == char.ToLowerInvariant(b) ? 0.1f : 1;
}
