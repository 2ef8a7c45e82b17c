/// <summary>
/// STEPS of players who go through the whole game at random: they start, win, lose, leave in every way that there is, load any
/// save and go on. After each step the account holds what the battles were worth, each played once.
/// </summary>
public sealed class CareerTrial(ITestOutputHelper output)
{
    const int mostStepsOfOne = 200;

    [Fact]
    public void The_account_holds_what_the_battles_were_worth_however_he_leaves_them()
    {
        using var series = new Series();
        var left = Setting.Of("STEPS", 60);
        for (var seed = Setting.Of("SEED", 1); left > 0; seed++, left -= mostStepsOfOne)
        {
            using var player = new Wanderer(seed);
            series.Play($"seed {seed}", () => player.Live(Math.Min(left, mostStepsOfOne)));
            output.WriteLine($"seed {seed}: {player.Story}");
        }
    }
}
