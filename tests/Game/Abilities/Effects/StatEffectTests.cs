using Game;
using Game.Abilities.Effects;
using Tarnwick;
using static Game.Abilities.Effects.StatModEffect;
using static ProvingGround;

public sealed class StatEffectTests : IDisposable
{
    readonly ProvingGround ground = new();
    readonly Entity grunt;

    public StatEffectTests() => grunt = ground.Dummy("Grunt", 2, 2);

    public void Dispose() => ground.Dispose();

    (int, int) Health => (grunt.health.data.Value, grunt.health.max.Value);

    StatModEffect Change(Stat stat, AppMode mode, float value, bool revertable = true) => Cast<StatModEffect>(grunt, grunt,
        mod => (mod.stat, mod.applicationMode, mod.value, mod.revertable, mod.duration) = (stat, mode, value, revertable, 1));

    [Theory]
    [InlineData(AppMode.Percentage, -50, 5, 2, 10)]
    [InlineData(AppMode.FixedAmount, 5, 8, 10, 10)]
    [InlineData(AppMode.AddOld, 0, 3, 13, 13)]
    [InlineData(AppMode.Replace, 7, 3, 7, 10)]
    [InlineData(AppMode.CurrentAndMax, 2, 3, 5, 12)]
    public void Each_mode_changes_health_in_its_way_and_takes_that_back(AppMode mode, int value, int before, int now, int most)
    {
        grunt.health.data.Value = before;

        Change(Stat.Health, mode, value);
        Assert.Equal((now, most), Health);
        ground.Round();

        Assert.Equal((before, 10), Health);
    }

    [Fact]
    public void Every_stat_reaches_its_own_number_and_no_other()
    {
        var queen = LifeformManager.Instance.Matriarch!;
        var attack = queen.MainAttack!;
        queen.SetArmour(2);
        (queen.health.data.Value, queen.ap.data.Value, queen.attackActions.data.Value) = (1, 0, 0);
        Dictionary<Stat, Func<float>> numbers = new()
        {
            [Stat.AP] = () => queen.ap.data.Value,
            [Stat.APMax] = () => queen.ap.max.Value,
            [Stat.ArmourMax] = () => queen.armour.max.Value,
            [Stat.AttackAction] = () => queen.attackActions.data.Value,
            [Stat.AttackActionMax] = () => queen.attackActions.max.Value,
            [Stat.DamageBase] = () => attack.damage,
            [Stat.DamageMultiplier] = () => attack.damageMultiplier,
            [Stat.DamageBonus] = () => attack.damageBonus,
            [Stat.Health] = () => queen.health.data.Value,
            [Stat.HealthMax] = () => queen.health.max.Value,
            [Stat.VisionRange] = () => queen.vision!.range.Value,
            [Stat.SoundAtKill] = () => attack.attackMakeNoSound ? 1 : 0,
            [Stat.ChangeFaction] = () => (int)queen.faction,
            [Stat.ChangeSpawnLimit] = () => queen.spawnConfig!.SpawnLimit,
            [Stat.Biomass] = () => queen.biomassConsumeMultiplier,
            [Stat.Dodge] = () => queen.dodge,
            [Stat.Crit] = () => attack.Crit,
        };
        var before = numbers.ToDictionary(number => number.Key, number => number.Value());

        foreach (var stat in numbers.Keys)
        {
            var effect = Cast<StatModEffect>(queen, queen, mod => (mod.stat, mod.value) = (stat, 1));
            Assert.All(numbers, number => Assert.Equal(before[number.Key] + (number.Key == stat ? 1 : 0), number.Value()));
            effect.ClearEffectInstances();
            Assert.All(numbers, number => Assert.Equal(before[number.Key], number.Value()));
        }
    }

    [Theory]
    [InlineData(Stat.Health, AppMode.CurrentAndMax, 12)]
    [InlineData(Stat.Armour, AppMode.FixedAmount, 2)]
    public void What_is_bought_during_a_booster_outlasts_it(Stat stat, AppMode bought, int left)
    {
        Change(stat, AppMode.CurrentAndMax, 4);
        Change(stat, bought, 2, revertable: false);

        ground.Round();

        Assert.Equal(left, stat == Stat.Armour ? grunt.armour.data.Value : grunt.health.max.Value);
        Assert.Empty(Lasting<StatModInstance>().FindAll(instance => instance.User == grunt));
    }

    [Theory]
    [InlineData(Stat.Health, 3, 1, 3)]
    [InlineData(Stat.Health, 10, 11, 10)]
    [InlineData(Stat.Health, 4, 9, 7)]
    [InlineData(Stat.Armour, 10, 1, 10)]
    [InlineData(Stat.AP, 3, 12, 10)]
    [InlineData(Stat.AP, 10, 0, 0)]
    public void The_end_of_a_booster_closes_wounds_and_takes_back_its_loan_but_no_spent_points(Stat stat, int before, int during,
        int after)
    {
        grunt.SetActionPoints(10);
        var number = stat switch { Stat.Health => grunt.health, Stat.Armour => grunt.armour, _ => grunt.ap };
        grunt.SetArmour(10);
        number.data.Value = before;
        var booster = Change(stat, AppMode.CurrentAndMax, 2);
        number.data.Value = during;

        booster.ClearEffectInstances();

        Assert.Equal((after, 10), (number.data.Value, number.max.Value));
    }

    [Fact]
    public void Room_for_more_health_that_came_during_a_booster_stays_empty()
    {
        grunt.SetHealth(5);
        grunt.health.data.Value = 3;
        var booster = Change(Stat.Health, AppMode.CurrentAndMax, 2);
        Change(Stat.HealthMax, AppMode.FixedAmount, 4, revertable: false);

        booster.ClearEffectInstances();

        Assert.Equal((3, 9), Health);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Of_two_boosters_neither_leaves_anything_behind(bool olderFirst)
    {
        grunt.health.data.Value = 4;
        List<StatModEffect> boosters =
            [Change(Stat.Health, AppMode.CurrentAndMax, 2), Change(Stat.Health, AppMode.CurrentAndMax, 3)];
        if (!olderFirst)
            boosters.Reverse();

        boosters.ForEach(booster => booster.ClearEffectInstances());

        Assert.Equal((4, 10), Health);
    }

    [Theory]
    [InlineData(Stat.HealthMax, AppMode.FixedAmount)]
    [InlineData(Stat.Health, AppMode.CurrentAndMax)]
    public void Who_can_have_no_more_health_dies_of_it_once(Stat stat, AppMode mode)
    {
        var deaths = 0;
        grunt.events.onDeath.Add(() => deaths++);

        Change(stat, mode, -12);
        ground.Settle();

        Assert.Equal((1, false), (deaths, grunt.Alive()));
    }

    [Fact]
    public void The_end_of_a_buff_doesnt_raise_the_dead()
    {
        var buff = Change(Stat.Health, AppMode.CurrentAndMax, 4);
        grunt.health.data.Value = 0;

        buff.ClearEffectInstances();

        Assert.Equal((0, 10), Health);
    }

    [Fact]
    public void An_instance_that_is_cancelled_twice_is_undone_once()
    {
        var instance = Change(Stat.Dodge, AppMode.FixedAmount, 20).effectInstances[0];

        instance.Cancel();
        instance.Cancel();

        Assert.Equal(0, grunt.dodge);
    }

    [Fact]
    public void A_change_to_somebody_else_leaves_the_card_and_the_buttons_to_the_selected()
    {
        var goliath = ground.Place("Goliath", 5, 2);
        FindInteractableObjects.Instance.Select(goliath.Object);

        Change(Stat.Dodge, AppMode.FixedAmount, 20);

        Assert.Same(goliath, HUD.Instance!.unitCard!.currentSelection);
        Assert.True(HUD.Instance.abilityBar!.Object.Active);
    }

    [Fact]
    public void A_group_bonus_is_given_once()
    {
        var effect =
            Cast<StatModEffect>(grunt, grunt, mod => (mod.stat, mod.value, mod.requireGroupAttack) = (Stat.Dodge, 5, true));

        Aim(effect.Ability!, grunt);

        Assert.Equal(5, grunt.dodge);
    }

    [Theory]
    [InlineData(0, 5, 5, 5)]
    [InlineData(2, 1, 5, 9)]
    [InlineData(-1, 1, 5, 10)]
    public void Healing_comes_at_once_or_with_each_turn(int duration, int atOnce, int afterOne, int afterThree)
    {
        grunt.health.data.Value = 1;

        Cast<HealEffect>(grunt, grunt, heal => (heal.amount, heal.duration) = (4, duration));
        Assert.Equal((atOnce, 10), Health);
        ground.Round();
        Assert.Equal((afterOne, 10), Health);
        ground.Round();
        ground.Round();

        Assert.Equal((afterThree, 10), Health);
    }

    [Fact]
    public void Healing_passes_over_the_invincible_and_ends_with_its_origin()
    {
        var other = ground.Dummy("Grunt", 3, 2);
        (grunt.health.data.Value, grunt.invincible.Value) = (1, true);
        var effect = Cast<HealEffect>(grunt, other, heal => (heal.amount, heal.duration, heal.aoeConfig.radius) = (4, 9, 2));

        ground.Round();
        grunt.invincible.Value = false;
        other.Object.DestroyNow();
        ground.Round();

        Assert.Equal((1, 10), Health);
        Assert.Empty(effect.effectInstances);
    }

    [Theory]
    [InlineData(TargetConfig.EffectTargetTypes.Friend, 0)]
    [InlineData(TargetConfig.EffectTargetTypes.Friend | TargetConfig.EffectTargetTypes.IsDead, 4)]
    public void Only_a_filter_that_asks_for_the_dead_lets_them_be_healed(TargetConfig.EffectTargetTypes wanted, int health)
    {
        var other = ground.Dummy("Grunt", 3, 2);
        other.health.data.Value = 0;

        Cast<HealEffect>(grunt, other, heal => (heal.amount, heal.aoeConfig.targetConfig.targetTypes) = (4, wanted));

        Assert.Equal(health, other.health.data.Value);
    }

    [Fact]
    public void A_turncoat_is_seen_anew_by_those_who_see_him_and_turns_back()
    {
        var (turned, watcher, other) =
            (ground.Dummy("LowGuard", 5, 2), ground.Dummy("LowGuard", 7, 2, facing: 270),
                ground.Dummy("LowGuard", 7, 3, facing: 90));
        var told = new List<Entity>();
        GlobalEventsManager.Instance.onEnterVision.Add((who, seen) => told.Add(who));

        var effect = Cast<AttributeModEffect>(grunt, turned, mod => mod.attribute = EntAttribute.Faction);
        Assert.Equal(Faction.Alien, turned.faction);
        Assert.Contains(watcher, told);
        Assert.DoesNotContain(other, told);
        effect.ClearEffectInstances();

        Assert.Equal(Faction.Human, turned.faction);
    }

    [Fact]
    public void An_attribute_comes_back_only_when_it_is_revertable()
    {
        Cast<AttributeModEffect>(grunt, grunt, mod => (mod.armourPiercing, mod.revertable, mod.duration) = (true, false, 1));
        Cast<AttributeModEffect>(grunt, grunt,
            mod => (mod.attribute, mod.hidingSpots, mod.duration) = (EntAttribute.HidingSpots, HidingSpotType.Vent, 1));
        Assert.Equal(HidingSpotType.Vent, grunt.commands!.validHidingSpots);

        ground.Round();

        Assert.Equal(HidingSpotType.Vent | HidingSpotType.Locker, grunt.commands.validHidingSpots);
        Assert.True(grunt.MainAttack!.pierceArmour);
    }

    [Fact]
    public void A_longer_range_is_kept_through_a_load()
    {
        LifeformManager.Instance.Matriarch!.abilities!.AddAbility(Template("abilities/matriarch/Broodmother"));

        ground.Reload();

        var hatch = LifeformManager.Instance.Matriarch.abilities.GetFirstAbilityInstance("spawnGrunt")!;
        Assert.True(hatch.activatedAbilityConfig.pickConfig.radius >= 4);
    }

    [Fact]
    public void A_unit_can_have_its_own_cooldown_for_an_ability()
    {
        var goliath = ground.Place("Goliath", 5, 2, prepare: unit =>
        {
            var change = unit.Object.Add<AbilityStatChange>();
            (change.abilityName, change.CoolDown, change.UseLimit) = ("Roar", 1, 2);
        });

        var roar = goliath.abilities!.GetFirstAbilityInstance("Roar")!;
        Assert.Equal((1, 2), (roar.cooldown, roar.useLimit));
        Assert.Equal(3, roar.Prefab!.cooldown);
    }
}
