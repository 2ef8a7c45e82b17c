/*
 * Times area targeting, the check for busy units, a step heard by triggers, and a frame of
 * picking. The first three share one hall and its 60 units, and each adds abilities to what the
 * one before left. Figures are made only when the enumeration reaches them, so each has to be
 * measured before the next is asked for. Picking comes last because it starts the loop anew and
 * loads another level.
 */
using Game.Abilities;
using Game.Abilities.Triggers;
using Tarnwick;
using static TargetConfig;

/// <summary>What is asked of areas and abilities at every step and in every frame.</summary>
static class AbilityFigures
{
    const float frameTime = 1 / 60f;
    const int size = 64;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            var grid = StartLevel();
            // Eight units to a row, three tiles apart. Unit 28, the user below, is a Grunt at x =
            // 32, y = 29, with others on all sides.
            var units = Enumerable.Range(0, 60)
                .Select(i => Place(i % 2 == 0 ? "Grunt" : "LowGuard", grid, 20 + i % 8 * 3, 20 + i / 8 * 3)).ToList();
            var user = units[28];
            var circle = new AoEConfig(TargetType.User, EffectTargetTypes.Enemy, AoEConfig.AoEArea.Circle, 7);
            yield return new("abilities: the targets in a circle of 7, among 60 units", TimeSpan.FromMicroseconds(20),
                () => circle.Targets(user, user.Transform)) { Runs = 1001 };

            // The same ability goes to each unit twelve times, 720 in all, for which Template sets
            // allowMultiple.
            var idle = Template(AbilityType.Activated);
            foreach (var unit in units)
                for (var i = 0; i < 12; i++)
                    unit.abilities!.AddAbility(idle);
            yield return new("abilities: whether anybody is busy, 60 units with 12 each", TimeSpan.FromMicroseconds(5),
                () => _ = TurnManager.IsSomeoneDoingSomething) { Runs = 1001, MayAllocate = false };

            yield return Step(grid, units);
            yield return Picking();
        }
    }

    /// <summary>Only the triggers hear this step: doors and eyes have figures of their own.</summary>
    static Figure Step(SceneObject grid, List<Entity> units)
    {
        var watch = Template(AbilityType.Triggered);
        var area = watch.Object.Add<AreaOfEffectTrigger>().triggerArea;
        (area.radius, area.targetConfig.targetTypes) = (1.5f, EffectTargetTypes.Enemy);
        units.Take(40).ToList().ForEach(unit => unit.abilities!.AddAbility(watch));
        // Rows of 64 from y = 2 on: pile 199 lies at x = 7, y = 5.
        var piles = Enumerable.Range(0, 200).Select(i => Place("Pile", grid, i % size, 2 + i / size)).ToList();
        piles.ForEach(pile => pile.abilities!.AddAbility(Templates.Get("abilities/swarm/PileFeed")!.Get<Ability>()));
        Loop.Frame(frameTime);
        piles.ForEach(pile => pile.Exile());
        // A list of its own, raised in place of the global event. It takes over just those
        // handlers whose target is an AbilityTrigger, so it must be filled after the abilities
        // have been handed out.
        var step = new EventList<Entity, Tile, Tile>();
        foreach (var one in GlobalEventsManager.Instance.onEntityReachedTile.Handlers.Where(one => one.Target is AbilityTrigger))
            step.Add(one);
        // The tile the last unit stands on and its neighbour in x. Raising the event moves nobody,
        // so all runs tell of the same step.
        var (from, to) = (units[^1].CurrentTile!, Grid.Instance.GetGridObject<Tile>(units[^1].Transform.Position + Vector3.UnitX)!);
        return new($"abilities: a step heard by {step.Handlers.Length} area triggers and eaten piles",
            TimeSpan.FromMicroseconds(150), () => step.Raise(units[^1], from, to)) { Runs = 201, MayAllocate = false };
    }

    /// <summary>The pick's own part of a frame.</summary>
    static Figure Picking()
    {
        Loop.Start(seed: 1);
        UserFolder.Use(Directory.CreateTempSubdirectory("picking").FullName);
        LoadLevel.Open("Level_Outpost");
        // The manager may not exist yet while the level loads; the pattern fails on null as well
        // as on a turn that isn't the player's.
        while (TurnManager.Instance.OrNone() is not { waitsForPlayer: true })
            Loop.Frame(frameTime);
        var grunt = LifeformManager.Instance.AlienEntities.Find(alien => alien.HasLabel("Grunt"))!;
        FindInteractableObjects.Instance.Select(grunt.Object);
        FindInteractableObjects.Instance.HoverEnter(LifeformManager.Instance.Matriarch!.CurrentTile!.Object);
        // Begin gives an outer routine. Its first step runs up to the yield that hands out the
        // pick as a nested routine, and that one is then advanced by hand, without the loop.
        var use = grunt.abilities!.GetFirstAbilityInstance("Lure")!.Begin();
        use.MoveNext();
        var aiming = (IEnumerator)use.Current;
        return new("abilities: a frame of picking, the pointer at rest", TimeSpan.FromMicroseconds(50), () =>
        {
            // A finished routine returns false at once, and the runs would time nothing.
            if (!aiming.MoveNext())
                throw new InvalidOperationException("The pick has ended.");
        }) { Runs = 1001, MayAllocate = false };
    }

    /// <summary>One hall, with a stretch of wall on every fourth tile each way.</summary>
    static SceneObject StartLevel()
    {
        Loop.Start(seed: 1);
        Layers.Read();
        var managers = new SceneObject("Managers");
        managers.Add<GlobalEventsManager>();
        managers.Add<Reactions>();
        var grid = Templates.Get("grid/Grid")!.Copy();
        var room = Templates.Get("grid/Room")!.Copy(grid);
        for (var x = 0; x < size; x++)
            for (var y = 0; y < size; y++)
            {
                // Makes 4,096 tiles. The walls, 256 of them, are shifted by half a tile in z, so
                // they stand between two tiles and not on one.
                Templates.Get("grid/TileMarker")!.Copy(new Vector3(x, 0, y), Quaternion.Identity, room);
                if (x % 4 == 0 && y % 4 == 0)
                    Templates.Get("grid/Wall")!.Copy(new Vector3(x, 0, y + 0.5f), Quaternion.Identity, room);
            }
        // Sent when all tiles and walls are in place, and before any unit is; units enter the grid
        // through UpdateGridObjects.
        grid.Send("OnTileInitialise");
        return grid;
    }

    /// <summary>Without the abilities of its kind.</summary>
    static Entity Place(string type, SceneObject grid, int x, int y)
    {
        var unit = Templates.Get($"units/{type}")!.Copy(new Vector3(x, 0, y), Quaternion.Identity, grid).Get<Entity>()!;
        // Set before any frame runs, so that the unit holds just the abilities which the figures
        // give it.
        unit.abilities!.isLoaded = true;
        unit.UpdateGridObjects();
        return unit;
    }

    static Ability Template(AbilityType type)
    {
        // A caller that needs a trigger adds it to the returned ability's object before giving the
        // ability to units.
        var ability = new SceneObject($"{type}", new Transform()).Add<Ability>();
        (ability.abilityType, ability.allowMultiple) = (type, true);
        for (var i = 0; i < 3; i++)
            ability.Object.Add<Game.Abilities.Effects.HealEffect>();
        return ability;
    }
}
