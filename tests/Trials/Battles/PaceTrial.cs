using static Fields;

/// <summary>PACES battles, played once as usual and once at another pace: with the same orders nobody does anything otherwise.</summary>
public sealed class PaceTrial(ITestOutputHelper output)
{
    enum Temper { Careful, Planning, Lurking, Charging, Rushing, Impatient }

    /// <param name="Frames">In a second.</param>
    /// <param name="Speed">Of the humans' turn, by the button that hurries it.</param>
    /// <param name="Stumbles">Now and then a frame takes five seconds.</param>
    sealed record Pace(int Frames, int Speed = 1, bool Stumbles = false);

    const int rounds = 8, framesBetweenStumbles = 97;

    static readonly Pace steady = new(60);

    /// <summary>Seven, which shares no factor with the number of kinds.</summary>
    static readonly Pace[] paces =
        [new(15), new(60, Speed: 10), new(60, Stumbles: true), new(10), new(144), new(30, Speed: 3), new(1000)];

    static readonly (Temper Temper, string Level)[] kinds =
    [
        (Temper.Impatient, WaveField), (Temper.Careful, WaveField), (Temper.Planning, OutpostField), (Temper.Lurking, WaveField),
        (Temper.Charging, CablewayField), (Temper.Rushing, WaveField), (Temper.Planning, BarracksField), (Temper.Charging, ArchiveField),
        (Temper.Planning, WaveField), (Temper.Charging, ReactorField), (Temper.Planning, CablewayField),
    ];

    [Fact]
    public void The_same_orders_make_the_same_battle_at_every_pace()
    {
        using var series = new Series();
        foreach (var seed in Setting.Seeds("PACES", usual: 4))
        {
            var ((temper, level), pace) = (kinds[seed % kinds.Length], paces[seed % paces.Length]);
            var name = $"seed {seed}, {temper} in {level}, {pace}";
            series.Play(name, () =>
            {
                var expected = Fight(temper, level, seed, steady);
                output.WriteLine($"{name}: {expected.Length} deeds");
                var difference = expected.FirstDifference(Fight(temper, level, seed, pace));
                Assert.True(difference is null, difference);
            });
        }
    }

    static Chronicle Fight(Temper temper, string level, int seed, Pace pace)
    {
        using var run = Begin(level, seed);
        // When he clicks is up to the pace, too: he only leads the battle to where it is compared.
        if (temper == Temper.Impatient)
            new Referee().Watch(run, seed, level, bursts: 4);
        run.UntilOrdersAreTaken();
        run.Seconds(3);
        // Of two who strike at once, each would draw the other's luck at another pace.
        LifeformManager.Instance.AllEntities.Living().ForEach(TakeLuck);
        GlobalEventsManager.Instance.onEntitySpawned.Add(TakeLuck);
        Chance.Seed(seed);
        var chronicle = new Chronicle();
        Keep(pace);
        try
        {
            if (temper == Temper.Planning)
                new Planner(run, seed).Play(rounds);
            else
                PlayerOf(temper, run).Play(rounds);
            // A bolt that has struck as the last turn ended takes a moment to hurt.
            run.Seconds(1);
            return chronicle;
        }
        finally
        {
            (TestRun.FrameTime, TestRun.NextFrame) = (1f / steady.Frames, null);
        }
    }

    static void TakeLuck(Entity unit)
    {
        unit.dodge = 0;
        unit.attacks.ForEach(static attack => attack.Crit = 0);
    }

    static void Keep(Pace pace)
    {
        var frames = 0;
        TestRun.FrameTime = 1f / pace.Frames;
        TestRun.NextFrame = () => pace.Stumbles && ++frames % framesBetweenStumbles == 0 ? 5 : TestRun.FrameTime;
        GlobalEventsManager.Instance.onStartTurn.Add(side => TimeManager.Instance.standardTime = TimeManager.Instance.currentTime =
            side == TurnManager.TurnType.Human ? pace.Speed : 1);
    }

    static WavePlayer PlayerOf(Temper temper, TestRun run) => temper switch
    {
        Temper.Careful => new CarefulPlayer(run),
        Temper.Lurking => new Lurker(run),
        Temper.Charging => new Charger(run),
        Temper.Rushing => new Rusher(run),
        _ => new IdlePlayer(run),
    };
}
