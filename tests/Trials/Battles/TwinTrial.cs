using Tarnwick.Saving;
using static Fields;

/// <summary>TWINS of the humans' turns, each played twice with the same luck. What differs, a save or a battle's end has forgotten.</summary>
public sealed class TwinTrial(ITestOutputHelper output)
{
    static readonly string[] fields = [OutpostField, BarracksField, ReactorField, CablewayField, ArchiveField, WaveField];

    /// <summary>The reactor begins with mutations, which the next battle would have too.</summary>
    static readonly string[] missions = [OutpostField, BarracksField, CablewayField, ArchiveField];

    [Fact]
    public void A_loaded_battle_goes_on_as_if_it_had_never_been_left() => Compare(seed =>
    {
        var (level, rounds) = (fields[seed % fields.Length], 1 + seed / fields.Length % 5);
        return ($"{level}, loaded in turn {rounds + 1}", () => LeaveAndLoad(level, rounds, seed));
    });

    [Fact]
    public void A_second_battle_goes_as_it_would_in_a_fresh_program() => Compare(seed =>
    {
        var (level, before) = (missions[seed % missions.Length], missions[(seed + 1 + seed / missions.Length) % missions.Length]);
        return ($"{level} after {before}", () => FightAnotherFirst(level, before, seed));
    });

    void Compare(Func<int, (string Name, Func<List<string>> FindDifferences)> choose)
    {
        using var series = new Series();
        foreach (var seed in Setting.Seeds("TWINS", 6))
        {
            var (name, findDifferences) = choose(seed);
            series.Play($"seed {seed}, {name}", () =>
            {
                var differences = findDifferences();
                output.WriteLine($"seed {seed}, {name}: {differences.Count} differ");
                Assert.True(differences.Count == 0, string.Join('\n', differences));
            });
        }
    }

    static List<string> LeaveAndLoad(string level, int rounds, int seed)
    {
        var run = Begin(level, seed);
        try
        {
            Player(run, isCareful: level == WaveField && seed % 4 < 2).Play(rounds);
            if (Raid.IsOver)
                return [];
            run.Seconds(3);
            run.Save();
            var stayed = PlayHumans(run);
            run = run.Load();
            run.Graduate();
            run.Seconds(3);
            return Differences(stayed, PlayHumans(run));
        }
        finally
        {
            run.Dispose();
        }
    }

    static List<string> FightAnotherFirst(string level, string before, int seed)
    {
        SortedDictionary<string, string> fresh;
        using (var run = Begin(level, seed))
            fresh = PlayOn(run, seed);
        using (var run = Begin(before, seed))
        {
            PlayOn(run, seed);
            // A program begins with this luck.
            Chance.Seed(run.Seed);
            run.Open(level);
            run.Graduate();
            return Differences(fresh, PlayOn(run, seed));
        }
    }

    static SortedDictionary<string, string> PlayOn(TestRun run, int seed)
    {
        run.Seconds(3);
        Chance.Seed(seed);
        Player(run, isCareful: false).Play(mostRounds: 3);
        return PlayHumans(run);
    }

    /// <summary>Answers how everybody, and each door, is after the turn.</summary>
    static SortedDictionary<string, string> PlayHumans(TestRun run)
    {
        Chance.Seed(1);
        run.EndTurn();
        run.Seconds(1);
        var found = new SortedDictionary<string, string>(StringComparer.Ordinal) { ["The battle"] = $"{Raid.State}" };
        foreach (var unit in LifeformManager.Instance.AllEntities.Living())
            found[NameOf(unit)] = $"{Trial.CellOf(unit)}{(unit.hidingSpot.Alive() ? " hidden" : "")}, {unit.health.data.Value} health, "
                + $"{unit.ap.data.Value} points, {unit.unit.OrNone()?.alertState}, {unit.faction}";
        foreach (var door in Scenes.All<Door>())
            found[$"The door at {door.Transform.Position:F0}"] = $"{door.state}{(door.isLocked ? ", locked" : "")}";
        return found;
    }

    /// <summary>What came in play has another id each time, and is known by its place.</summary>
    static string NameOf(Entity unit) => unit.Object.StableId is { } id ? $"{unit.Name} {id}" : $"{unit.Name} at {Trial.CellOf(unit)}";

    public static List<string> Differences(SortedDictionary<string, string> one, SortedDictionary<string, string> other) =>
        [.. one.Keys.Union(other.Keys).Order(StringComparer.Ordinal)
            .Select(key => (key, one: one.GetValueOrDefault(key, "gone"), other: other.GetValueOrDefault(key, "gone")))
            .Where(twins => twins.one != twins.other).Select(twins => $"{twins.key}: {twins.one} | {twins.other}")];
}
