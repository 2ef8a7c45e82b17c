using Game;
using static ProvingGround;

/// <summary>The number over an enemy is what the blow takes from him, and whoever bears the sign of a noise hears it.</summary>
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

    /// <summary>A Striker's victims make no cry.</summary>
    [Theory]
    [InlineData("Grunt", 1)]
    [InlineData("Grunt", 30)]
    [InlineData("Striker", 1)]
    public void Those_who_are_marked_hear_the_blow_and_no_others(string type, int health)
    {
        using var ground = new ProvingGround();
        var alien = ground.Place(type, 3, 2);
        // The last is too far off to hear more than a cry.
        List<Entity> humans = [.. new[] { (4, 2), (3, 4), (6, 2) }.Select(at => ground.Dummy("LowGuard", at.Item1, at.Item2))], heard = [];
        humans[0].SetHealth(health);
        humans.ForEach(human => human.events.onSoundHeard.Add((_, _, _) => heard.Add(human)));

        GroupPromiseTests.Shown(ground.Run, alien, humans[0]);
        ground.Run.Seconds(0.2f);
        var marked = humans.FindAll(human => human.uiInfo!.uiParent!.noiseSign!.Active);
        ground.Strike(alien, humans[0]);

        Assert.Equal(humans.FindAll(heard.Contains), marked);
        Assert.Equal([health > 1, true, type != "Striker"], humans.ConvertAll(marked.Contains));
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
