using Xunit.Abstractions;

/// <summary>
/// The first level, played to its end with a new player's swarm. One battle of each kind shows that it can be played without
/// an error; BATTLES=20 also tells whether the tables are fair, and LEVEL=2 plays another. The stories are in the output.
/// </summary>
public sealed class BalanceTests(ITestOutputHelper output)
{
    const int mostRounds = 80, enoughToJudge = 8;

    static readonly int battles = Setting.Of("BATTLES", 1), level = Setting.Of("LEVEL", 1);

    [Fact]
    public void Who_only_charges_loses_more_often_than_not() =>
        Mostly(Play(run => new Charger(run)), battle => battle.End == GameState.Loss);

    [Fact]
    public void Who_takes_care_mostly_wins_and_has_bought_a_section_by_the_fifth_wave()
    {
        var played = Play(run => new CarefulPlayer(run));

        Mostly(played, battle => battle.End == GameState.Victory);
        Mostly(played, battle => battle.Player.FirstPurchase <= 5);
    }

    static void Mostly<T>(List<(T Player, GameState End)> played, Func<(T Player, GameState End), bool> test)
    {
        Assert.DoesNotContain(played, battle => battle.End == GameState.InProgress);
        if (battles >= enoughToJudge)
            Assert.InRange(played.Count(test), battles / 2 + 1, battles);
    }

    List<(T Player, GameState End)> Play<T>(Func<TestRun, T> temper) where T : WavePlayer => [.. Enumerable.Range(1, battles).Select(seed =>
    {
        using var battle = new WaveRun(seed, level - 1).Enter("Saved/New");
        var (player, start) = (temper(battle.Run), WaveRun.Matriarch.CurrentRoom!.CurrentSection);
        try
        {
            return (player, player.Play(mostRounds));
        }
        finally
        {
            output.WriteLine($"{typeof(T).Name}, seed {seed}, from {start}: {WaveRun.State} in wave {WaveRun.Arrived}, round {player.Story.Count}"
                + $"\n  {string.Join("\n  ", player.Story)}");
        }
    })];
}
