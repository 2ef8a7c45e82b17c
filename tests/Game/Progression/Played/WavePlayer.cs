using Game;
using Game.Actions;
using Tarnwick;
using static WaveRun;

/// <summary>Plays the wave map by a player's orders and at their prices, to tell how hard a table of waves is.</summary>
abstract class WavePlayer(TestRun run)
{
    protected TestRun Run => run;

    /// <summary>One line for each round on the wave map.</summary>
    public List<string> Story { get; } = [];

    protected static int Biomass => BiomassManager.Instance.globalBiomass.Value;

    /// <summary>Lost from her death on: the screen comes later.</summary>
    public static bool IsDecided => Raid.IsOver || LifeformManager.Instance.Matriarch.OrNone() is not { IsAlive: true };

    public GameState Play(int mostRounds)
    {
        for (var round = 1; round <= mostRounds && !IsDecided; round++)
        {
            if (Sender.Alive())
                Story.Add($"{round}: wave {Arrived}, {Attackers.Count} against {Raid.Swarm.Count}, "
                    + $"she has {Matriarch.health.data.Value}, biomass {Biomass}, {Map.totalSectionUnlocked} open");
            GiveOrders();
            if (!IsDecided)
                run.EndTurn();
        }
        if (IsDecided)
            run.Until(() => Raid.IsOver, seconds: 10);
        return State;
    }

    protected abstract void GiveOrders();

    /// <summary>Those who can still be given an order, also if the turn's own deeds have ended them or the battle.</summary>
    protected static IEnumerable<Entity> Able(IEnumerable<Entity> units) => units.ToList().Where(CanAct);

    protected static bool CanAct(Entity unit) => !IsDecided && unit.Alive() && unit.IsAlive && !unit.isExiled;

    protected static float Distance(Component one, Component other) => Vector3.Distance(one.Transform.Position, other.Transform.Position);

    /// <param name="rank">Of what the ability may be aimed at, the lowest is taken; without it, it is used on the spot.</param>
    protected bool Use(Entity user, string name, Func<SceneObject, float>? rank = null)
    {
        if (!CanAct(user) || user.hidingSpot.Alive()
            || user.abilities!.GetFirstAbilityInstance(name).OrNone() is not { IsUsable: true } ability)
            return false;
        var target = rank is null ? user.Object : ProvingGround.Pickable(user, name).MinBy(rank);
        if (!target.Alive())
            return false;
        run.Orders.Use(ability, target);
        return true;
    }

    /// <summary>On the side of her that faces the nearest human.</summary>
    protected void Hatch() => Use(Matriarch, "abl_active_spawnGrunt",
        place => Raid.Garrison.Select(human => Distance(human, place.Transform)).DefaultIfEmpty().Min());

    protected void GoTowards(Entity unit, IEnumerable<Entity> goals)
    {
        if (CanAct(unit) && goals.MinBy(goal => Distance(unit, goal)).OrNone() is { } nearest)
            run.Advance(unit, nearest.CurrentTile!);
    }
}

/// <summary>Hatches what he can, and runs at the nearest human with everybody, the Matriarch first; in a mission too.</summary>
sealed class Charger(TestRun run) : WavePlayer(run)
{
    protected override void GiveOrders()
    {
        Hatch();
        foreach (var unit in Able(Raid.Swarm))
            if (!Run.Strike(unit, Raid.Garrison))
                GoTowards(unit, Raid.Garrison.Count > 0 ? Raid.Garrison : CarefulPlayer.Piles);
    }
}

/// <summary>
/// Strikes the unaware and finishes the wounded, eats, hatches, evolves and buys the map, and keeps the Matriarch out of
/// the fire. He looks no turn ahead, so a person does better.
/// </summary>
sealed class CarefulPlayer(TestRun run) : WavePlayer(run)
{
    /// <summary>He evolves nobody with what the first section needs, unless a boss is about.</summary>
    static int Spare => Biomass - (Map.totalSectionUnlocked == 1 && !Sender.IsBossWave ? Map.GetUnlockSectionCost() : 0);

    public static List<Entity> Piles => LifeformManager.Instance.AllEntities.Living()
        .FindAll(pile => pile.HasLabel("Pile") && pile.Object.Active && !pile.isExiled);

    /// <summary>How many waves had come when he bought his first section.</summary>
    public int? FirstPurchase { get; private set; }

    static List<Entity> Brood => Raid.Swarm.FindAll(unit => unit != Matriarch);

    protected override void GiveOrders()
    {
        ComeOut(Matriarch);
        if (Matriarch.health.data.Value <= Matriarch.health.max.Value - 3)
            Use(Matriarch, "Mend");
        Hatch();
        Evolve();
        foreach (var unit in Able(Raid.Swarm.OrderBy(unit => unit == Matriarch)))
            Strike(unit);
        Buy();
        foreach (var unit in Able(Brood))
            EatOrLurk(unit);
        if (!IsDecided)
            Shelter(Matriarch);
    }

    void ComeOut(Entity unit)
    {
        if (unit.hidingSpot.Alive() && !unit.movement.IsHidingSpotExitObstructed)
            Run.Orders.ComeOut(unit);
    }

    /// <summary>Half of the brood stays Grunts, for their ambush.</summary>
    void Evolve()
    {
        foreach (var grunt in Able(Brood.Where(unit => unit.HasLabel("Grunt")).OrderBy(unit => unit.health.data.Value)))
            if (Spare >= 15 && Brood.Count(unit => unit.HasLabel("Grunt")) * 2 > Brood.Count)
                _ = Use(grunt, "Transform To Goliath") || Use(grunt, "Transform To Striker") || Use(grunt, "Transform To Disruptor");
    }

    void Strike(Entity unit)
    {
        if (unit.hidingSpot.Alive() || unit.MainAttack.OrNone() is not { } attack || !Attack.CanPay(unit, attack))
            return;
        var prey = Raid.Garrison.Where(human => Attack.PathToAttack(unit, human, attack) is [.., var from]
            && (unit != Matriarch || Danger(from.tile, Kills(human) ? human : null) < unit.health.data.Value / 2f))
            .MaxBy(human => (Kills(human) ? 2f : 1f) * Blow(human) / human.health.data.Value + Harm(human) / 20f);
        if (prey.Alive())
            Run.Strike(unit, [prey]);

        int Blow(Entity human) => Math.Min(human.health.data.Value,
            attack.damage * (Attack.DefenderUnaware(human) && !unit.HasLabel("Disruptor") ? 2 : 1) - human.armour.data.Value);

        bool Kills(Entity human) => Blow(human) >= human.health.data.Value;
    }

    void Buy()
    {
        if (IsDecided || Biomass < Map.GetUnlockSectionCost() || Map.Sections.TrueForAll(section => section.isUnlock))
            return;
        var doorsteps = Sender.spawns.SelectMany(point => point.GetAllSpawnTiles()).ToList();
        foreach (var unit in Able(Brood.OrderBy(unit => doorsteps.Min(step => Distance(unit, step)))))
            // The door asks who comes to it, not who stands there.
            if (Reach(unit).Find(tile => tile != unit.CurrentTile && doorsteps.Contains(tile)).OrNone() is { } step)
            {
                Go(unit, step);
                if (!Use(unit, "abl_active_unlockDoor"))
                    continue;
                FirstPurchase ??= Arrived;
                return;
            }
    }

    void EatOrLurk(Entity unit)
    {
        Eat(unit, _ => true);
        if (!CanAct(unit))
            return;
        // Out of sight, a run away from whoever comes next.
        var goals = Raid.Garrison.Concat(Piles).ToList<Component>();
        if (Attackers.Count == 0)
            goals.AddRange(Sender.spawns);
        Go(unit, Reach(unit).MinBy(tile => (IsWatched(tile) ? 4 : 0) + goals.Select(goal => Distance(goal, tile)).DefaultIfEmpty().Min())!);
        Use(unit, "abl_active_swmOverwatch");
    }

    void Eat(Entity unit, Func<Tile, bool> isSafe)
    {
        while (CanAct(unit) && Reach(unit).Where(tile => tile != unit.CurrentTile && isSafe(tile)
                && Piles.Exists(pile => pile.CurrentTile == tile)).MinBy(tile => Distance(unit, tile)).OrNone() is { } meal
            && Go(unit, meal))
        { }
    }

    /// <summary>The safest tile near her brood; where none is safe, a locker or a vent that nobody watches.</summary>
    void Shelter(Entity matriarch)
    {
        if (matriarch.hidingSpot.Alive())
            return;
        Eat(matriarch, tile => Danger(tile) == 0);
        var others = Brood.Concat(Piles).ToList();
        var best = Reach(matriarch).MinBy(tile => Danger(tile) * 3 + others.Select(other => Distance(other, tile)).DefaultIfEmpty().Average())!;
        var spot = Scenes.All<HidingSpot>().Find(spot => !spot.occupier.Alive() && !IsWatched(spot.ExternalTile!)
            && Reach(matriarch, keeping: 2).Contains(spot.ExternalTile!));
        if (Danger(best) >= matriarch.health.data.Value / 2f && spot.Alive())
            Run.Orders.Hide(matriarch, spot);
        else
            Go(matriarch, best);
    }

    bool Go(Entity unit, Tile goal)
    {
        if (goal != unit.CurrentTile)
            Run.Orders.Walk(unit, goal);
        return CanAct(unit) && unit.CurrentTile == goal;
    }

    /// <summary>Its own tile too.</summary>
    static List<Tile> Reach(Entity unit, int keeping = 0) => unit.movement
        .GetMoveAreaNodes(unit.CurrentTile!.pathNode, StepRule.Ordered(unit.ap.data.Value - keeping)).ConvertAll(node => node.tile);

    static bool IsWatched(Tile tile) => Raid.Garrison.Exists(human => human.vision!.CanSeeTile(tile));

    static int Harm(Entity human) => (human.MainAttack.OrNone()?.damage ?? 0) * human.attackActions.max.Value;

    /// <summary>The damage to be feared there: in full from who sees the tile, in part from who may come to.</summary>
    static float Danger(Tile tile, Entity? except = null) => Attackers.Where(human => human != except).Sum(human => Harm(human) * (
        human.vision!.CanSeeTile(tile) ? 1
        : Distance(human, tile) > human.ap.max.Value + 2 ? 0
        : human.CurrentRoom == tile.CurrentRoom ? 0.6f : 0.25f));
}
