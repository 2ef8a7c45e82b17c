using static Fields;

/// <summary>A mission is for who isn't seen. If its guards could be fought for next to nothing, nobody would take the trouble.</summary>
public sealed class SightingTests
{
    const int battles = 8, turns = 3;

    [Theory]
    [InlineData(OutpostField)]
    [InlineData(CablewayField)]
    public void Who_runs_at_the_guards_soon_loses_nearly_the_health_of_two_Grunts(string level) =>
        Assert.InRange(Enumerable.Range(1, battles).Average(seed => HealthLost(level, seed)), 10, 30);

    static int HealthLost(string level, int seed)
    {
        using var run = Begin(level, seed);
        var lost = 0;
        GlobalEventsManager.Instance.onHealthChanged.Add((before, now, unit) =>
            lost += unit.HasLabel("Alien") ? Math.Max(before - Math.Max(now, 0), 0) : 0);
        new Charger(run).Play(turns);
        return lost;
    }
}
