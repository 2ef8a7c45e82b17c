/*
 * Tests a design table, already parsed into nodes, against rules that its record types can't
 * express. DesignTable.Read calls Run once the records are read, and Run picks the check by the
 * table's name. A check walks the nodes and reports through Problem or Unknown on the node at
 * fault; it returns nothing and carries on, so one run can report several mistakes. Some checks
 * look names up in other tables through DesignTable.Get, which gives an empty object when such a
 * table can't be read.
 */
using System.Collections.Frozen;
using ZORV_HORDE.Data;

/// <summary>
/// What the design tables must keep to beyond their form: names that lead somewhere, numbers that rise. Each message
/// points at the value to mend.
/// </summary>
static class TableChecks
{
    static readonly string[] units = ["Matriarch", "Grunt", "Disruptor", "Striker", "Goliath"];

    /// <summary>
    /// The keys are table names as DesignTable knows them. A table without an entry here gets no
    /// check beyond its form.
    /// </summary>
    static readonly FrozenDictionary<string, Action<Node>> checks = new Dictionary<string, Action<Node>>
    {
        ["Items"] = Items,
        ["Stores"] = stores => All(stores.Entries.SelectMany(store => store.Value["offers"].Items), "item", IsItem),
        ["News"] = news => All(news.Items, "item", IsItem),
        ["NewPlayer"] = player => Each(player["items"], IsItem),
        ["Challenges"] = Challenges,
        ["LevelData"] = Levels,
        ["XPMetadata"] = Experience,
        ["PlayerTroopLevelData"] = Troops,
    }.ToFrozenDictionary();

    /// <summary>
    /// Lazy: each enumeration asks DesignTable for the items again.
    /// </summary>
    static IEnumerable<string> ItemIds => DesignTable.Get<List<ItemDesign>>("Items").Select(item => item.id);

    public static void Run(Node table) => checks.GetValueOrDefault(table.Name)?.Invoke(table);

    static void Items(Node items)
    {
        // Taken from the nodes and not from ItemIds, because this check runs before Read has
        // returned the table. The ids stand in row order, which the comparison below relies on.
        var ids = items.Items.Select(item => item["id"].Text()).ToList();
        foreach (var item in items.Items)
        {
            // IndexOf finds the first row with this id. With ids a, b, a the third row is at 2 but
            // its id is found at 0, so the later one is reported and the first is not.
            if (ids.IndexOf(item["id"].Text()) != items.Items.ToList().IndexOf(item))
                item["id"].Problem($"there is an item '{item["id"].Text()}' above");
            Each(item["contains"], content => OneOf("item", content, ids));
            if (!item["chances"].Exists)
                continue;
            // Only what can be owned twice is sure to be there at the next draw.
            foreach (var (rarity, chance) in item["chances"].Entries)
                if (!items.Items.Any(other => other["inChests"].Bool(false)
                    && other["details"]["rarity"].Text("") == rarity
                    && (other["uses"].Exists || other["gives"].Exists)))
                    chance.Problem($"no item of rarity '{rarity}' lies in chests");
        }
    }

    static void Challenges(Node challenges)
    {
        foreach (var reward in challenges["dailyRewards"].Items.Concat(challenges["weeklyRewards"].Items))
            Each(reward["reward"], IsItem);
        foreach (var campaign in challenges["campaign"].Items)
        {
            // Without a rarity the loops below would have nothing to combine and would pass the
            // campaign unchecked.
            if (campaign["rarity"].Items.Count == 0)
                campaign.Problem("the reward needs at least one rarity");
            // An item id is the stem with the rarity joined on: stem "hat_" with rarity "rare"
            // needs an item "hat_rare". Two stems and three rarities make six ids to find.
            foreach (var stem in campaign["reward"].Items)
                foreach (var rarity in campaign["rarity"].Items)
                    if (!ItemIds.Contains(stem.Text() + rarity.Text()))
                        stem.Unknown("item", stem.Text() + rarity.Text(), ItemIds);
        }
    }

    static void Levels(Node levels)
    {
        var codes = DesignTable.Get<List<HumanUnitData>>("HumanUnitData").ConvertAll(unit => unit.unitCode);
        var loop = DesignTable.Get<GameplayData>("GameplayData").LoopCount;
        foreach (var level in levels.Items)
        {
            var count = level["waves"].Items.Count;
            // LoopCount is shared by all levels, so the level with the fewest waves limits it. A
            // count of 3 fails a level of 2 waves.
            if (loop < 1 || loop > count)
                level["waves"].Problem($"the last {loop} waves repeat (LoopCount), but there are {count}");
            foreach (var wave in level["waves"].Items)
                foreach (var kind in (string[])["weightedUnits", "chancedUnits", "bossUnits"])
                    if (wave[kind].Exists)
                        All(wave[kind].Items, "unitCode", code => OneOf("unit code", code, codes));
        }
    }

    static void Experience(Node rows)
    {
        // Starts below zero so that the first level may need 0. After 0, 100 a second 100 is
        // reported.
        var last = -1;
        foreach (var row in rows.Items.Select(row => row["Accumulated_XP"]))
        {
            if (row.Int() <= last)
                row.Problem($"each level needs more than the one before, {last}");
            last = row.Int();
        }
    }

    static void Troops(Node rows)
    {
        foreach (var unit in units)
        {
            // Zero stands for no cap so far, so the first cap read is not compared with anything.
            var last = 0;
            foreach (var row in rows.Items)
            {
                if (!row["UnitStats"][unit].Exists)
                    row["UnitStats"].Problem($"{unit} is missing");
                if (row["TroopLevel"].Items is not [var caps, ..])
                    continue;
                var cap = caps[unit + "_Level"];
                // After a cap of 2 only 2 or 3 may follow; 4 skips a level and 1 falls back.
                if (last > 0 && cap.Int() - last is not (0 or 1))
                    cap.Problem($"it may only rise by one from row to row, and was {last}");
                last = cap.Int();
            }
            // Together with the step rule, a cap that starts at 1 has to rise in every later row
            // to end at the number of rows.
            if (last != rows.Items.Count)
                rows.Problem($"the last row must let {unit} reach level {rows.Items.Count}, not {last}");
            if (!rows.Items.Any(row => row[unit].Bool(false)))
                rows.Problem($"no row unlocks {unit}");
        }
    }

    static void IsItem(Node id) => OneOf("item", id, ItemIds);

    static void OneOf(string kind, Node name, IEnumerable<string> valid)
    {
        if (!valid.Contains(name.Text()))
            name.Unknown(kind, name.Text(), valid);
    }

    /// <summary>
    /// A list that is absent passes, so optional lists need no test at the call.
    /// </summary>
    static void Each(Node list, Action<Node> check)
    {
        if (list.Exists)
            foreach (var item in list.Items)
                check(item);
    }

    /// <summary>
    /// Looks at one key in each record and skips records that lack it.
    /// </summary>
    static void All(IEnumerable<Node> records, string key, Action<Node> check)
    {
        foreach (var record in records)
            if (record[key].Exists)
                check(record[key]);
    }
}
