using Game;

/// <summary>The orders of a planned game, each of which has to come off exactly.</summary>
static class Sneak
{
    public static Entity On(int x, int y) =>
        Raid.Swarm.Concat(Raid.Garrison).SingleOrDefault(unit => unit.CurrentTile == At(x, y)).OrNone()
        ?? throw new Setback($"Nobody stands on {x},{y}.");

    /// <summary>Through doors, out of a hiding spot, and on after a trigger has stopped it.</summary>
    public static void Walk(this TestRun run, Entity alien, int x, int y)
    {
        run.ComeOut(alien);
        run.Advance(alien, At(x, y));
        ExpectOn(alien, x, y);
    }

    public static void Hide(this TestRun run, Entity alien, int x, int y)
    {
        run.Orders.Hide(alien, SpotAt(x, y));
        ExpectOn(alien, x, y);
    }

    public static void Crawl(this TestRun run, Entity alien, int x, int y)
    {
        run.Orders.Crawl(alien, SpotAt(x, y));
        ExpectOn(alien, x, y);
    }

    public static void Slay(this TestRun run, Entity alien, Entity human) => run.Overwhelm(human, alien);

    /// <summary>They strike one after another, until he is dead.</summary>
    public static void Overwhelm(this TestRun run, Entity human, params Entity[] aliens)
    {
        foreach (var alien in aliens.TakeWhile(_ => human.Alive() && human.IsAlive))
        {
            run.ComeOut(alien);
            Setback.Unless(run.Strike(alien, [human]), $"{Where(alien)} can't strike {Where(human)}.");
        }
        Setback.Unless(!human.Alive() || !human.IsAlive, $"{Where(aliens[0])} has left its prey alive.");
    }

    public static void Lure(this TestRun run, Entity grunt, int x, int y) => run.Aim(grunt, "Lure", At(x, y));

    public static Entity Hatch(this TestRun run, Entity matriarch, int x, int y)
    {
        run.Aim(matriarch, "abl_active_spawnGrunt", At(x, y));
        return On(x, y);
    }

    static void ComeOut(this TestRun run, Entity alien)
    {
        Setback.Unless(alien.Alive() && alien.IsAlive, "One who was needed has fallen.");
        if (alien.hidingSpot.Alive())
            run.Orders.ComeOut(alien);
    }

    static HidingSpot SpotAt(int x, int y) => Scenes.All<HidingSpot>().Single(spot => spot.InternalTile == At(x, y));

    static void Aim(this TestRun run, Entity alien, string name, Tile target)
    {
        var ability = alien.abilities!.GetFirstAbilityInstance(name)!;
        Setback.Unless(ability.IsUsable, $"{Where(alien)} can't use {name}.");
        Assert.Contains(target.Object, ProvingGround.Pickable(alien, name));
        run.Orders.Use(ability, target.Object);
        run.Seconds(1);
        run.UntilOrdersAreTaken();
    }

    public static string Where(Entity unit) => $"{unit.Name} at {Trial.CellOf(unit)} with {unit.ap.data.Value} points";

    static void ExpectOn(Entity alien, int x, int y) => Setback.Unless(alien.CurrentTile == At(x, y),
        $"{Where(alien)} didn't get to {x},{y} in turn {TurnManager.Instance.turnsPassed + 1}.");
}
