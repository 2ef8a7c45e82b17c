public sealed class AimingSystemTests : IDisposable
{
    readonly Trial trial = new();
    readonly Entity guard;

    public AimingSystemTests() => guard = trial.Human(2, 1);

    public void Dispose() => trial.Dispose();

    string Choice(bool inReach = false) => AimingSystem.Instance.ChooseBestTarget(guard, inReach).OrNone()?.Name ?? "nobody";

    [Theory]
    [InlineData(0.02f, 1, 10, "West")]
    [InlineData(0.01f, 1, 10, "East")]
    [InlineData(0, 10, 12, "East")]
    [InlineData(0, 10, 10, "East West")]
    public void The_nearer_goes_before_the_weaker_and_that_before_the_tougher(float further, int health, int most, string chosen)
    {
        trial.Alien(0, 1, "West");
        var east = trial.Alien(4, 1, "East");
        east.Transform.Position += further * Vector3.UnitX;
        east.SetHealth(most);
        east.health.data.Value = health;
        Assert.Equal(chosen, string.Join(' ', Enumerable.Range(0, 30).Select(_ => Choice()).Distinct().Order()));
    }

    [Fact]
    public void The_dead_the_hidden_and_the_disguised_are_no_targets()
    {
        trial.Alien(1, 1, "Dead").health.data.Value = 0;
        trial.Alien(2, 2, "Hidden").canBeSeen = false;
        trial.Alien(3, 1, "Husk").labels.Add("assimilated");
        trial.Alien(5, 1, "Far");
        Assert.Equal(("Far", "nobody"), (Choice(), Choice(inReach: true)));
        guard.unit!.BecomeAlert();
        Assert.Equal("Husk", Choice(inReach: true));
    }
}
