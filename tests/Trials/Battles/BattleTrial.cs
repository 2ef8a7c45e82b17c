using Game.Abilities.Effects;
using Xunit.Sdk;
using static Fields;

/// <summary>BATTLES of them, each kind in its turn: none hangs, logs an error, or has a wait that runs into its limit.</summary>
public sealed class BattleTrial(ITestOutputHelper output)
{
    enum Temper { Impatient, Charging, Careful, Planning }

    /// <summary>Seventeen, which shares no factor with the impatient player's habits: those go by the seed too.</summary>
    static readonly (Temper Temper, string Level)[] kinds =
    [
        (Temper.Planning, ReactorField), (Temper.Impatient, OutpostField), (Temper.Impatient, WaveField),
        (Temper.Impatient, BarracksField), (Temper.Impatient, WaveField), (Temper.Impatient, ReactorField),
        (Temper.Impatient, TrainingField), (Temper.Impatient, CablewayField), (Temper.Impatient, ArchiveField),
        (Temper.Planning, BarracksField), (Temper.Charging, WaveField), (Temper.Planning, CablewayField),
        (Temper.Planning, OutpostField), (Temper.Careful, WaveField), (Temper.Planning, ArchiveField),
        (Temper.Charging, CablewayField), (Temper.Charging, ArchiveField),
    ];

    static readonly Dictionary<string, Action<TestRun>> ways = new()
    {
        [BarracksField] = BarracksWay.Play,
        [OutpostField] = OutpostWay.Play,
        [CablewayField] = CablewayWay.Play,
        [ArchiveField] = ArchiveWay.Play,
        [ReactorField] = static run =>
        {
            // What is left of the guard at the pumps lies where the purge will burn.
            ProvingGround.Cast<ConsumeEffect>(Script.Named<Entity>("Goliath"), Sneak.On(1, 10));
            ReactorWay.Play(run);
        },
    };

    /// <summary>The kinds that are left out of the short form are what the missions' and the balance's tests play.</summary>
    const int usual = 8;
    const int plansInABattle = 8;

    static readonly int bursts = Setting.Of("BATTLES", usual) == usual ? 30 : 60;

    [Fact]
    public void No_battle_hangs()
    {
        using var series = new Series();
        foreach (var seed in Setting.Seeds("BATTLES", usual))
        {
            var (temper, level) = kinds[seed % kinds.Length];
            var name = $"seed {seed}, {temper} in {level}";
            series.Play(name, () =>
                output.WriteLine($"{name}: {(temper == Temper.Impatient ? Fidget(level, seed) : Fight(temper, level, seed))}"));
        }
    }

    /// <summary>PLANS, eight in each battle: what is offered is done, or refused in words.</summary>
    [Fact]
    public void Whatever_is_offered_is_done()
    {
        string[] levels = [OutpostField, WaveField, ReactorField, ArchiveField, BarracksField, WaveField, CablewayField];
        using var series = new Series();
        foreach (var seed in Setting.Seeds("PLANS", usual: 16).Where(static seed => seed % plansInABattle == 0))
        {
            var level = levels[seed / plansInABattle % levels.Length];
            series.Play($"seed {seed}, {level}", () =>
            {
                using var run = Begin(level, seed);
                Witness.Attend();
                new Planner(run, seed).Play(plansInABattle);
                output.WriteLine($"seed {seed}, {level}: {Raid.State}");
            });
        }
    }

    static string Fidget(string level, int seed)
    {
        using var run = level == WaveField ? new WaveRun(seed).Run : Menus.Hub();
        Witness.Attend();
        new Referee().Watch(run, seed, level, bursts);
        return $"{Time.Frame} frames";
    }

    static string Fight(Temper temper, string level, int seed)
    {
        using var run = Begin(level, seed);
        Witness.Attend();
        // He changes the wounded first, and the shape that they take has less health than a Grunt of this level.
        if (temper == Temper.Careful)
            PlayerState.Instance.playerUnitLevels.unitLevels["Grunt"] = 12;
        var aside = temper == Temper.Planning ? FollowPlan(run, level) : "";
        var end = Player(run, temper == Temper.Careful).Play(MostRounds(level));
        Assert.True(level != WaveField || end != GameState.InProgress, "The battle has no end.");
        return $"{end} in turn {TurnManager.Instance.turnsPassed + 1}{aside}";
    }

    /// <summary>Other luck may spoil the plan. A battle that hangs takes no orders from who charges on, either.</summary>
    static string FollowPlan(TestRun run, string level)
    {
        try
        {
            ways[level](run);
            return "";
        }
        catch (Exception spoilt) when (spoilt is Setback or XunitException)
        {
            run.UntilOrdersAreTaken();
            return $", off the plan ({spoilt.Message.Split('\n')[0]})";
        }
    }
}
