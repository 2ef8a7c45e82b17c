using Game;
using Game.Abilities;
using Game.Abilities.Effects;
using Tarnwick;
using static Game.Abilities.Effects.TransformEffect;
using static ProvingGround;

public sealed class SpawningEffectTests : IDisposable
{
    readonly ProvingGround ground = new();
    readonly Entity grunt;
    Entity? heir;

    public SpawningEffectTests()
    {
        grunt = ground.Dummy("Grunt", 2, 2);
        GlobalEventsManager.Instance.onEntityTransformed.Add((_, made) => heir = made);
    }

    public void Dispose() => ground.Dispose();

    static Entity Type(string name) => Templates.Get($"units/{name}")!.Get<Entity>()!;

    static TransformEffect Evolve(Entity user, Entity old, Action<TransformEffect>? set = null) =>
        Cast<TransformEffect>(user, old, effect =>
        {
            effect.transformConfig = [new() { toEntity = Type("Goliath") }];
            set?.Invoke(effect);
        });

    static void Boost(string stat, int value, int turns) =>
        GlobalEventsManager.Instance.onBoosterApply.Raise(Template($"abilities/boosters/Booster{stat}"),
            new() { stat = Enum.Parse<StatModEffect.Stat>(stat), value = value, turnDuration = turns });

    [Theory]
    [InlineData("Grunt", "GruntEmber", "Goliath")]
    [InlineData("Grunt", "Grunt", "Striker")]
    [InlineData("LowGuard", "LowGuard", "Husk")]
    public void The_row_that_says_most_about_a_unit_counts(string type, string skin, string becomes)
    {
        var old = ground.Dummy(type, 5, 2);
        old.animationConfig!.Skin = skin;

        Evolve(grunt, old, effect => effect.transformConfig =
        [
            new() { toEntity = Type("Husk") },
            new() { fromEntity = Type("Grunt"), fromSkin = "Any" },
            new() { fromEntity = Type("Grunt"), fromSkin = "Any", toEntity = Type("Striker") },
            new() { fromEntity = Type("Grunt"), fromSkin = "GruntEmber", toEntity = Type("Goliath"), toSkin = "GoliathMoss" },
        ]);
        ground.Run.Frames(2);

        Assert.Equal((becomes, At(5, 2), true), (heir!.Name, heir.CurrentTile, old.isExiled));
        Assert.Equal(becomes == "Goliath" ? "GoliathMoss" : becomes, heir.animationConfig!.Skin);
    }

    [Fact]
    public void Without_a_row_nothing_happens_and_nothing_is_told()
    {
        GlobalEventsManager.Instance.onPostEntityTransformed.Add((old, _) => heir = old);

        Evolve(grunt, grunt, effect => (effect.transformConfig[0].fromEntity, effect.diablePrevEntity) = (Type("Boss"), true));
        ground.Run.Seconds(1);

        Assert.True(!heir.Alive() && grunt.IsAlive && grunt.Object.Active);
    }

    [Theory]
    [InlineData(ValueSet.Old, 3)]
    [InlineData(ValueSet.Max, 20)]
    [InlineData(ValueSet.AddMaxDifference, 13)]
    public void The_players_levels_dont_overwrite_what_it_inherits(ValueSet set, int health)
    {
        PlayerState.Instance.playerUnitLevels.unitLevels["Goliath"] = 1;
        (grunt.health.data.Value, grunt.ap.data.Value) = (3, 2);

        Evolve(grunt, grunt, effect => (effect.setHealth, effect.setAttackActions) = (set, ValueSet.Zero));
        ground.Run.Frames(3);

        Assert.Equal((health, 2, 0), (heir!.health.data.Value, heir.ap.data.Value, heir.attackActions.data.Value));
    }

    [Theory]
    [InlineData(12, 0, 8, 4, 4)]
    [InlineData(12, 0, 4, 1, 1)]
    [InlineData(10, 4, 14, 12, 8)]
    [InlineData(10, 4, 5, 3, 1)]
    public void Wounds_go_along_into_a_weaker_kind_and_kill_nobody(int most, int boost, int health, int left, int afterIt)
    {
        grunt.SetHealth(most);
        if (boost > 0)
            Boost("Health", boost, turns: 1);
        ground.Run.Seconds(0.5f);
        grunt.health.data.Value = health;

        Evolve(grunt, grunt, effect => (effect.transformConfig[0].toEntity, effect.setHealth, effect.transferBoosters) =
            (Type("Disruptor"), ValueSet.AddMaxDifference, true));
        Assert.Equal((left, 8 + boost), (heir!.health.data.Value, heir.health.max.Value));
        ground.Round();

        Assert.Equal((afterIt, 8), (heir.health.data.Value, heir.health.max.Value));
    }

    [Fact]
    public void Buffs_and_boosters_act_once_on_the_heir_and_end_when_they_would_have()
    {
        PlayerState.Instance.playerUnitLevels.unitLevels["Goliath"] = 1;
        var buff = With<StatModEffect>(
            mod => (mod.stat, mod.value, mod.duration) = (StatModEffect.Stat.Dodge, 30, 3), AbilityType.Passive);
        buff.isBuff = true;
        buff.AbilityEffects[0].aoeConfig.targetConfig.targetTypes = TargetConfig.EffectTargetTypes.User;
        grunt.abilities!.AddAbility(buff);
        Boost("AP", 2, turns: 2);
        Boost("Armour", 3, turns: 1);
        ground.Run.Seconds(0.5f);
        ground.Round();

        Evolve(grunt, grunt, effect => (effect.transferBoosters, effect.setArmour) = (true, ValueSet.New));
        Assert.Equal((30, 7, 1, 0), (heir!.dodge, heir.ap.max.Value, heir.armour.data.Value, grunt.dodge));
        Assert.True(heir.abilities!.HasAbilityInstance("BoosterArmour"));
        ground.Round();
        Assert.Equal((30, 5), (heir.dodge, heir.ap.max.Value));
        ground.Round();

        Assert.Equal((0, 5), (heir.dodge, heir.ap.max.Value));
    }

    [Fact]
    public void After_a_load_the_young_still_get_the_whole_booster()
    {
        Boost("Health", 4, turns: 2);
        Boost("Biomass", 3, turns: 2);
        ground.Run.Seconds(0.5f);
        ground.Reload();

        Cast<SpawnEntityAbilityEffect>(All("Grunt").Single(), At(4, 2),
            spawn => (spawn.entityToSpawn, spawn.spawnLimit, spawn.transferBoosters) = (Type("Striker"), 1, true));
        ground.Run.Frames(3);

        var young = All("Striker").Single();
        Assert.Equal((Type("Striker").LevelStats!.HP + 4, 3), (young.health.data.Value, young.biomassConsumeMultiplier));
    }

    [Theory]
    [InlineData(false, ReplaceUnitType.Exile)]
    [InlineData(true, ReplaceUnitType.Exile)]
    [InlineData(true, ReplaceUnitType.Kill)]
    public void At_its_limit_it_refuses_or_the_oldest_makes_room(bool replaces, ReplaceUnitType how)
    {
        var next = ground.Dummy("LowGuard", 8, 2);
        var effect = Evolve(grunt, ground.Dummy("LowGuard", 5, 2),
            each => (each.transformLimit, each.replaceOldEntities, each.replaceUnitType) = (1, replaces, how));
        var first = heir!;
        ground.Settle();

        Aim(effect.Ability!, next);

        Assert.Equal((replaces, !replaces), (next.isExiled, first.IsAlive));
        Assert.Equal(how == ReplaceUnitType.Kill, first.health.data.Value == 0);
    }

    [Fact]
    public void A_summoners_place_is_freed_by_a_death_but_not_by_an_evolution()
    {
        Boost("Health", 4, turns: 2);
        ground.Run.Seconds(0.5f);
        var effect = Cast<SpawnEntityAbilityEffect>(grunt, At(4, 2),
            spawn => (spawn.entityToSpawn, spawn.spawnLimit, spawn.transferBoosters) = (Type("Striker"), 1, true));
        ground.Run.Frames(3);
        var young = All("Striker").Single();
        Assert.Equal((grunt, Type("Striker").LevelStats!.HP + 4), (young.spawner, young.health.data.Value));

        Evolve(young, young);
        ground.Run.Frames(3);
        Assert.False(effect.Ability!.IsUsable);
        heir!.health.data.Value = 0;

        Assert.True(effect.Ability.IsUsable);
    }

    static SpawnEffect Spores(Entity user, Action<SpawnEffect>? set = null) => Cast<SpawnEffect>(user, At(5, 2), spawn =>
    {
        (spawn.spawnTemplate, spawn.effectTargetsLimit, spawn.spawnLimit) = (Type("Spore").Object, 2, 2);
        (spawn.aoeConfig.targetConfig.targetTypes, spawn.aoeConfig.radius) = (TargetConfig.EffectTargetTypes.Tile, 1);
        set?.Invoke(spawn);
    });

    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 2)]
    public void Spawns_go_when_their_turns_are_over(int duration, int afterOne)
    {
        Spores(grunt, spawn => spawn.duration = duration);
        Assert.Equal(2, All("ControllerTrap").Count);
        ground.Round();
        Assert.Equal(afterOne, All("ControllerTrap").Count);
        ground.Round();
        Assert.Empty(All("ControllerTrap"));
    }

    [Fact]
    public void Spawns_that_are_gone_free_their_places_all_at_once()
    {
        var effect = Spores(grunt, spawn => spawn.replaceOldSpawns = false);
        Assert.False(effect.Ability!.IsUsable);

        All("ControllerTrap").ForEach(spore => spore.Exile());

        Assert.True(effect.Ability.IsUsable);
        Assert.Empty(effect.effectInstances);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 2)]
    public void The_oldest_spawn_makes_room_and_a_cancel_takes_the_rest_only_when_told(bool clears, int left)
    {
        var effect = Spores(grunt, spawn => spawn.clearInstancesOnCancel = clears);
        var spores = All("ControllerTrap");
        effect.effectTargetsLimit = 1;

        Aim(effect.Ability!, At(8, 2));
        Assert.Equal([true, false], spores.Select(spore => spore.isExiled));
        effect.Ability!.Cancel();

        Assert.Equal(left, All("ControllerTrap").Count);
    }

    [Fact]
    public void A_parent_adopts_whoever_is_transformed_and_takes_it_along_in_the_end()
    {
        grunt.abilities!.AddAbility(With<SpawnEffect>(spawn => spawn.isEntityParent = true));
        Evolve(grunt, ground.Dummy("LowGuard", 5, 2));

        ground.Round();

        Assert.True(heir!.isExiled);
    }

    [Fact]
    public void A_visual_hangs_at_its_point_until_it_is_removed_by_its_name()
    {
        var dazzle = Templates.Get("effects/abilities/Dazzle");
        Cast<SpawnEffect>(grunt, grunt, spawn => (spawn.spawnTemplate, spawn.effectTargetsLimit, spawn.parentToOrigin,
            spawn.targetAttach) = (dazzle, 1, true, AttachPointPosition.Head));
        Cast<RemoveSpawnEffect>(grunt, grunt, remove => remove.effectToRemove = Templates.Get("effects/abilities/Shell"));
        Assert.Equal("Head", grunt.Below<EffectSettings>()!.Object.Parent!.Name);

        Cast<RemoveSpawnEffect>(grunt, grunt, remove => remove.effectToRemove = dazzle);

        Assert.Null(grunt.Below<EffectSettings>());
    }

    [Theory]
    [InlineData(7)]
    [InlineData(2)]
    public void A_grenade_comes_down_on_its_target_and_is_gone(int x)
    {
        var tile = At(x, 2);
        var thrower = Templates.Get("effects/abilities/Grenade")!.Copy().Get<ThrowGrenade>()!;
        thrower.SetEffectPositions(grunt.Transform, tile.Transform);
        var grenade = GameObjectExtensions.GetAllGameObjectsOfType<Body>(includeInactive: false).Single();
        var last = grenade.Transform.Position;

        ground.Run.Until(() => !grenade.Alive() || (last = grenade.Transform.Position).Y > 9, seconds: 1);

        Assert.InRange(Vector3.Distance(last, tile.Transform.Position), 0, 0.35f);
    }
}
