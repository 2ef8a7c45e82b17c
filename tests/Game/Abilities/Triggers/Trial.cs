using Game.Abilities;
using static TargetConfig;
using Target = Game.Abilities.Target;

/// <summary>An arena whose units can be given abilities that the test puts together.</summary>
sealed class Trial : IDisposable
{
    readonly List<string> fired = [];

    public Trial(string drawing = Arena.Room, string marks = "{}")
    {
        // Set up already: there is no player whose mutagen it could ask for.
        Arena = new(drawing, marks) { Equip = unit => unit.Add<EntityAbilities>().isLoaded = true };
        new SceneObject("Effects").Add<EffectInstanceManager>();
        Arena.Turn(TurnManager.TurnType.Alien);
        InitialisationManager.initialising = false;
    }

    public Arena Arena { get; }

    /// <summary>The uses since the last question, each as the targets that its trigger handed over: "[Attacker=Grunt]".</summary>
    public string Fired
    {
        get
        {
            var told = string.Concat(fired);
            fired.Clear();
            return told;
        }
    }

    public Entity Alien(int x, int y, string name = "Grunt") => Place(x, y, Faction.Alien, name);
    public Entity Human(int x, int y, string name = "Guard") => Place(x, y, Faction.Human, name);

    Entity Place(int x, int y, Faction faction, string name)
    {
        var unit = Arena.Place(x, y, faction, points: 99);
        unit.Name = name;
        return unit;
    }

    public static Ability Template(AbilityType type = AbilityType.Passive, string name = "Ability")
    {
        var ability = new SceneObject(name, new Transform()).Add<Ability>();
        ability.abilityType = type;
        return ability;
    }

    public static void Shape(AoEConfig area, EffectTargetTypes who, float radius = 0, TargetType origin = TargetType.User) =>
        (area.targetConfig.targetTypes, area.radius, area.origin) = (who, radius, origin);

    /// <summary>Gives the unit an ability that only notes how it was set off, and lets its trigger begin to listen.</summary>
    public T Watch<T>(Entity user, Action<T>? setUp = null) where T : AbilityTrigger, new()
    {
        var template = Template(AbilityType.Triggered);
        template.onlyIfAlive = false;
        var trigger = template.Object.Add<T>();
        setUp?.Invoke(trigger);
        foreach (var part in (TargetType[])[TargetType.Attacker, TargetType.Defender, TargetType.TriggerTarget, TargetType.User])
        {
            var note = template.Object.Add<Note>();
            (note.usePreviousAoE, note.aoeConfig.origin) = (false, part);
        }
        var instance = user.abilities!.CreateAbility(template)!;
        var handed = new List<string>();
        foreach (var note in instance.GetAll<Note>())
            note.take = target =>
            {
                if (target.targetType != TargetType.User)
                {
                    handed.Add($"{target.targetType}={NameOf(target.targetGO!)}");
                    return;
                }
                fired.Add($"[{string.Join(' ', handed)}]");
                handed.Clear();
            };
        Arena.Frames(1);
        return instance.Get<T>()!;
    }

    /// <summary>Gives the unit an ability of one effect, and uses it on the target, or else on the unit.</summary>
    public T Start<T>(Entity user, Action<T>? setUp = null, Component? target = null) where T : AbilityEffect, new()
    {
        var template = Template(AbilityType.Activated);
        var effect = template.Object.Add<T>();
        Shape(effect.aoeConfig, EffectTargetTypes.User);
        setUp?.Invoke(effect);
        effect.aoeConfig.origin = TargetType.PickTarget;
        var instance = user.abilities!.CreateAbility(template)!;
        instance.OnActivate([new(user.Object, TargetType.User), new((target.OrNone() ?? user).Object, TargetType.PickTarget)]);
        return instance.Get<T>()!;
    }

    /// <summary>The same, to its end.</summary>
    public T Use<T>(Entity user, Action<T>? setUp = null, Component? target = null) where T : AbilityEffect, new()
    {
        var effect = Start(user, setUp, target);
        Arena.Until(() => !effect.InUse, seconds: 20);
        return effect;
    }

    public void Walk(Entity unit, int x, int y) => Arena.Do(unit, Arena.Actions.move, Arena[x, y].Object);

    /// <summary>A tile is called by its cell, "2,1".</summary>
    public static string NameOf(SceneObject thing) => thing.Get<Tile>().Alive() ? CellOf(thing.Transform) : thing.Name;
    public static string CellOf(Component thing) => $"{thing.Transform.Position.X:0},{thing.Transform.Position.Z:0}";

    public void Dispose() => Arena.Dispose();

    sealed class Note : AbilityEffect
    {
        public Action<Target>? take;

        public override IEnumerator OnActivate(Target target)
        {
            take?.Invoke(target);
            yield break;
        }
    }
}
