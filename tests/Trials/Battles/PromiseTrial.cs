using System.Globalization;
using Game;
using Game.Abilities;
using QUON.Utils;
using Tarnwick;
using static Fields;

/// <summary>
/// PROMISES times some of the swarm are sent past guards and against them, alone or together, and what the player was shown before his
/// last click is what comes of it: each shot that falls on the way, and each blow.
/// </summary>
public sealed class PromiseTrial(ITestOutputHelper output)
{
    /// <summary>A level is opened for so many seeds in a row.</summary>
    const int scenesInLevel = 25;

    /// <summary>Nobody dies of what is promised him.</summary>
    const int health = 900;

    static readonly string[] levels = [BarracksField, ReactorField, CablewayField, OutpostField, ArchiveField];
    static readonly string[] humans = ["HighGuard", "Veteran", "Marksman", "Commander", "Watchman", "ArmouredGuard"];
    static readonly string[] aliens = ["Grunt", "Grunt", "Striker", "Goliath", "Disruptor"];

    /// <summary>Nobody is promised what is up to chance.</summary>
    static readonly string[] gambles = ["disruptor/Jinx", "striker/Loner"];

    readonly SortedDictionary<string, int> counts = [];

    [Fact]
    public void What_is_shown_before_the_click_is_what_comes_of_it()
    {
        using var series = new Series();
        foreach (var seeds in Setting.Seeds("PROMISES", usual: 2 * scenesInLevel).GroupBy(static seed => seed / scenesInLevel))
            series.Play($"from seed {seeds.First()}", () =>
            {
                using var run = Clear(levels[seeds.Key % levels.Length]);
                foreach (var seed in seeds)
                    series.Play($"seed {seed}", () => Count(new Scene(run, seed).Play()));
            });
        output.WriteLine(string.Join(", ", counts.Select(static one => $"{one.Value} {one.Key}")));
    }

    /// <summary>Two of them want the same tile at once, or each a door of its own. Such scenes are rare in a short run.</summary>
    [Theory]
    [InlineData(10068)]
    [InlineData(771033)]
    [InlineData(16445)]
    [InlineData(14026)]
    [InlineData(71162)]
    public void What_was_shown_also_holds_where_two_of_a_group_are_held_up(int seed)
    {
        using var run = Clear(levels[seed / scenesInLevel % levels.Length]);
        new Scene(run, seed).Play();
    }

    void Count(IEnumerable<string> promises)
    {
        foreach (var promise in promises)
            counts[promise] = counts.GetValueOrDefault(promise) + 1;
    }

    /// <summary>Two are left, whom nobody sees: without them the battle would be over.</summary>
    static TestRun Clear(string level)
    {
        var run = Raid.Begin(level, "Hamstring");
        var (matriarch, guard) = (LifeformManager.Instance.Matriarch!, Raid.Garrison[0]);
        foreach (var other in Raid.Garrison.Concat(Raid.Swarm).Except([matriarch, guard]))
            other.Exile();
        matriarch.canBeSeen = guard.vision!.canSee = false;
        guard.unit!.DisableAI();
        return run;
    }

    sealed class Scene
    {
        const string swarmsLoss = "the swarm at ";

        readonly TestRun run;
        readonly Random dice;
        readonly List<Entity> guards, swarm;
        readonly List<Tile> free;

        /// <summary>By victim, what the player sees last, and what it then loses.</summary>
        readonly SortedDictionary<string, int> shown = [], done = [];
        readonly List<string> story = [];

        public Scene(TestRun run, int seed)
        {
            (this.run, dice) = (run, new(seed));
            var tiles = Grid.Instance.GetAllGridObjectsWithComponent<Tile>().FindAll(static tile => tile.CanBeInvestigated && tile.Object.Active
                && tile.pathNode.movementConnections.Count > 0 && !tile.pathNode.IsObstructedByEntity(null));
            var middle = tiles[dice.Next(tiles.Count)];
            // One scene in five is at lockers and vents, with somebody in them.
            var spots = seed % 5 != 4 ? [] : Scenes.All<HidingSpot>().FindAll(spot => tiles.Contains(spot.ExternalTile!));
            if (spots.Count > 0)
                middle = spots[dice.Next(spots.Count)].ExternalTile!;
            free = tiles.FindAll(tile => Vector3.Distance(tile.Transform.Position, middle.Transform.Position) < 7);
            spots.RemoveAll(spot => !free.Remove(spot.ExternalTile!));
            guards = [.. Enumerable.Range(0, 1 + dice.Next(2)).Select(_ => Place(humans))];
            swarm = [.. Enumerable.Range(0, 1 + dice.Next(3)).Select(_ => Place(aliens))];
            run.Frames(3);
            foreach (var (alien, spot) in swarm.Take(1 + seed / 5 % 2).Zip(spots))
            {
                alien.movement.TeleportUnit(spot.ExternalTile!.Transform);
                run.Orders.Hide(alien, spot);
            }
            foreach (var alien in swarm)
            {
                if (dice.Next(2) == 0)
                    alien.upgrades!.AddUpgrade(alien.upgrades.FinalUpgradeTree.Get(dice.Next(3), 0)!);
                alien.abilities!.RemoveAbility(gambles.Select(static gamble => Templates.Get($"abilities/{gamble}")!.Get<Ability>()!));
            }
            foreach (var unit in guards.Concat(swarm))
            {
                unit.SetHealth(health);
                unit.SetActionPoints(12);
            }
            // Whoever stands at a door may have come through it.
            foreach (var door in Door.doors.Living().Where(static door => !door.isLocked))
                door.CurrentState = seed % 4 == 3 && door.IsHeldOpen(null) ? Door.DoorState.Open : Door.DoorState.Closed;
            run.Seconds(0.5f);
            run.LookRound();
            foreach (var unit in guards.Concat(swarm))
                (unit.dodge, unit.MainAttack!.Crit) = (0, 0);
            foreach (var guard in guards)
            {
                // Who has one before him is alarmed already.
                guard.unit!.SetAlertState(dice.Next(3) == 0 || swarm.Exists(guard.vision!.CanSeeEntity)
                    ? Unit.AlertState.Alert : Unit.AlertState.Calm, allowInterrupt: false);
                guard.attackActions.data.Value = dice.Next(4) == 0 ? 0 : guard.attackActions.max.Value;
                guard.vision!.ShowVisionCone = true;
            }
            run.UntilOrdersAreTaken();
            foreach (var guard in guards)
                story.Add($"{NameOf(guard)} at {Trial.CellOf(guard)} looks to {guard.Transform.Angles.Y:0}, {guard.unit!.alertState}, "
                    + $"with {guard.attackActions.data.Value} shots, and sees {string.Join(' ', guard.vision!.EnemiesInVision.Select(NameOf))}");
        }

        Entity Place(string[] kinds)
        {
            var tile = free[dice.Next(free.Count)];
            free.Remove(tile);
            var unit = InstantiateWrapper.Instantiate(Templates.Get($"units/{kinds[dice.Next(kinds.Length)]}")!.Get<Entity>()!,
                tile.Transform.Position, Maths.Yaw(90 * dice.Next(4)));
            unit.Object.SetParent(Grid.Instance.Object);
            if (unit.faction == Faction.Human)
                unit.unit!.DisableAI();
            return unit;
        }

        /// <summary>Answers which kinds of promises were kept.</summary>
        public IEnumerable<string> Play()
        {
            GlobalEventsManager.Instance.onEntityAttacked.Add(Note);
            try
            {
                if (swarm.Count == 1 || dice.Next(3) == 0)
                    SendOne();
                if (swarm.Count > 1)
                    SendGroup();
                else if (dice.Next(2) == 0)
                    SendOne();
                Assert.True(shown.SequenceEqual(done), $"{string.Join("\n  ", story)}\n  shown: {Tell(shown)}\n  done: {Tell(done)}");
                var who = swarm.Count == 1 ? "alone" : "together";
                return shown.Keys.Select(victim => $"{(victim.StartsWith(swarmsLoss) ? "in shots" : "in blows")} {who}");
            }
            finally
            {
                GlobalEventsManager.Instance.onEntityAttacked.Remove(Note);
                GroupAttack.Instance.ToggleGroupAttack(false);
                guards.Concat(swarm).Living().ToList().ForEach(static unit => unit.Exile());
                run.Frames(5);
                run.UntilOrdersAreTaken();
            }
        }

        static string Tell(SortedDictionary<string, int> losses) => string.Join(", ", losses.Select(static loss => $"{loss.Key} {loss.Value}"));

        /// <summary>An answer to a blow is no part of what was ordered.</summary>
        void Note(Entity attacker, Entity defender)
        {
            story.Add($"{NameOf(attacker)} at {Trial.CellOf(attacker)} does {defender.lastDamage.Damage} to {NameOf(defender)} at "
                + Trial.CellOf(defender));
            if (!defender.lastDamage.IsRetaliation)
                Add(done, defender, defender.lastDamage.Damage);
        }

        /// <summary>Of the swarm's losses the player is told the place.</summary>
        static void Add(SortedDictionary<string, int> losses, Component victim, int damage)
        {
            var name = victim is Entity { faction: not Faction.Alien } human ? NameOf(human) : swarmsLoss + Trial.CellOf(victim);
            losses[name] = losses.GetValueOrDefault(name) + damage;
        }

        static void AddShots(SortedDictionary<string, int> losses) => ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object)
            .ForEach(mark => Add(losses, mark.Transform, -Number(mark.Get<APCounter>()!.apValueTest!)));

        static string NameOf(Entity unit) => $"{unit.identifier} {unit.Id}";

        void SendOne()
        {
            var (alien, target) = (swarm[0], Aim());
            if (!Point(alien, target))
                return;
            if (target is Entity victim)
                Add(shown, victim, Number(HUD.Instance!.damagePreview!.previewText!));
            AddShots(shown);
            alien.commands!.OnCommand(target.Object);
            run.UntilOrdersAreTaken();
        }

        /// <summary>Whoever gets an order is shown what the whole plan comes to, already while he is only pointed there.</summary>
        void SendGroup()
        {
            GroupAttack.Instance.ToggleGroupAttack(true);
            SortedDictionary<string, int> plan = [];
            foreach (var alien in swarm)
            {
                var target = Aim();
                if (!Point(alien, target))
                    continue;
                var pointed = Plan(target as Entity);
                FindInteractableObjects.Instance.GACommand(alien.Object, target.Object);
                FindInteractableObjects.Instance.ResetSelections();
                run.Frames(2);
                plan = Plan();
                Assert.True(pointed.SequenceEqual(plan),
                    $"{string.Join("\n  ", story)}\n  pointed at: {Tell(pointed)}\n  ordered: {Tell(plan)}");
            }
            foreach (var (victim, damage) in plan)
                shown[victim] = shown.GetValueOrDefault(victim) + damage;
            GroupAttack.Instance.StartGroupAttack();
            run.Until(() => !swarm.Exists(static alien => alien.actions!.HasOrder), seconds: 60);
            run.UntilOrdersAreTaken();
        }

        /// <param name="victim">Over him stands also what the blow would add that is pointed at.</param>
        SortedDictionary<string, int> Plan(Entity? victim = null)
        {
            SortedDictionary<string, int> plan = [];
            foreach (var guard in guards)
                if (guard.uiInfo!.groupAttackMarker.OrNone() is { markerParent.Active: true } marker)
                    Add(plan, guard, Number(marker.damageTotalTMP));
            if (victim.Alive())
                Add(plan, victim, Number(HUD.Instance!.damagePreview!.previewText!));
            AddShots(plan);
            return plan;
        }

        Component Aim() => dice.Next(2) == 0 ? guards[dice.Next(guards.Count)] : free[dice.Next(free.Count)];

        /// <summary>False where it can't be ordered.</summary>
        bool Point(Entity alien, Component target)
        {
            var pointer = FindInteractableObjects.Instance;
            pointer.ResetSelections();
            pointer.Select(alien.Object);
            pointer.HoverEnter(target.Object);
            run.Frames(2);
            var order = Order.For(alien, target.Object);
            story.Add($"{NameOf(alien)} by {string.Join(' ', order.Way.Select(Trial.CellOf))} to "
                + $"{(target is Entity victim ? NameOf(victim) : Trial.CellOf(target))}: {order.Refusal ?? $"{Shots} in shots"}");
            return order.IsPossible;
        }

        static int Shots => -ObjectPool.GetSpawned(DefaultPrefabs.Instance.shotMark!.Object)
            .Sum(static mark => Number(mark.Get<APCounter>()!.apValueTest!));

        static int Number(Label label) => int.Parse(label.Text, CultureInfo.InvariantCulture);
    }
}
