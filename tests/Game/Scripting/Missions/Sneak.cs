using Game;
using Game.Actions;
using Tarnwick;
using static Script;

/// <summary>The orders of a planned game, each of which has to come off exactly.</summary>
static class Sneak
{
    public static Entity On(int x, int y) =>
        Assert.Single(Raid.Swarm.Concat(Raid.Garrison), unit => unit.CurrentTile == At(x, y));

    /// <summary>Through doors, out of a hiding spot, and on after a trigger has stopped it.</summary>
    public static void Walk(this TestRun run, Entity alien, int x, int y)
    {
        run.ComeOut(alien);
        run.Advance(alien, At(x, y));
        ExpectOn(alien, x, y);
    }

    public static void Hide(this TestRun run, Entity alien, int x, int y)
    {
        run.Order(alien, DefaultActions.Instance.enterHidingSpot,
            Scenes.All<HidingSpot>().Single(spot => spot.InternalTile == At(x, y)).Object);
        ExpectOn(alien, x, y);
    }

    public static void Crawl(this TestRun run, Entity alien, int x, int y)
    {
        var puppet = alien.Get<Puppet>()!;
        puppet.crawlTo = new(x, y);
        run.Until(() => !puppet.IsBusy);
        run.UntilOrdersAreTaken();
        ExpectOn(alien, x, y);
    }

    public static void Slay(this TestRun run, Entity alien, Entity human) => run.Overwhelm(human, alien);

    /// <summary>They strike one after another, until he is dead.</summary>
    public static void Overwhelm(this TestRun run, Entity human, params Entity[] aliens)
    {
        foreach (var alien in aliens.TakeWhile(_ => human.Alive() && human.IsAlive))
        {
            run.ComeOut(alien);
            Assert.True(run.Strike(alien, [human]), $"{Where(alien)} can't strike {Where(human)}.");
        }
        Assert.False(human.Alive() && human.IsAlive, $"{Where(aliens[0])} has left its prey alive.");
    }

    public static void Lure(this TestRun run, Entity grunt, int x, int y) => run.Aim(grunt, "Lure", At(x, y));

    public static Entity Hatch(this TestRun run, Entity matriarch, int x, int y)
    {
        run.Aim(matriarch, "abl_active_spawnGrunt", At(x, y));
        return On(x, y);
    }

    static void ComeOut(this TestRun run, Entity alien)
    {
        if (alien.hidingSpot.OrNone() is { } spot)
            run.Order(alien, DefaultActions.Instance.exitHidingSpot, spot.ExternalTile!.Object);
    }

    static void Aim(this TestRun run, Entity alien, string name, Tile target)
    {
        var ability = alien.abilities!.GetFirstAbilityInstance(name)!;
        Assert.True(ability.IsUsable, $"{Where(alien)} can't use {name}.");
        Assert.Contains(target.Object, ProvingGround.Pickable(alien, name));
        ProvingGround.Aim(ability, target);
        run.Seconds(1);
        run.UntilOrdersAreTaken();
    }

    static string Where(Entity unit) => $"{unit.Name} at {Trial.CellOf(unit)} with {unit.ap.data.Value} points";

    static void ExpectOn(Entity alien, int x, int y) => Assert.True(alien.CurrentTile == At(x, y),
        $"{Where(alien)} didn't get to {x},{y} in turn {TurnManager.Instance.turnsPassed + 1}.");
}
