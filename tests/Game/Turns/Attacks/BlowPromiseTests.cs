using Game;
using static ProvingGround;

/// <summary>The number over an enemy is what the blow takes from him.</summary>
public sealed class BlowPromiseTests
{
    /// <summary>As it hatches and with each of its upgrades, between two friends.</summary>
    [Theory]
    [InlineData("Matriarch")]
    [InlineData("Grunt")]
    [InlineData("Striker")]
    [InlineData("Goliath")]
    [InlineData("Disruptor")]
    public void No_blow_does_more_or_less_than_was_shown(string type)
    {
        using var ground = new ProvingGround();
        foreach (var y in new[] { 1, 3 })
            ground.Dummy("Grunt", 5, y);
        var (shown, done) = (new List<string>(), new List<string>());
        for (var upgrade = -1; upgrade < 3; upgrade++)
        {
            var alien = ground.Place(type, 5, 2, facing: 90);
            if (upgrade >= 0)
                alien.upgrades!.AddUpgrade(alien.upgrades.FinalUpgradeTree.Get(upgrade, 0)!);
            // What a turn brings counts, too.
            ground.Round();
            foreach (var inGroup in new[] { false, true })
                foreach (var start in new[] { 5, 1 })
                    foreach (var facing in new[] { 270, 90 })
                    {
                        alien.movement.TeleportUnit(At(start, 2).Transform);
                        var (promise, harm) = Strike(ground, alien, facing, inGroup);
                        var row = $"{alien.upgrades!.unlockedUpgrades.FirstOrDefault().OrNone()?.Name} from {start}, he looks to {facing}"
                            + (inGroup ? ", with the group: " : ": ");
                        shown.Add(row + promise);
                        done.Add(row + harm);
                    }
            alien.Object.DestroyNow();
        }
        Assert.Equal(shown, done);
    }

    static (int Promise, int Harm) Strike(ProvingGround ground, Entity alien, float facing, bool inGroup)
    {
        alien.SetActionPoints(12);
        alien.SetAttackActions(1);
        var guard = ground.Place("LowGuard", 6, 2, facing, unit =>
        {
            unit.SetHealth(60);
            unit.SetAttackActions(0);
        });
        GroupAttack.Instance.ToggleGroupAttack(inGroup);
        int promise;
        if (inGroup)
        {
            promise = GroupPromiseTests.Order(ground.Run, alien, guard);
            GroupAttack.Instance.StartGroupAttack();
            ground.Run.Until(() => !alien.actions!.HasOrder, seconds: 30);
            ground.Settle();
        }
        else
        {
            promise = GroupPromiseTests.Shown(ground.Run, alien, guard);
            ground.Do(alien, DefaultActions.Instance.attack, guard);
        }
        var harm = 60 - guard.health.data.Value;
        guard.Object.DestroyNow();
        return (promise, harm);
    }
}
