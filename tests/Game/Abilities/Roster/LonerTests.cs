/// <summary>A Striker dodges better from the moment when no other alien is near, until one is.</summary>
public sealed class LonerTests : IDisposable
{
    readonly TestRun run = Raid.Begin(Campaign.OutpostScene);
    readonly Entity striker = Sneak.On(4, 1), other = Sneak.On(6, 1);
    readonly int dodge;

    public LonerTests()
    {
        run.Walk(striker, 6, 3);
        dodge = striker.dodge;
        run.Hide(other, 9, 1);
        Assert.Equal(dodge + 20, striker.dodge);
    }

    public void Dispose() => run.Dispose();

    [Fact]
    public void Who_crawls_away_leaves_him_alone()
    {
        run.Walk(striker, 8, 2);
        Assert.Equal(dodge, striker.dodge);

        run.Crawl(other, 12, 3);
        Assert.Equal(dodge + 20, striker.dodge);
    }

    [Fact]
    public void Who_comes_out_beside_him_is_company()
    {
        run.EndTurn();
        run.Orders.ComeOut(other);
        Assert.Equal(dodge, striker.dodge);
    }
}
