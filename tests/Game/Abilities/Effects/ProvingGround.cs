using Game.Abilities;
using Tarnwick;
using static TargetConfig;

/// <summary>A whole battle with the game's own content, in a hall of 11 by 5 that is empty until a test fills it.</summary>
sealed class ProvingGround : IDisposable
{
    const string Level = """
        children:
          - Grid:
              extends: grid/Grid
              plan:
                drawing: |
                  +---+---+---+---+---+---+---+---+---+---+---+---+---+
                  | a   a   a   a   a   a   a   a   a   a   a X b | c |
                  +   +   +   +   +   +   +   +   +   +   +   +   +---+
                  | a   a   a   a   a   a   a   a   a   a   a | b   b |
                  +   +   +   +   +   +   +   +   +   +   +   +   +   +
                  | a   a   a   a   a   a   a   a   a   a   a X b   b |
                  +   +   +   +   +   +   +   +   +   +   +   +   +   +
                  | a   a   a   a   a   a   a   a   a   a   a | b   b |
                  +   +   +   +   +   +   +   +   +   +   +   +   +   +
                  | .L  a   a   a   a   a   a   a   a   a   a | b   b |
                  +---+---+---+---+---+---+---+---+---+---+---+---+---+
                rooms: { a: { floor: Stone }, b: {}, c: {} }
                marks: { X: { extends: props/LockedDoor }, L: { extends: props/Locker, turn: 90 } }
          - Matriarch: { extends: units/Matriarch, at: [12, 0, 4] }
          - Audio: { extends: audio/Mission }
        """;

    readonly TestContent content;

    /// <param name="more">Content that only this test has, or has otherwise.</param>
    public ProvingGround(params (string Address, string Text)[] more)
    {
        content = TestContent.Over([("scenes/Level_Proving", Level), .. more]);
        Run = new("Level_Proving");
        Settle();
        Biomass = 0;
    }

    public TestRun Run { get; private set; }

    public static int Biomass
    {
        get => BiomassManager.Instance.globalBiomass.Value;
        set => BiomassManager.Instance.globalBiomass.Value = value;
    }

    public static List<EffectInstance> Lasting<T>() where T : EffectInstance =>
        EffectInstanceManager.Instance.effectInstances.FindAll(instance => instance is T);

    public static List<Entity> All(string label) =>
        LifeformManager.Instance.AllEntities.Living().FindAll(unit => unit.HasLabel(label) && !unit.isExiled);

    public static Ability Template(string address) => Templates.Get(address)!.Get<Ability>()!;

    /// <summary>A unit as the game has it, but that it never dodges or hits critically.</summary>
    public Entity Place(string type, int x, int y, float facing = 0, Action<Entity>? prepare = null)
    {
        var unit = InstantiateWrapper.Instantiate(Templates.Get($"units/{type}")!.Get<Entity>()!, new(x, 0, y),
            Maths.FromAngles(new(0, facing, 0)));
        unit.Object.SetParent(Grid.Instance.Object);
        unit.dodge = 0;
        unit.attacks.ForEach(attack => attack.Crit = 0);
        prepare?.Invoke(unit);
        Run.Frames(3);
        EntityVision.UpdateAllVision(_ => true);
        FogOfWarManager.Instance!.Recalculate();
        Settle();
        return unit;
    }

    /// <summary>Without abilities, and so without senses or a mind; it has 10 health and no armour.</summary>
    public Entity Dummy(string type, int x, int y, float facing = 0) => Place(type, x, y, facing, unit =>
    {
        unit.abilities!.startingAbilities.Clear();
        unit.SetHealth(10);
        unit.SetArmour(0);
    });

    /// <summary>The template of an ability with one effect, on whoever stands where it is aimed.</summary>
    public static Ability With<T>(Action<T>? set = null, AbilityType type = AbilityType.Activated) where T : AbilityEffect, new()
    {
        var ability = new SceneObject(typeof(T).Name, new Transform()).Add<Ability>();
        ability.abilityType = type;
        var effect = ability.Object.Add<T>();
        effect.aoeConfig.origin = type == AbilityType.Activated ? TargetType.PickTarget : TargetType.User;
        effect.aoeConfig.targetConfig.targetTypes = EffectTargetTypes.Friend | EffectTargetTypes.Enemy;
        set?.Invoke(effect);
        return ability;
    }

    /// <summary>Gives a unit an ability with one effect and uses it; answers that effect.</summary>
    public static T Cast<T>(Entity user, Component target, Action<T>? set = null) where T : AbilityEffect, new()
    {
        var ability = user.abilities!.CreateAbility(With(set))!;
        Aim(ability, target);
        return ability.Get<T>()!;
    }

    public static void Aim(Ability ability, Component target) =>
        ability.OnActivate([new(target.Object, TargetType.PickTarget), new(ability.User!.Object, TargetType.User)]);

    /// <summary>Uses one of the unit's own abilities to its end, on a target that the player could pick.</summary>
    public void Use(Entity user, string name, Component? target = null)
    {
        var ability = user.abilities!.GetFirstAbilityInstance(name + "(Clone)")!;
        Assert.True(ability.IsUsable, $"{name} can't be used.");
        if (target.Alive())
            Assert.Contains(target.Object, Pickable(user, name));
        Aim(ability, target.OrNone() ?? user);
        Settle();
    }

    public static List<SceneObject> Pickable(Entity user, string name) => user.abilities!
        .GetFirstAbilityInstance(name + "(Clone)")!.activatedAbilityConfig.pickConfig.Targets(user, user.Transform);

    public void Do(Entity unit, SceneObject? action, Component target)
    {
        var deed = unit.Run(unit.actions!.DoAction(action, target.Object, overrideGA: false));
        Run.Until(() => deed.IsDone, seconds: 20);
        Settle();
    }

    public void Walk(Entity unit, int x, int y) => Do(unit, DefaultActions.Instance.move, At(x, y));

    public void Strike(Entity attacker, Entity victim)
    {
        attacker.ap.data.Value = attacker.ap.max.Value;
        attacker.attackActions.data.Value = 1;
        Do(attacker, DefaultActions.Instance.attack, victim);
    }

    /// <summary>The humans' turn, and the start of the swarm's next.</summary>
    public void Round()
    {
        Settle();
        var passed = TurnManager.Instance.turnsPassed;
        TurnManager.Instance.OnButtonPress();
        Run.Until(() => TurnManager.Instance.turnsPassed > passed, seconds: 120);
        Settle();
    }

    public void Settle() => Run.Until(() => TurnManager.Instance.waitsForPlayer && TurnManager.IsPlayersTurn
        && !TurnManager.IsSomeoneDoingSomething, seconds: 120);

    public void Reload() => Run = Run.Reloaded();

    public void Dispose()
    {
        using (content)
            Run.Dispose();
    }
}
