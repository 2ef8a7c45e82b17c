/*
 * Checks the tables behind battle and growth: human units, waves, rewards, experience, troop
 * levels, upgrades and hunters. The checks are entered through the table of checks that Run reads,
 * and they report through the shared helpers OneOf, Within, Exactly, Unique and Each. Several
 * compare one table with another, so a change in XPMetadata, PlayerTroopLevelData or GameplayData
 * can bring messages in a different table. Fighter serves both sides of a battle, with the stat
 * names passed in.
 */
using ZORV_HORDE.Data;

/// <summary>Who fights, and how the player grows by it.</summary>
static partial class TableChecks
{
    /// <summary>
    /// These names are also keys in the tables: Troops reads UnitStats by them, the caps as the
    /// name with "_Level", and the unlock flag by the bare name.
    /// </summary>
    static readonly string[] units = ["Matriarch", "Grunt", "Disruptor", "Striker", "Goliath"];

    /// <summary>
    /// The number of rows is the highest unit level, since Troops demands that the last row lets
    /// each unit reach it.
    /// </summary>
    static int UnitLevels => DesignTable.Get<List<PlayerTroopLevelData>>("PlayerTroopLevelData").Count;

    static void Humans(Node humans)
    {
        Unique(humans, "unitCode");
        foreach (var human in humans.Items)
        {
            OneOf("unit", human["prefab"], Content.In("units").Select(Content.NameOf));
            var stat = human["stat"];
            Fighter(stat, "health", "mp", "damage", "aa");
            Each([stat["crit"], stat["dodge"]], chance => Within(chance, 0, 100));
            Each([stat["armour"], stat["biomass"], stat["mutagen"], stat["xp"]], amount => Within(amount, 0));
        }
    }

    /// <summary>
    /// The caller passes the keys because humans and player units name the same four stats
    /// differently, "mp" and "AP" for instance.
    /// </summary>
    static void Fighter(Node stats, string health, string points, string damage, string attacks)
    {
        Each([stats[health], stats[points]], number => Within(number, 1));
        Each([stats[damage], stats[attacks]], number => Within(number, 0));
        // Compares two yes-or-no answers: damage 5 with 0 attacks is reported, while 0 with 0 is a
        // unit that doesn't attack, and passes.
        if (stats[damage].Int(0) > 0 != stats[attacks].Int(0) > 0)
            stats.Problem($"{damage} and {attacks} do nothing without each other: both must be 0, or neither");
    }

    static void Levels(Node levels)
    {
        var codes = DesignTable.Get<List<HumanUnitData>>("HumanUnitData").ConvertAll(unit => unit.unitCode);
        var loop = DesignTable.Get<GameplayData>("GameplayData").LoopCount;
        foreach (var waves in levels.Items.Select(level => level["waves"]))
        {
            if (loop < 1 || loop > waves.Items.Count)
                waves.Problem($"the last {loop} waves repeat (LoopCount), but there are {waves.Items.Count}");
            foreach (var wave in waves.Items)
            {
                var (weighted, chanced) = (wave["weightedUnits"].Items, wave["chancedUnits"].Items);
                var draws = wave["weightedUnitsToSpawn"].Int(0);
                // The weights have to add up to more than zero for a draw to pick anyone; an empty
                // list adds up to 0 and is caught as well.
                if (draws > 0 && weighted.Sum(unit => unit["weight"].Int()) <= 0)
                    wave["weightedUnitsToSpawn"].Problem("there are no weighted units to draw from");
                // The second branch is reached without draws and without weighted units. Then a
                // boss or a chance above 0 must fill the wave; a chance of 1 is enough, though it
                // may bring nobody.
                if (draws <= 0 && weighted.Count > 0)
                    wave["weightedUnits"].Problem("none of them comes: weightedUnitsToSpawn says how many are drawn");
                else if (draws <= 0 && wave["bossUnits"].Items.Count == 0 && !chanced.Any(unit => unit["chance"].Int(0) > 0))
                    wave.Problem("nobody comes in this wave");
                Each(weighted, unit => Within(unit["weight"], 0));
                Each(chanced, unit => Within(unit["chance"], 0, 100));
                // Codes in all three lists must belong to a row of HumanUnitData. If that table
                // can't be read, the list of codes is empty and every code given is reported.
                Each([.. weighted, .. chanced, .. wave["bossUnits"].Items],
                    unit => OneOf("unit code", unit["unitCode"], codes));
            }
        }
    }

    static void Gameplay(Node game)
    {
        Within(game["totalPlayerUnits"], 1);
        var levels = DesignTable.Get<List<Player_XP>>("XPMetadata").Count;
        // Goes by the start of the key, so a new rule named "unlock..." is taken for an account
        // level without a change here. With no rows in XPMetadata the range is 1 to 0, which no
        // level meets.
        Each(game.Entries.Where(rule => rule.Key.StartsWith("unlock", StringComparison.Ordinal)).Select(rule => rule.Value),
            level => Within(level, 1, levels));
    }

    /// <summary>The result screen shows the parts and pays the totals, so they have to agree.</summary>
    static void Rewards(Node rows, string perWave, string repeat, string first)
    {
        var sum = 0;
        foreach (var row in rows.Items)
        {
            // The argument also moves the running sum on, so this must come before the next line.
            // Waves of 10, 20 and 30 need repeats of 10, 30 and 60.
            Exactly(row[repeat], sum += row[perWave].Int(), "all waves up to this one together");
            // The bonus counts for its own row only and stays out of the sum: 60 with a bonus of 5
            // needs 65, and the next row goes on from 60.
            Exactly(row[first], sum + row["Bonus1stClear"].Int(), "all waves up to this one, and its bonus");
        }
    }

    static void Experience(Node rows)
    {
        Numbered(rows);
        // Below zero, so that the first level may need 0 experience.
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
        Numbered(rows);
        // Both tables have a row for each account level, so their lengths must match.
        if (DesignTable.Get<List<Player_XP>>("XPMetadata").Count is var levels && levels != rows.Items.Count)
            rows.Problem($"there are {levels} account levels in XPMetadata, and {rows.Items.Count} here");
        foreach (var unit in units)
        {
            var last = 0;
            foreach (var row in rows.Items)
            {
                var stats = row["UnitStats"][unit];
                if (!stats.Exists)
                    row["UnitStats"].Problem($"{unit} is missing");
                Fighter(stats, "HP", "AP", "AttackDamage", "AttackActions");
                // A new player has some of the units at their first level.
                Within(stats["Mutagen_Cost"], row["Account_Level"].Int() > 1 ? 1 : 0);
                // Only the first entry of TroopLevel holds the caps. A row without one is left
                // out, and the next cap is compared with the last one read.
                if (row["TroopLevel"].Items is not [var caps, ..])
                    continue;
                var cap = caps[unit + "_Level"];
                // From 2 the cap may stay or go to 3. The first cap has nothing to be compared
                // with.
                if (last > 0 && cap.Int() - last is not (0 or 1))
                    cap.Problem($"it may only rise by one from row to row, and was {last}");
                last = cap.Int();
            }
            if (last != rows.Items.Count)
                rows.Problem($"the last row must let {unit} reach level {rows.Items.Count}, not {last}");
            if (!rows.Items.Any(row => row[unit].Bool(false)))
                rows.Problem($"no row unlocks {unit}");
        }
    }

    static void Upgrades(Node byUnit)
    {
        foreach (var (unit, upgrades) in byUnit.Entries)
        {
            IsUnit(unit, upgrades);
            foreach (var (id, upgrade) in upgrades.Entries)
            {
                // The upgrade repeats its own key and that of its unit, and both copies must
                // agree.
                OneOf("upgrade", upgrade["id"], [id]);
                OneOf("unit", upgrade["unit"], [unit]);
                // A prerequisite has to be an upgrade of the same unit.
                Each(upgrade["prerequisites"].Items, one => OneOf("upgrade", one, upgrades.Entries.Select(all => all.Key)));
                if (upgrade["effects"].Items.Count == 0)
                    upgrade.Problem("an upgrade needs at least one level among its effects");
                foreach (var effect in upgrade["effects"].Items)
                {
                    Within(effect["cost"], 1);
                    // Strips the folder from each address and keeps the rest, subfolders included:
                    // "abilities/a/b" is named "a/b".
                    OneOf("ability", effect["abilities"], Content.In("abilities").Select(address => address["abilities/".Length..]));
                    Within(effect["availableAt"], 0, UnitLevels);
                }
            }
        }
    }

    static void Hunters(Node rows)
    {
        Unique(rows, "Name");
        foreach (var row in rows.Items)
        {
            OneOf("unit", row["Name"], units);
            OneOf("currency", row["Currency"], currencies);
            Within(row["Cost"], 1);
        }
    }

    /// <summary>Some look a level up by its number and some by its row.</summary>
    static void Numbered(Node rows)
    {
        // The index starts at 0, so the third row must carry 3.
        foreach (var (index, row) in rows.Items.Index())
            Exactly(row["Account_Level"], index + 1, "the rows count up from 1");
    }

    /// <summary>
    /// Takes the name as text because it is often the key of an entry; the message goes to the node
    /// given as place.
    /// </summary>
    static void IsUnit(string name, Node place)
    {
        if (!units.Contains(name))
            place.Unknown("unit", name, units);
    }
}
