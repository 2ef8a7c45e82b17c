using System.Diagnostics;

/// <summary>
/// The whole game from an empty user folder. <c>SEED=7 ./test --filter NewPlayer</c> brings other luck. With
/// <c>WATCH_TESTS=20 MEGABYTES=600</c> it plays in a window with the sound on, and fails where it takes more memory than that.
/// </summary>
public sealed class NewPlayerTests(ITestOutputHelper output)
{
    [Fact]
    public void He_gets_from_the_first_launch_to_the_end_of_the_campaign()
    {
        // With 1 he loses six wave battles in a row, as one newcomer in two hundred does.
        using var player = new Newcomer(Setting.Of("SEED", 3), output);
        using var card = Watcher.IsAsked ? new SilentCard() : null;

        player.LearnTheFirstBattle();
        player.RaiseAGrunt();
        player.WinTheFirstLevel();
        player.OpenAChest();
        player.LeaveInMidBattleAndComeBack();
        player.PlayTheCampaign();

        var peak = Process.GetCurrentProcess().PeakWorkingSet64 / 1_000_000;
        output.WriteLine($"It took {peak} MB at most.");
        Assert.InRange(peak, 0, Setting.Of("MEGABYTES", int.MaxValue));
    }
}
