using Game;
using Game.Actions;
using Tarnwick;
using static WaveRun;

/// <summary>Plays the wave map by a player's orders and at their prices, to tell how hard a table of waves is.</summary>
abstract class WavePlayer(TestRun run)
{
    /// <summary>Can also be done in a locker, to bite who passes.</summary>
    protected const string LieInWait = "abl_active_swmOverwatch";

    protected TestRun Run => run;

    /// <summary>Abilities that he leaves alone, to see what they are worth.</summary>
    public string[] Without { get; init; } = [];

    /// <summary>How often he has used each ability.</summary>
    public Dictionary<string, int> Used { get; } = [];

    /// <summary>Before his orders of each round.</summary>
    public Action? OnRound { get; set; }

    /// <summary>One line for each round on the wave map.</summary>
    public List<string> Story { get; } = [];

    protected static int Biomass => BiomassManager.Instance.globalBiomass.Value;

    protected static List<Entity> Brood => Raid.Swarm.FindAll(unit => unit != Matriarch);

    /// <summary>Before the doors through which the waves come.</summary>
    protected static List<Tile> Doorsteps => Sender.spawns.SelectMany(point => point.GetAllSpawnTiles()).ToList();

    /// <summary>Whom he reckons with: what a player sees of them.</summary>
    protected static List<Entity> Humans => Raid.Garrison.FindAll(human => FogOfWarManager.SwarmerSeeTile(human.CurrentTile));

    /// <summary>Lost from her death on: the screen comes later.</summary>
    public static bool IsDecided => Raid.IsOver || LifeformManager.Instance.Matriarch.OrNone() is not { IsAlive: true };

    public GameState Play(int mostRounds)
    {
        for (var round = 1; round <= mostRounds && !IsDecided; round++)
        {
            if (Sender.Alive())
                Story.Add($"{round}: wave {Arrived}, {Attackers.Count} against {Raid.Swarm.Count}, "
                    + $"she has {Matriarch.health.data.Value}, biomass {Biomass}, {Map.totalSectionUnlocked} open");
            OnRound?.Invoke();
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
        if (!CanAct(user) || user.hidingSpot.Alive() && name != LieInWait || Without.Contains(name)
            || user.abilities!.GetFirstAbilityInstance(name).OrNone() is not { IsUsable: true } ability)
            return false;
        var target = rank is null ? user.Object : ProvingGround.Pickable(user, name).MinBy(rank);
        if (!target.Alive())
            return false;
        run.Orders.Use(ability, target);
        Used[name] = Used.GetValueOrDefault(name) + 1;
        return true;
    }

    /// <summary>On the human for whom it is worth most, if for any.</summary>
    protected bool UseOn(Entity user, string name, Func<Entity, float> worth)
    {
        if (!CanAct(user) || !user.abilities!.HasAbilityInstance(name))
            return false;
        var prey = ProvingGround.Pickable(user, name).ConvertAll(thing => thing.Get<Entity>()).Living().MaxBy(worth);
        return prey.Alive() && worth(prey) > 0 && Use(user, name, thing => thing == prey.Object ? 0 : 1);
    }

    /// <summary>On the side of her that faces the nearest human.</summary>
    protected void Hatch() => Use(Matriarch, "abl_active_spawnGrunt",
        place => Humans.Select(human => Distance(human, place.Transform)).DefaultIfEmpty().Min());

    /// <summary>The damage that the player is told of when he points at the target: the humans' saved shots on the way there.</summary>
    protected static int Announced(Entity unit, Component target) =>
        PathWarning.FindShots(Order.For(unit, target.Object).Way.ConvertAll(node => node.tile), unit).Sum(shot => shot.Damage);

    protected void GoTowards(Entity unit, IEnumerable<Entity> goals) => GoTowards(unit, goals.Select(goal => goal.CurrentTile!));

    protected void GoTowards(Entity unit, IEnumerable<Tile> goals)
    {
        if (CanAct(unit) && goals.MinBy(goal => Distance(unit, goal)).OrNone() is { } nearest)
            run.Advance(unit, nearest);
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

/// <summary>Hatches, evolves and strikes all in one turn, eats whom he has killed, and awaits the next at the nearest door.</summary>
sealed class Rusher(TestRun run) : WavePlayer(run)
{
    protected override void GiveOrders()
    {
        Hatch();
        foreach (var grunt in Able(Brood.Where(unit => unit.HasLabel("Grunt"))))
            _ = ((string[])["Striker", "Goliath", "Disruptor"]).Any(kind => Use(grunt, $"Transform To {kind}"));
        foreach (var unit in Able(Raid.Swarm.OrderBy(unit => unit == Matriarch)))
        {
            if (!Run.Strike(unit, Humans) && Humans.Count > 0)
                GoTowards(unit, Humans);
            else if (CarefulPlayer.Piles is [_, ..] piles)
                GoTowards(unit, piles);
            else
                GoTowards(unit, Doorsteps);
        }
    }
}

/// <summary>Only ends his turns.</summary>
sealed class IdlePlayer(TestRun run) : WavePlayer(run)
{
    protected override void GiveOrders() { }
}

/// <summary>Hatches, sends everybody into the nearest free locker or vent, and waits.</summary>
sealed class HidingPlayer(TestRun run) : WavePlayer(run)
{
    protected override void GiveOrders()
    {
        Hatch();
        foreach (var unit in Able(Raid.Swarm.Where(unit => !unit.hidingSpot.Alive())))
        {
            var free = Scenes.All<HidingSpot>().Where(spot => !spot.occupier.Alive());
            if (free.MinBy(spot => Distance(unit, spot.ExternalTile!)).OrNone() is not { } nearest)
                break;
            if (!nearest.CanBeReachedByUnit(unit))
                Run.Advance(unit, nearest.ExternalTile!);
            if (CanAct(unit) && nearest.CanBeReachedByUnit(unit))
                Run.Orders.Hide(unit, nearest);
        }
    }
}

/// <summary>
/// Strikes the unaware and finishes the wounded, eats, hatches, evolves and buys the map, and keeps the Matriarch out of
/// the fire. He draws a saved shot only for a blow that is worth it. He looks no turn ahead, so a person does better.
/// </summary>
class CarefulPlayer(TestRun run) : WavePlayer(run)
{
    // In tiles; the second is how far a lure is heard.
    const float beside = 1.5f, earshot = 3;

    /// <summary>Rounds in which he waits for a better moment, before he takes the next.</summary>
    const int patience = 4;

    int sporeInRound, humansHealth, roundsWaited;

    /// <summary>No human has been hurt for that long, and none has come: he dares more.</summary>
    protected bool IsImpatient => roundsWaited >= patience;

    /// <summary>The Matriarch goes to them herself, and strikes at any price.</summary>
    protected virtual bool IsHuntress => IsImpatient;

    /// <summary>He evolves nobody with what the first section needs, unless a boss is about.</summary>
    static int Spare => Biomass - (Map.totalSectionUnlocked == 1 && !Sender.IsBossWave ? Map.GetUnlockSectionCost() : 0);

    public static List<Entity> Piles => LifeformManager.Instance.AllEntities.Living()
        .FindAll(pile => pile.HasLabel("Pile") && !pile.HasLabel("Remains") && pile.Object.Active && !pile.isExiled);

    /// <summary>How many waves had come when he bought his first section.</summary>
    public int? FirstPurchase { get; private set; }

    /// <summary>Whom he strikes, if the blow is worth it.</summary>
    protected virtual bool IsPrey(Entity human) => true;

    protected override void GiveOrders()
    {
        var health = Raid.Garrison.Sum(human => human.health.data.Value);
        (humansHealth, roundsWaited) = (health, health == humansHealth ? roundsWaited + 1 : 0);
        Emerge();
        if (Matriarch.health.data.Value <= Matriarch.health.max.Value - 3)
            Use(Matriarch, "Mend");
        Hatch();
        Secure(Matriarch);
        Evolve();
        // A Goliath swallows without a noise; the others' blows would turn all heads.
        foreach (var unit in Able(Raid.Swarm.OrderBy(unit => unit == Matriarch).ThenBy(unit => !unit.HasLabel("Goliath"))))
            if (!Cast(unit))
                Strike(unit);
        Buy();
        foreach (var unit in Able(Brood))
        {
            Eat(unit, DaresToEat);
            Hinder(unit);
            Lurk(unit);
        }
        // Nobody comes to where she is safe.
        if (IsHuntress)
            Lurk(Matriarch);
        else if (!IsDecided)
            Shelter(Matriarch);
    }

    protected virtual void Emerge() => ComeOut(Matriarch);

    /// <summary>Before the fight turns all heads.</summary>
    protected virtual void Secure(Entity matriarch) { }

    protected virtual bool DaresToEat(Tile tile) => true;

    /// <summary>Before the blow.</summary>
    protected virtual void Approach(Entity unit, Entity prey) { }

    /// <summary>What costs the attack, where it does more than a bite.</summary>
    protected bool Cast(Entity unit) =>
        UseBeside(unit, "Devour", prey => Surprises(unit, prey) && !prey.HasAnyLabel(["Boss", "Encounter"]))
        || !Brood.Exists(friend => friend.HasLabel("Husk")) && UseBeside(unit, "Possess", prey => prey.HasLabel("Civilian"))
        || Humans.Count(human => Distance(human, unit) < beside) > 1
            && Use(unit, "Slam", tile => -Humans.Count(human => Distance(human, tile.Transform) < beside))
        || UseOn(unit, "Acid", prey => prey.abilities!.HasAbilityInstance("Corroding") ? 0 : prey.health.data.Value - 4)
        || UseOn(unit, "Pounce", prey => Attack.PathToAttack(unit, prey, unit.MainAttack!) is null ? Harm(prey) : 0);

    /// <summary>Goes up to the human first.</summary>
    bool UseBeside(Entity unit, string name, Func<Entity, bool> isPrey)
    {
        if (!CanAct(unit) || unit.hidingSpot.Alive() || Without.Contains(name)
            || unit.abilities!.GetFirstAbilityInstance(name).OrNone() is not { IsUsable: true })
            return false;
        var prey = Humans.Where(isPrey).Where(human => Way(human) is [.., var place]
            && Danger(place.tile) + Announced(unit, place.tile) < unit.health.data.Value / 2f).MinBy(human => Way(human)!.Count);
        if (!prey.Alive())
            return false;
        Approach(unit, prey);
        return Use() || CanAct(unit) && Way(prey) is [.., var beside] && Go(unit, beside.tile) && Use();

        List<PathNode>? Way(Entity human) => Attack.PathToAttack(unit, human, unit.MainAttack!);
        bool Use() => UseOn(unit, name, human => human == prey && isPrey(prey) ? 1 : 0);
    }

    /// <summary>Against those who are left.</summary>
    void Hinder(Entity unit)
    {
        UseOn(unit, "Forget", Harm);
        if (!CanAct(unit))
            return;
        var danger = Danger(unit.CurrentTile!);
        // The next would be offered the same place, since a spore takes its time to grow.
        if (danger > 0 && Map.totalSectionUnlocked > 1 && sporeInRound < Story.Count
            && Use(unit, "LaySpore", tile => Humans.Min(human => Distance(human, tile.Transform))))
            sporeInRound = Story.Count;
        if (danger >= 4 && Use(unit, "Roar"))
            Use(unit, "Shell");
    }

    protected void ComeOut(Entity unit)
    {
        if (unit.hidingSpot.Alive() && !unit.movement.IsHidingSpotExitObstructed
            && Announced(unit, unit.hidingSpot.ExternalTile!) <= (IsImpatient ? unit.health.data.Value / 2 : 0))
            Run.Orders.ComeOut(unit);
    }

    /// <summary>Half of the brood stays Grunts, for their ambush; the others are of all kinds that he has.</summary>
    protected virtual void Evolve()
    {
        foreach (var grunt in Able(Brood.Where(unit => unit.HasLabel("Grunt")).OrderBy(unit => unit.health.data.Value)))
            if (Spare >= 15 && Brood.Count(unit => unit.HasLabel("Grunt")) * 2 > Brood.Count)
                _ = ((string[])["Goliath", "Striker", "Disruptor"]).OrderBy(kind => Brood.Count(unit => unit.HasLabel(kind))).ToList()
                    .Exists(kind => Use(grunt, $"Transform To {kind}"));
    }

    void Strike(Entity unit)
    {
        if (unit.hidingSpot.Alive() || unit.MainAttack.OrNone() is not { } attack || !Attack.CanPay(unit, attack))
            return;
        var prey = Humans.Where(human => IsPrey(human) && Attack.PathToAttack(unit, human, attack) is [.., var from]
            && (unit != Matriarch || IsHuntress
                || Danger(from.tile, Kills(human) ? human : null) + Announced(unit, human) < unit.health.data.Value / 2f)).MaxBy(Worth);
        if (!prey.Alive() || Worth(prey) <= 0)
            return;
        Approach(unit, prey);
        if (!IsDecided)
            Run.Strike(unit, [prey]);

        // In lives: a kill counts twice.
        float Worth(Entity human) => Announced(unit, human) is var shots && shots >= unit.health.data.Value ? 0
            : (Kills(human) ? 2f : 1f) * Blow(human) / human.health.data.Value + Harm(human) / 20f - (float)shots / unit.health.data.Value;

        int Blow(Entity human) => Math.Min(human.health.data.Value, this.Blow(unit, human));
        bool Kills(Entity human) => Blow(human) >= human.health.data.Value;
    }

    /// <summary>What the unit's attack would do to him.</summary>
    protected int Blow(Entity unit, Entity human) =>
        unit.MainAttack!.damage * (Surprises(unit, human) && !unit.HasLabel("Disruptor") ? 2 : 1) - human.armour.data.Value;

    protected virtual bool Surprises(Entity unit, Entity human) => Attack.DefenderUnaware(human);

    void Buy()
    {
        if (IsDecided || Biomass < Map.GetUnlockSectionCost() || Map.Sections.TrueForAll(section => section.isUnlock))
            return;
        var doorsteps = Doorsteps;
        foreach (var unit in Able(Brood.OrderBy(unit => doorsteps.Min(step => Distance(unit, step)))))
            // The door asks who comes to it, not who stands there or comes to eat.
            if (Reach(unit).Find(tile => tile != unit.CurrentTile && doorsteps.Contains(tile)
                && !Piles.Exists(pile => pile.CurrentTile == tile) && Announced(unit, tile) == 0).OrNone() is { } step)
            {
                Go(unit, step);
                if (!Use(unit, "abl_active_unlockDoor"))
                    continue;
                FirstPurchase ??= Arrived;
                return;
            }
    }

    protected virtual void Lurk(Entity unit)
    {
        if (!CanAct(unit) || unit.hidingSpot.Alive() || unit.movement.IsImmobilized)
            return;
        // Out of sight, a run away from whoever comes next.
        var goals = Humans.Concat(Piles).ToList<Component>();
        if (!Attackers.Exists(Humans.Contains))
            goals.AddRange(Sender.spawns);
        Go(unit, Best(unit, tile => (IsWatched(tile) ? 4 : 0) + goals.Select(goal => Distance(goal, tile)).DefaultIfEmpty().Min()));
        Lure(unit);
        Use(unit, LieInWait);
    }

    /// <summary>Someone who is not far off, to a place beside the unit.</summary>
    protected void Lure(Entity unit)
    {
        if (Humans.Find(human => Attack.DefenderUnaware(human) && Distance(human, unit) is > 2 and < 7).OrNone() is { } prey)
            Use(unit, "Lure", tile => Distance(unit, tile.Transform) + (Distance(prey, tile.Transform) > earshot ? 9 : 0));
    }

    protected void Eat(Entity unit, Func<Tile, bool> isSafe)
    {
        while (CanAct(unit) && Reach(unit).Where(tile => tile != unit.CurrentTile && isSafe(tile)
                && Piles.Exists(pile => pile.CurrentTile == tile) && Announced(unit, tile) == 0)
                .MinBy(tile => Distance(unit, tile)).OrNone() is { } meal
            && Go(unit, meal))
        { }
    }

    /// <summary>The safest tile near her brood; where none is safe, a locker or a vent that nobody watches.</summary>
    protected virtual void Shelter(Entity matriarch)
    {
        if (matriarch.hidingSpot.Alive())
            return;
        Eat(matriarch, tile => Danger(tile) == 0);
        var others = Brood.Concat(Piles).ToList();
        var best = Best(matriarch, tile => Danger(tile) * 3 + others.Select(other => Distance(other, tile)).DefaultIfEmpty().Average());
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

    /// <summary>The best place that it can reach without being shot at.</summary>
    /// <param name="rank">The lowest is best.</param>
    static Tile Best(Entity unit, Func<Tile, float> rank) =>
        Reach(unit).OrderBy(rank).First(tile => tile == unit.CurrentTile || Announced(unit, tile) == 0);

    /// <summary>Its own tile too.</summary>
    static List<Tile> Reach(Entity unit, int keeping = 0) => unit.movement
        .GetMoveAreaNodes(unit.CurrentTile!.pathNode, StepRule.Ordered(unit.ap.data.Value - keeping)).ConvertAll(node => node.tile);

    protected bool IsWatched(Tile tile) => Humans.Exists(human => human.vision!.CanSeeTile(tile));

    protected static float Harm(Entity human) => (human.MainAttack.OrNone()?.damage ?? 0) * human.attackActions.max.Value;

    /// <summary>The damage to be feared there: in full from who sees the tile, in part from who may come to.</summary>
    float Danger(Tile tile, Entity? except = null) => Humans.Where(human => human != except).Sum(human => Harm(human) * (
        human.vision!.CanSeeTile(tile) ? 1
        : Distance(human, tile) > human.ap.max.Value + 2 ? 0
        : human.CurrentRoom == tile.CurrentRoom ? 0.8f : 0.5f));
}

/// <summary>
/// Comes from where nobody looks, for whom the brood can kill at once, and lies in wait in lockers and vents beside the humans' way. A
/// Disruptor makes the others forget, a lure brings the next one. The Matriarch is hidden before the fight begins.
/// </summary>
sealed class Lurker(TestRun run) : CarefulPlayer(run)
{
    /// <summary>So many tiles nearer to the doors, a duct is still better for the Matriarch than a locker: she can leave it elsewhere.</summary>
    const float wayOut = 4;

    /// <summary>Within so many tiles of her prey another guard would see her at it.</summary>
    const float company = 6;

    /// <summary>She strikes out of hiding, and goes back there.</summary>
    protected override bool IsHuntress => false;

    protected override void Emerge()
    {
        if (Matriarch.hidingSpot.OrNone()?.ExternalTile.OrNone() is { } exit && IsWatched(exit))
            Crawl(Matriarch);
        Rouse(Matriarch);
    }

    void Rouse(Entity unit)
    {
        if (unit.hidingSpot.Alive() && (IsImpatient || !IsWatched(unit.hidingSpot.ExternalTile!)
            || unit != Matriarch && Humans.Exists(human => CanStrike(unit, human) && IsPrey(human))))
            ComeOut(unit);
    }

    protected override void Evolve()
    {
        foreach (var unit in Able(Brood))
            Rouse(unit);
        if (Brood.Count > 2 && !Brood.Exists(unit => unit.HasLabel("Disruptor")) && Able(Brood).FirstOrDefault().OrNone() is { } grunt)
            Use(grunt, "Transform To Disruptor");
        // Before the others strike: who has forgotten them takes double damage, and a Goliath swallows him.
        foreach (var unit in Able(Brood))
            UseOn(unit, "Forget", human => Harm(human)
                + (Brood.Exists(friend => friend.HasLabel("Goliath") && Distance(friend, human) < 4) ? human.health.data.Value : 0));
        base.Evolve();
    }

    /// <summary>To an opening that nobody watches.</summary>
    void Crawl(Entity unit)
    {
        if (unit.hidingSpot!.vent.OrNone() is { } vent && vent.connections.Find(way => way.OtherVent.OrNone() is { } other
            && vent.IsValidTransferTarget(other) && !IsWatched(way.otherHidingSpot!.ExternalTile!)) is { } free)
            Run.Orders.Crawl(unit, free.otherHidingSpot!);
    }

    /// <summary>What lies before a guard's eyes is bait.</summary>
    protected override bool DaresToEat(Tile tile) => !IsWatched(tile);

    /// <summary>She kills whom one blow kills, if he is alone and she can be back in hiding before anybody comes.</summary>
    protected override void Secure(Entity matriarch)
    {
        if (CanAct(matriarch) && (IsImpatient || Humans.TrueForAll(Attack.DefenderUnaware)) && !(Biomass > 20 && Cast(matriarch))
            && Humans.Find(IsWorthIt).OrNone() is { } prey)
        {
            Approach(matriarch, prey);
            Run.Strike(matriarch, [prey]);
        }
        // Further ones would cost her the way back.
        Eat(matriarch, tile => Distance(matriarch, tile) < 2 && !IsWatched(tile));
        Hide(matriarch);

        bool IsWorthIt(Entity human) => CanStrike(matriarch, human)
            && (IsImpatient || Blow(matriarch, human) >= human.health.data.Value
                && !Humans.Exists(other => other != human && Harm(other) > 0 && Distance(other, human) < company))
            && FindAmbush(matriarch, human)?.Count * 2 <= matriarch.ap.data.Value;
    }

    /// <summary>Who sees it coming is awake by then.</summary>
    protected override bool Surprises(Entity unit, Entity human) =>
        base.Surprises(unit, human) && FindAmbush(unit, human) is not null;

    /// <summary>Who won't live to shoot; or a boss, once he is alone.</summary>
    protected override bool IsPrey(Entity human) => human.health.data.Value
        <= Able(Raid.Swarm).Where(unit => CanStrike(unit, human)).Sum(unit => Blow(unit, human))
        || human.HasLabel("Boss") && (Attack.DefenderUnaware(human) || Humans.Count == 1) || IsImpatient;

    static bool CanStrike(Entity unit, Entity human) => !(unit == Matriarch && unit.hidingSpot.Alive())
        && unit.MainAttack.OrNone() is { } attack && Attack.CanPay(unit, attack) && Attack.PathToAttack(unit, human, attack) is not null;

    /// <summary>Unseen, if there is a way, and in as few walks as lead nowhere else.</summary>
    protected override void Approach(Entity unit, Entity prey)
    {
        if (!Attack.DefenderUnaware(prey) || FindAmbush(unit, prey) is not { } way)
            return;
        var isSeen = way.Skip(1).Any(IsWatched);
        for (var at = 0; at < way.Count - 1 && CanAct(unit) && unit.CurrentTile == way[at];)
        {
            var here = at;
            at = Enumerable.Range(at + 1, way.Count - at - 1).Last(next => next == here + 1 || LeadsAlong(way[next]));
            Run.Orders.Walk(unit, way[at]);
        }

        bool LeadsAlong(Tile goal)
        {
            var walk = new List<PathNode>();
            return unit.movement.FindOrderedWay(goal, 0, walk).Refusal is null
                && !walk.Skip(1).Any(node => prey.vision!.CanSeeTile(node.tile) || !isSeen && IsWatched(node.tile));
        }
    }

    /// <summary>
    /// The shortest way through nobody's view to where it can strike him, or through the others': they call him, but he still expects
    /// no blow. Only the Matriarch isn't risked for that.
    /// </summary>
    List<Tile>? FindAmbush(Entity unit, Entity prey) =>
        FindAmbush(unit, prey, Humans) ?? (unit == Matriarch ? null : FindAmbush(unit, prey, [prey]));

    static List<Tile>? FindAmbush(Entity unit, Entity prey, List<Entity> watchers)
    {
        if (unit.hidingSpot.Alive())
            return null;
        var (start, attack) = (unit.CurrentTile!.pathNode, unit.MainAttack!);
        var points = unit.ap.data.Value - attack.apCost;
        var seen = watchers.SelectMany(human => human.vision!.lastVisionData.allVisionTiles).ToHashSet();
        var rule = StepRule.Ordered(points) with { avoided = seen };
        var place = unit.movement.GetMoveAreaNodes(start, rule).ToList().Find(node => (node == start || !node.IsObstructedByEntity(unit))
            && Attack.CanAttackFromPosition(unit, node.Position, attack, prey, prey.Transform.Position));
        return place.Alive() ? unit.movement.GetPath(start, place, rule)?.ConvertAll(node => node.tile) : null;
    }

    protected override void Lurk(Entity unit)
    {
        // A turn's rest for the first who comes in there.
        if (Biomass > 20)
            Use(unit, "LaySpore", tile => Doorsteps.Min(step => Distance(step, tile.Transform)));
        Lure(unit);
        if (!Hide(unit))
            base.Lurk(unit);
    }

    protected override void Shelter(Entity matriarch)
    {
        if (!Hide(matriarch))
            base.Shelter(matriarch);
    }

    /// <summary>As near to their way as it can, where nobody sees it slip in. She would have to come out for a bite.</summary>
    bool Hide(Entity unit)
    {
        if (CanAct(unit) && !unit.hidingSpot.Alive())
        {
            var way = Doorsteps;
            var spot = Scenes.All<HidingSpot>().Where(spot => spot.WhyClosedTo(unit) is null && !IsWatched(spot.ExternalTile!)
                && spot.CanBeReachedByUnit(unit) && Announced(unit, spot) == 0)
                .MinBy(spot => unit != Matriarch ? Remoteness(spot) : -Remoteness(spot) - (spot.vent.Alive() ? wayOut : 0));
            if (!spot.Alive())
                return false;
            Run.Orders.Hide(unit, spot);

            float Remoteness(HidingSpot spot) => way.Min(step => Distance(step, spot.ExternalTile!));
        }
        if (unit != Matriarch || Humans.Count == 1)
            Use(unit, LieInWait);
        return true;
    }
}
