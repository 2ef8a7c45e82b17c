/*
 * Times an evolution, a buff given and taken, a step among zones, and the end of many effects at a
 * turn start. All figures share one loaded level, and all but the first share a swarm of thirty.
 * They are made one by one as the enumeration asks, so each must be measured before the next
 * changes the level. Zones clears the listeners of the step event for good, which also holds for
 * the turn start after it.
 */
using Game.Abilities;
using Game.Abilities.Effects;
using Tarnwick;
using static TargetConfig;

/// <summary>What lasts, what is handed out and what evolves, in the outpost with thirty more Grunts.</summary>
static class EffectFigures
{
    const float frameTime = 1 / 60f;

    public static IEnumerable<Figure> Figures
    {
        get
        {
            Loop.Start(seed: 1);
            UserFolder.Use(Directory.CreateTempSubdirectory("effects").FullName);
            LoadLevel.Open("Level_Outpost");
            while (!TurnManager.Instance.waitsForPlayer)
                Loop.Frame(frameTime);
            var queen = LifeformManager.Instance.Matriarch!;
            // Hatching wraps around this list, so units share tiles if the room has fewer than
            // thirty. Its first tile serves the evolution and its last the step.
            var free =
                Grid.Instance.GetAllGridObjectsWithComponent<Tile>().FindAll(tile => tile.CurrentRoom == queen.CurrentRoom);
            yield return Evolution(free[0]);

            var swarm = Enumerable.Range(0, 30).Select(i => Hatch(free[i % free.Count])).ToList();
            Loop.Frame(frameTime);
            var buff = Passive<StatModEffect>(mod => (mod.stat, mod.value, mod.duration) = (StatModEffect.Stat.Dodge, 5, 1));
            yield return new("effects: one buff given to 30 units and taken away", TimeSpan.FromMilliseconds(2), () =>
            {
                // Each run takes away what it gave, so the next one finds the units without the
                // buff.
                swarm.ForEach(grunt => grunt.abilities!.AddAbility(buff));
                swarm.ForEach(grunt => grunt.abilities!.RemoveAbility(buff));
            }, Prepare: () => Loop.Frame(frameTime));

            yield return Zones(swarm, buff, free[^1]);
            yield return TurnStart(swarm);
        }
    }

    static Figure Evolution(Tile place)
    {
        // The Grunt becomes another Grunt, so that each run can evolve the heir of the last.
        var evolve = Passive<TransformEffect>(effect => effect.transformConfig = [new() { toEntity = Type("Grunt") }]);
        var kit =
            Enumerable.Range(0, 12).Select(_ => Passive<StatModEffect>(mod => mod.stat = StatModEffect.Stat.Dodge)).ToList();
        var grunt = Hatch(place);
        Loop.Frame(frameTime);
        // Tops the unit up to twelve: one with four instances of its own skips four of the kit and
        // gets the other eight. With twelve or more it gets none.
        foreach (var ability in kit.Skip(grunt.abilities!.Instances.Count))
            grunt.abilities.AddAbility(ability);
        // The old unit is replaced by its heir, so the variable must follow, or the next run would
        // act on a unit that is gone.
        GlobalEventsManager.Instance.onEntityTransformed.Add((_, heir) => grunt = heir);
        return new("effects: a Grunt evolves, twelve abilities on each side", TimeSpan.FromMilliseconds(4), () =>
        {
            grunt.abilities!.AddAbility(evolve);
            FindInteractableObjects.Instance.Select(grunt.Object);
            // Part of the time: the goal covers the whole frame, not just the change.
            Loop.Frame(frameTime);
        }, Prepare: () =>
        {
            for (var i = 0; i < 3; i++)
                Loop.Frame(frameTime);
        });
    }

    static Figure Zones(List<Entity> swarm, Ability gift, Tile step)
    {
        var zone = Passive<AbilityZoneEffect>(effect =>
            (effect.abilitiesGained, effect.moveWithTarget, effect.duration, effect.aoeConfig.radius) = ([gift], true, -1, 2));
        // Only the zones hear this step.
        GlobalEventsManager.Instance.onEntityReachedTile.Clear();
        // Must follow the clearing above, which would otherwise remove the zones' own handlers
        // too.
        foreach (var grunt in swarm.Take(10))
            grunt.abilities!.AddAbility(zone);
        // The step starts and ends on the same tile, and the walker is the last of the swarm, not
        // one of the ten with a zone.
        return new("effects: a step with 10 zones that move with their targets", TimeSpan.FromMicroseconds(60),
            () => GlobalEventsManager.Instance.onEntityReachedTile.Raise(swarm[^1], step, step));
    }

    static Figure TurnStart(List<Entity> swarm)
    {
        var change = Passive<StatModEffect>(mod => (mod.stat, mod.value, mod.duration) = (StatModEffect.Stat.Dodge, 1, 1));
        var heal = Passive<HealEffect>(effect => (effect.amount, effect.duration, effect.aoeConfig.radius) = (1, 1, 2));
        // Replaces the User that Passive has set, so each heal looks for friends within its radius
        // of 2.
        heal.Get<HealEffect>()!.aoeConfig.targetConfig.targetTypes = EffectTargetTypes.Friend;
        // Ten sources for each unit. Of the 100 heals, the first ten units get four and the others
        // three; the changes make up the rest. The list keeps the instances, as the set-up
        // activates the same ones again and again.
        var sources =
            Enumerable.Range(0, 300).Select(i => swarm[i % 30].abilities!.CreateAbility(i < 100 ? heal : change)!).ToList();
        return new("effects: a turn start ends 300 instances, 100 with an area", TimeSpan.FromMilliseconds(1.5),
            () => EffectInstanceManager.Instance.Run(EffectInstanceManager.Instance.OnTurnStart(TurnManager.TurnType.Human)),
            Prepare: () =>
            {
                // Leaves room below the maximum, so that a heal has something to restore.
                swarm.ForEach(grunt => grunt.health.data.Value = grunt.health.max.Value - 3);
                foreach (var source in sources)
                {
                    // Clearing first keeps instances from piling up, so each run starts with one
                    // round of activations.
                    source.ClearAllEffectInstances();
                    source.OnActivate([new(source.User!.Object, TargetType.User)]);
                }
            });
    }

    /// <summary>
    /// Gives the template's own entity, not a copy; Hatch copies it before placing it.
    /// </summary>
    static Entity Type(string name) => Templates.Get($"units/{name}")!.Get<Entity>()!;

    static Entity Hatch(Tile place) =>
        Type("Grunt").Object.Copy(place.Transform.Position, Quaternion.Identity, Grid.Instance.Object).Get<Entity>()!;

    /// <summary>
    /// Builds an ability with a single effect. The target is set to User before the caller's action
    /// runs, so the action can override it. A TransformEffect alone may not be held more than once.
    /// </summary>
    static Ability Passive<T>(Action<T> set) where T : AbilityEffect, new()
    {
        var ability = new SceneObject(typeof(T).Name, new Transform()).Add<Ability>();
        (ability.abilityType, ability.allowMultiple) = (AbilityType.Passive, typeof(T) != typeof(TransformEffect));
        var effect = ability.Object.Add<T>();
        effect.aoeConfig.targetConfig.targetTypes = EffectTargetTypes.User;
        set(effect);
        return ability;
    }
}
