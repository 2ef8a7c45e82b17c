using Game.Abilities;
using static Outpost;

/// <summary>In the reactor, across the counter between mess and gallery, where a plain blow can be struck.</summary>
public sealed class CounterTests : IDisposable
{
    readonly TestRun run = Raid.Begin("Level_3_Reactor");

    public void Dispose() => run.Dispose();

    /// <param name="aim">Where the player clicks, if not on the human.</param>
    [Theory]
    [InlineData("Striker", "Pounce", "7 4", "LowGuard", "7 7")]
    [InlineData("Striker", "Pounce", "8 5", "LowGuard", "8 6")]
    [InlineData("Goliath", "Devour", "8 5", "LowGuard", "8 6")]
    [InlineData("Goliath", "Slam", "8 5", "LowGuard", "7 7", "8 6")]
    [InlineData("Matriarch", "Possess", "8 5", "Civilian", "8 6")]
    public void An_alien_gets_at_a_human_behind_a_low_wall(string type, string name, string from, string label, string to, string? aim = null)
    {
        var (alien, human) = (Raid.Swarm.Find(one => one.Name == type)!, Raid.Garrison.Find(one => one.HasLabel(label))!);
        Raid.Garrison.Where(other => other != human).ToList().ForEach(other => other.Object.SetActive(false));
        human.dodge = 0;
        Put(alien, from);
        Put(human, to);
        run.LookRound();

        new PointerOrders(run).Use(alien.abilities!.GetFirstAbilityInstance(name)!, aim is null ? human.Object : At(aim).Object);

        Assert.False(human.Alive() && human.IsAlive);
    }
}
