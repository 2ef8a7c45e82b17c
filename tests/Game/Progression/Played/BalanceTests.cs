using ZORV_HORDE.Data;
using static WaveRun;

/// <summary>
/// A level of the waves, played to its end. One battle of each kind shows that it can be played without an error;
/// BATTLES=20 also tells whether the tables are fair, with a report in the output. LEVEL=2 plays another, SEED=21 begins with
/// another battle, and WITHOUT="Acid,Forget" shows what the careful player loses with an ability.
/// </summary>
public sealed class BalanceTests(ITestOutputHelper output)
{
    const int mostRounds = 80, enoughToJudge = 8;

    /// <summary>Nobody watches, and the battles are many.</summary>
    const float hurriedFrame = 1 / 15f;

    static readonly int level = Setting.Of("LEVEL", 1);
    static readonly List<int> seeds = [.. Setting.Seeds("BATTLES", usual: 1)];
    static readonly string[] without = Environment.GetEnvironmentVariable("WITHOUT")?.Split(',') ?? [];

    [Fact]
    public void Who_only_charges_loses_more_often_than_not() =>
        Mostly(Play(run => new Charger(run)), battle => battle.End == GameState.Loss);

    [Fact]
    public void Who_takes_care_mostly_outlives_the_first_boss_and_wins_one_time_in_four()
    {
        var played = Play(run => new CarefulPlayer(run) { Without = without });
        Mostly(played, battle => battle.Wave > 5);
        if (level < 3 && seeds.Count >= enoughToJudge)
            Assert.InRange(played.Count(battle => battle.End == GameState.Victory), seeds.Count / 4, seeds.Count);
    }

    [Fact]
    public void Who_rushes_at_the_doors_loses_more_often_than_not() =>
        Mostly(Play(run => new Rusher(run)), battle => battle.End == GameState.Loss);

    [Fact]
    public void Who_strikes_from_hiding_gets_something_for_it_and_mostly_survives()
    {
        // A Matriarch who hunts alone takes her time.
        var played = Play(run => new Lurker(run) { Without = without }, rounds: level < 3 ? 2 * mostRounds : mostRounds);
        Assert.All(played, battle => Assert.NotEqual(0, battle.Mutagen));
        Mostly(played, battle => battle.End != GameState.Loss);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_only_ends_his_turns_gets_next_to_nothing_for_it(bool beginsLater) => Assert.All(
        Play(run => new IdlePlayer(run), laterBy: beginsLater ? level : 0), battle => Assert.InRange(battle.Mutagen, 0, 5));

    [Fact]
    public void Who_hides_all_and_waits_gets_next_to_nothing_for_it() =>
        Assert.All(Play(run => new HidingPlayer(run), rounds: 20), battle => Assert.InRange(battle.Mutagen, 0, 5));

    static void Mostly(List<PlayedBattle> played, Func<PlayedBattle, bool> test)
    {
        // The last level has no end.
        if (level < 3)
            Assert.DoesNotContain(played, battle => battle.End == GameState.InProgress);
        if (seeds.Count >= enoughToJudge)
            Assert.InRange(played.Count(test), seeds.Count / 2 + 1, seeds.Count);
    }

    /// <param name="laterBy">So many times five waves.</param>
    List<PlayedBattle> Play(Func<TestRun, WavePlayer> temper, int rounds = mostRounds, int laterBy = 0)
    {
        var usual = TestRun.FrameTime;
        TestRun.FrameTime = hurriedFrame;
        try
        {
            var played = seeds.ConvertAll(seed => Play(seed, temper, rounds, laterBy));
            output.WriteLine($"\nLEVEL {level}, {played[0].Player.GetType().Name}");
            foreach (var line in BalanceReport.Of(played))
                output.WriteLine($"  {line}");
            Assert.Empty(played.SelectMany(battle => battle.Standstills));
            return played;
        }
        finally
        {
            TestRun.FrameTime = usual;
        }
    }

    PlayedBattle Play(int seed, Func<TestRun, WavePlayer> temper, int rounds, int laterBy)
    {
        using var run = new WaveRun(seed, level - 1, () =>
        {
            RaiseSwarm();
            Player.UpdateUserWaves(laterBy * 5);
        });
        run.Enter(laterBy == 0 ? ["Saved/New"] : ["Tabs/Later", .. Enumerable.Repeat("Later/Next", laterBy - 1), "Later/Start"]);
        var (battle, start) = (new PlayedBattle(run.Run, temper(run.Run)), Matriarch.CurrentRoom!.CurrentSection);
        try
        {
            battle.Player.Play(rounds);
            // It is paid when the screen comes.
            run.Run.Seconds(3);
            return battle;
        }
        finally
        {
            battle.Close();
            output.WriteLine($"Seed {seed}, from {start}: {battle.End} in wave {battle.Wave}, round {battle.Player.Story.Count}");
            battle.Standstills.ForEach(one => output.WriteLine($"  {one}"));
            if (seeds.Count == 1)
                output.WriteLine($"  {string.Join("\n  ", battle.Player.Story)}");
        }
    }

    /// <summary>Who has come to a later level has spent what the earlier ones paid.</summary>
    static void RaiseSwarm()
    {
        Dictionary<string, int> levels = level switch
        {
            1 => [],
            2 => new() { ["Matriarch"] = 3, ["Grunt"] = 3, ["Disruptor"] = 2, ["Striker"] = 1 },
            _ => new() { ["Matriarch"] = 5, ["Grunt"] = 5, ["Disruptor"] = 4, ["Striker"] = 3, ["Goliath"] = 1 },
        };
        if (levels.Count == 0)
            return;
        NetworkManager.Instance.NetworkService.UpdateUserData(new()
        {
            [UserPlayerUnitLevels.PLAYERUNITLEVELS] = Json.Write(levels),
            [UserUnitUpgradesData.USER_UNITUPGRADE_DATA] = Json.Write(levels.Keys.Except(["Matriarch", "Grunt"])
                .Select(unit => new UserUnitUpgradeData(unit, $"Transform To {unit}", true)).ToList()),
        });
        // What stays unpaid is taken back at the next start.
        NetworkManager.Instance.NetworkService.SubtractVirtualCurrency("MT", 0, null, null);
    }
}
