using Game;
using Game.Abilities;
using Game.Abilities.Effects;
using Tarnwick;
using static Game.Abilities.Effects.StatModEffect;

public sealed class AddOnTests
{
    /// <summary>How often the unit tried to say something: each try draws one lot.</summary>
    static int Tries(Action happen)
    {
        Whim.Seed(1);
        happen();
        var (next, lots) = (Whim.Below(int.MaxValue), 0);
        for (Whim.Seed(1); Whim.Below(int.MaxValue) != next;)
            lots++;
        return lots;
    }

    [Fact]
    public void A_unit_calls_out_once_the_camera_has_met_it_and_then_once_for_each_occasion()
    {
        using var arena = new Arena { Equip = unit => unit.Add<EntitySpeech>() };
        InitialisationManager.initialising = false;
        var guard = arena.Place(0, 0, Faction.Human);
        arena.Frames(1);
        Assert.Equal(0, Tries(guard.events.onUnitDodge.Raise));

        Assert.Equal([1, 1], new[] { Tries(guard.events.onCameraPan.Raise), Tries(guard.events.onCameraPan.Raise) });
        Assert.Equal([1, 1, 0],
            new[] { Tries(guard.events.onUnitDodge.Raise), Tries(guard.unit!.BecomeAlert), Tries(guard.unit.BecomeCalm) });

        Assert.Equal([1, 0], new[] { Tries(() => Walk(0, 1)), Tries(() => Walk(1, 2)) });
        guard.OnTurnStart();
        Assert.Equal(1, Tries(() => Walk(2, 3)));

        guard.animationConfig!.IsInvisible = true;
        Assert.Equal(0, Tries(guard.events.onUnitDodge.Raise));

        void Walk(int from, int to) => arena.Do(guard, arena.Actions.move, arena.Path((from, 0), (to, 0)));
    }

    [Theory]
    [InlineData(false, 0.5f, 1)]
    [InlineData(true, 0.5f, 4)]
    public void Overridden_damage_starts_from_the_same_number_in_every_attack(bool bySpawner, float factor, int damage)
    {
        using var arena = new Arena { Equip = unit => unit.Add<DamageOverride>() };
        var (mother, brood, guard) =
            (arena.Place(0, 0, Faction.Alien), arena.Place(1, 0, Faction.Alien), arena.Place(2, 0, Faction.Human));
        (mother.MainAttack!.Damage, brood.spawner) = (9, mother);
        var rule = brood.Get<DamageOverride>()!;
        (rule.useSpawnerDamage, rule.damageModifier) = (bySpawner, factor);
        brood.SetAttackActions(2);

        arena.Do(brood, arena.Actions.attack, guard.Object);
        arena.Do(brood, arena.Actions.attack, guard.Object);

        Assert.Equal(10 - 2 * damage, guard.health.data.Value);
    }

    [Theory]
    [InlineData(Stat.Health, Stat.Health, AppMode.CurrentAndMax, 3, 2)]
    [InlineData(Stat.Biomass, Stat.Biomass, AppMode.Replace, 3, 2)]
    [InlineData(Stat.Dodge, Stat.AP, AppMode.FixedAmount, 0, 0)]
    public void A_booster_shapes_its_ability_and_units_use_it_one_a_frame(
        Stat boosted, Stat stat, AppMode mode, float value, int turns)
    {
        using var run = new TestRun();
        Entity[] swarm = [UnitFigureTests.Make("units/Grunt"), UnitFigureTests.Make("units/Grunt")];
        UnitFigureTests.Make("units/Grunt").Object.DestroyNow();
        var template = new SceneObject("Boost", new Transform()).Add<Ability>();
        template.Object.Add<StatModEffect>();
        var frames = new List<int>();
        GlobalEventsManager.Instance.onAbilityActivate.Add((_, _, _) => frames.Add(Time.Frame));

        GlobalEventsManager.Instance.onBoosterApply.Raise(template, new() { stat = boosted, value = 3, turnDuration = 2 });
        run.Frames(5);

        Assert.Equal([frames[0], frames[0] + 1], frames);
        Assert.All(swarm.Select(unit => unit.Below<StatModEffect>()!), effect =>
            Assert.Equal((stat, mode, value, turns), (effect.stat, effect.applicationMode, effect.value, effect.duration)));
    }

    [Fact]
    public void Content_hears_what_the_pointer_does_with_a_thing_but_of_no_group_attack()
    {
        using var run = new TestRun();
        new SceneObject("Events").Add<GlobalEventsManager>();
        var (thing, target) = (new SceneObject("Lever"), new SceneObject("Gate"));
        var (selectable, interactable) = (thing.Add<Selectable>(), thing.Add<Interactable>());
        var pointer = new SceneObject("Pointer", new Transform()).Add<FindInteractableObjects>();
        var heard = new List<string>();
        interactable.onHoverEnter.Add(() => heard.Add("comes"));
        interactable.onClick.Add(() => heard.Add("clicks"));
        interactable.onHoverExit.Add(() => heard.Add("leaves"));
        selectable.onSelect.Add(() => heard.Add("selects"));
        selectable.onCommand.Add(tapped => heard.Add(tapped.Name));
        selectable.onDeselect.Add(() => heard.Add("lets go"));

        pointer.HoverEnter(thing);
        pointer.Click(thing);
        pointer.Select(thing);
        pointer.HoverEnter(target);
        pointer.GACommand(thing, target);
        pointer.Command(thing, target);
        pointer.Select(null);

        Assert.Equal(["comes", "clicks", "selects", "leaves", "Gate", "lets go"], heard);
    }

    [Fact]
    public void The_spawn_limit_comes_quietly_from_the_tables_once_they_are_there()
    {
        using var run = new PlayerRun();
        var config = new SceneObject("Matriarch").Add<SpawnConfig>();
        var heard = new List<(int, int)>();
        config.onSpawnLimiChanged.Add((old, now) => heard.Add((old, now)));

        run.SignedIn();
        config.SpawnLimit += 0;

        var limit = Content.Read("tables/GameplayData")["totalPlayerUnits"].Int();
        Assert.Equal([(limit, limit)], heard);
    }
}
