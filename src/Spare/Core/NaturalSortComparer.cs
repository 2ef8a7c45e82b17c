/*
 * Compares texts run by run: Split cuts each into digits and what stands between them, the first
 * pair of parts that compares unequal decides, and the parts are kept in a table, so sorting
 * splits each text once per comparer.
 */
using System.Text.RegularExpressions;

namespace QUON.Utils;

/// <summary>Sorts texts as people count: "Slot2" before "Slot10". What has more to say comes first.</summary>
public sealed partial class NaturalSortComparer(bool inAscendingOrder) : IComparer<string>
{
    readonly Dictionary<string, string[]> table = [];

    public int Compare(string? x, string? y)
    {
        if (x == y || x is null || y is null)
            return 0;
        string[] mine = Split(x), theirs = Split(y);
        var order = mine.Zip(theirs, ComparePart).FirstOrDefault(order => order != 0);
        if (order == 0)
            order = theirs.Length.CompareTo(mine.Length);
        return inAscendingOrder ? order : -order;
    }

    static int ComparePart(string x, string y) =>
        int.TryParse(x, out var one) && int.TryParse(y, out var other)
            ? one.CompareTo(other)
            : string.Compare(x, y, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// The group in the pattern keeps the digits as parts: "Slot 10" gives "Slot", "10" and "".
    /// </summary>
    string[] Split(string text) =>
        table.TryGetValue(text, out var parts) ? parts : table[text] = Digits().Split(text.Replace(" ", ""));

    [GeneratedRegex("([0-9]+)")]
    private static partial Regex Digits();
}
