using static Fields;

/// <summary>So many TURNS begin with a save and a new start of the program; the last battle is then played out.</summary>
public sealed class ReloadTrial(ITestOutputHelper output)
{
    static readonly (string Level, bool IsCareful)[] kinds =
    [
        (BarracksField, false), (WaveField, false), (OutpostField, false), (WaveField, true),
        (ReactorField, false), (WaveField, true), (TrainingField, false), (CablewayField, false), (ArchiveField, false),
    ];

    readonly int turns = Setting.Of("TURNS", 6);
    int reloads;

    [Fact]
    public void A_battle_that_is_loaded_at_every_turn_loses_nothing_and_ends()
    {
        using var series = new Series();
        // No more battles than turns, also if none of them gets to its first save.
        foreach (var seed in Setting.Seeds("TURNS", turns).TakeWhile(_ => reloads < turns))
        {
            var (level, isCareful) = kinds[seed % kinds.Length];
            series.Play($"seed {seed}, {level}", () => Fight(level, isCareful, seed));
        }
    }

    void Fight(string level, bool isCareful, int seed)
    {
        var run = Begin(level, seed);
        try
        {
            var round = 0;
            for (; round < MostRounds(level) && reloads < turns && !Raid.IsOver; round++, reloads++)
            {
                // What still swings or slides, and who has yet to say something, would be further on after the load.
                run.Seconds(3);
                run.Until(static () => DialogueSystem.Instance.OrNone()?.IsMessagePoolActive() != true, seconds: 60);
                // Who sees past a door, but not the floor before it, doesn't look again when it closes, and after a load he does.
                EntityVision.UpdateAllVision(static _ => true);
                run.UntilOrdersAreTaken();
                // Fire and acid may have decided it meanwhile.
                if (Raid.IsOver)
                    break;
                var shown = Appearance.Now();
                run = run.Reloaded();
                run.Graduate();
                Saves.AssertNothingIsLost();
                run.Seconds(1);
                var changes = TwinTrial.Differences(shown, Appearance.Now());
                Assert.True(changes.Count == 0, string.Join('\n', changes));
                // Else each turn would have the same luck.
                Chance.Seed(seed * 100 + round);
                Player(run, isCareful).Play(mostRounds: 1);
            }
            var end = Player(run, isCareful).Play(MostRounds(level) - round);
            output.WriteLine($"seed {seed}, {level}: {end} after {round} loads, {reloads} in all");
            Assert.True(level != WaveField || end != GameState.InProgress, "The battle has no end.");
        }
        finally
        {
            run.Dispose();
        }
    }
}
