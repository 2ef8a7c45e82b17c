using static WaveRun;

/// <summary>What a visit or a round leaves behind shows as one more of something for each of them.</summary>
public sealed class LeakTrial(ITestOutputHelper output)
{
    /// <summary>For the runtime's own growth, and the first census.</summary>
    const long spareBytes = 4_000_000;

    [Fact]
    public void Hub_battle_and_hub_again_keeps_no_more_than_before()
    {
        var visits = Setting.Of("VISITS", 2);
        using var series = new Series();
        // Who rises to a new level finds more of the hub open.
        using var battle = new WaveRun(inHub: static () => Player.UpdatePlayerXP(Brood.Last, static _ => { }));
        // The first ones fill caches and pools, and leave all the checkpoints that are kept.
        for (var visit = 0; visit < Tarnwick.Saving.SaveManager.autosaveLimit; visit++)
            Visit(battle);
        var before = new Census();

        for (var visit = 0; visit < visits; visit++)
            Visit(battle);

        Compare(before, new(), visits);
    }

    [Fact]
    public void Nor_does_a_battle_without_end()
    {
        var rounds = Setting.Of("ROUNDS", 10);
        using var series = new Series();
        using var battle = new WaveRun(level: 2).Enter("Saved/New");
        // Until every kind of human has come, and the table of waves begins to repeat.
        Fight(battle.Run, rounds: 26);
        var before = new Census();

        Fight(battle.Run, rounds);

        Compare(before, new(), rounds);
    }

    /// <summary>The waves and two missions, each with the same luck as last time, so that they need nothing new.</summary>
    static void Visit(WaveRun battle)
    {
        var run = battle.Run;
        Chance.Seed(1);
        Whim.Seed(1);
        battle.Enter("Saved/New");
        FightAndLeave();
        foreach (var mission in (string[])[Fields.CablewayField, Fields.ArchiveField])
        {
            LoadLevel.Enter(mission);
            run.UntilBack(() => Menus.IsIn("Master") && !Menus.IsIn("Loading") && !InitialisationManager.initialising);
            FightAndLeave();
        }

        void FightAndLeave()
        {
            run.UntilOrdersAreTaken();
            Chance.Seed(1);
            Whim.Seed(1);
            new Charger(run).Play(mostRounds: 2);
            LoadLevel.Leave();
            run.Reach(LoadLevel.MenuScene);
            run.Seconds(2);
        }
    }

    /// <summary>Each wave has one turn, and falls; what is left of it is cleared away.</summary>
    static void Fight(TestRun run, int rounds)
    {
        for (var round = 0; round < rounds; round++)
        {
            Matriarch.SetHealth(999);
            run.EndTurn();
            Attackers.ForEach(unit => unit.health.data.Value = 0);
            run.Seconds(8);
            CarefulPlayer.Piles.ForEach(pile => pile.Exile());
            run.Seconds(1);
        }
    }

    void Compare(Census before, Census after, int times)
    {
        output.WriteLine($"From {before} to {after}");
        var grown = after.GrownSince(before, by: times);
        Assert.True(grown.Count == 0, string.Join('\n', grown.Take(40)));
        Assert.InRange(after.Bytes, 0, before.Bytes + spareBytes);
    }
}
