/*
 * Ties each design table to its check and holds the helpers that the checks share.
 * DesignTable.Read calls Run after the records are read, and the check reports each mistake on the
 * node where it stands, then goes on. A missing value is mostly let through by the helpers, so a
 * check that needs a key must ask for it itself.
 */
using System.Collections.Frozen;

/// <summary>
/// What the design tables must keep to beyond their form: names that lead somewhere, numbers that rise. Each message
/// points at the value to mend.
/// </summary>
static partial class TableChecks
{
    /// <summary>
    /// Each table name that DesignTable accepts has an entry. The two reward tables share one
    /// method and differ only in their keys.
    /// </summary>
    static readonly FrozenDictionary<string, Action<Node>> checks = new Dictionary<string, Action<Node>>
    {
        ["Items"] = Items,
        ["Stores"] = Stores,
        ["Challenges"] = Challenges,
        ["News"] = News,
        ["NewPlayer"] = Beginner,
        ["HumanUnitData"] = Humans,
        ["LevelData"] = Levels,
        ["WaveXP"] = rows => Rewards(rows, "XPPerWave", "RepeatXP", "Total1stXP"),
        ["WaveMutagen"] = rows => Rewards(rows, "MutagenperWave", "RepeatMutagen", "Total1stMutagen"),
        ["XPMetadata"] = Experience,
        ["PlayerTroopLevelData"] = Troops,
        ["MutagenUpgrades"] = Upgrades,
        ["PlayerUnitUpgrades"] = Hunters,
        ["GameplayData"] = Gameplay,
        ["BuyLimit"] = limits => Each(limits.Entries.Select(limit => limit.Value), limit => Within(limit, 0)),
        ["GiftingMutgen"] = gift => Within(gift, 0),
    }.ToFrozenDictionary();

    /// <summary>
    /// The indexer throws for a name without an entry, so a table added to DesignTable needs one
    /// here, too.
    /// </summary>
    public static void Run(Node table) => checks[table.Name](table);

    static void OneOf(string kind, Node name, IEnumerable<string> valid)
    {
        // A name that is absent passes; only a wrong one is reported.
        if (name.Exists && !valid.Contains(name.Text()))
            name.Unknown(kind, name.Text(), valid);
    }

    static void Within(Node number, int least, int most = int.MaxValue)
    {
        // An absent number counts as the least and so passes. Both ends belong to the range.
        if (number.Int(least) is var value && (value < least || value > most))
            number.Problem(most == int.MaxValue
                ? $"{number.Name} must be at least {least}, not {value}"
                : $"{number.Name} must be from {least} to {most}, not {value}");
    }

    static void Exactly(Node number, int expected, string why)
    {
        // An absent number counts as 0 here, so it is reported unless 0 is expected.
        if (number.Int(0) != expected)
            number.Problem($"{number.Name} must be {expected}: {why}");
    }

    /// <summary>Answers the names that the rows have under a key, of which no two may be the same.</summary>
    static HashSet<string> Unique(Node rows, string key)
    {
        // Add answers false for a name already in the set, so the second and later rows are
        // reported, not the first.
        var names = new HashSet<string>();
        foreach (var name in rows.Items.Select(row => row[key]))
            if (!names.Add(name.Text()))
                name.Problem($"there is a '{name.Text()}' above");
        return names;
    }

    static void Each(IEnumerable<Node> nodes, Action<Node> check)
    {
        foreach (var node in nodes)
            check(node);
    }
}
