using Game.Abilities;
using Game.Abilities.Effects;
using Tarnwick;
using static ProvingGround;

public sealed class DamageEffectTests : IDisposable
{
    readonly ProvingGround ground = new();
    readonly Entity grunt, guard;

    public DamageEffectTests() => (grunt, guard) = (ground.Dummy("Grunt", 1, 0), ground.Dummy("LowGuard", 2, 0));

    public void Dispose() => ground.Dispose();

    [Theory]
    [InlineData(0, 3, false, 7)]
    [InlineData(-1, 3, true, 4)]
    [InlineData(0, 12, false, 10)]
    public void Without_turns_it_strikes_once_and_leaves_nothing(int duration, int armour, bool pierces, int left)
    {
        guard.SetArmour(armour);

        var effect =
            Cast<DamageEffect>(grunt, guard, hit => (hit.damage, hit.duration, hit.ignoreArmour) = (6, duration, pierces));
        ground.Round();

        Assert.Equal(left, guard.health.data.Value);
        Assert.Empty(effect.effectInstances);
        Assert.Same(grunt.Object, guard.lastDamage.Attacker);
    }

    [Fact]
    public void With_turns_it_strikes_at_the_start_of_each_with_the_number_it_began_with()
    {
        var effect = Cast<DamageEffect>(grunt, guard, hit => (hit.damage, hit.duration) = (3, 2));
        effect.damage = 9;
        List<int> health = [guard.health.data.Value];

        for (var i = 0; i < 3; i++)
        {
            ground.Round();
            health.Add(guard.health.data.Value);
        }

        Assert.Equal([10, 7, 4, 4], health);
        Assert.Empty(effect.effectInstances);
    }

    [Theory]
    [InlineData(0, false, 10)]
    [InlineData(0, true, 7)]
    [InlineData(1, false, 7)]
    public void A_locker_shields_only_from_a_plain_hit_at_once(int duration, bool reachesIn, int left)
    {
        ground.Do(grunt, DefaultActions.Instance.enterHidingSpot, Grid.Instance.Below<Game.HidingSpot>()!);
        Assert.True(grunt.hidingSpot.Alive());

        Cast<DamageEffect>(guard, grunt, hit => (hit.damage, hit.duration, hit.damageHidingEntities) = (3, duration, reachesIn));
        ground.Round();

        Assert.Equal(left, grunt.health.data.Value);
    }

    [Theory]
    [InlineData(DamageEffect.AttackConfigType.None, false)]
    [InlineData(DamageEffect.AttackConfigType.UserDamage, false)]
    [InlineData(DamageEffect.AttackConfigType.AttackConfig, true)]
    public void Only_a_kill_by_the_attack_at_an_index_gives_the_prize(DamageEffect.AttackConfigType source, bool isGiven)
    {
        var prize = With<HealEffect>();
        grunt.MainAttack!.damage = 10;

        Cast<DamageEffect>(grunt, guard, hit =>
            (hit.attackConfig, hit.attackConfigIndex, hit.onDeathAddAbility, hit.ability) = (source, 3, true, prize));

        Assert.False(guard.IsAlive);
        Assert.Equal(isGiven, grunt.abilities!.HasAbility(prize));
    }

    [Theory]
    [InlineData(false, 50, 3)]
    [InlineData(true, 50, 4)]
    [InlineData(false, -50, 0)]
    public void A_share_is_of_the_victims_damage_or_of_the_users_health(bool ofHealth, int percent, int lost)
    {
        (guard.MainAttack!.damage, grunt.health.data.Value) = (7, 9);

        Cast<DamagePercentageEffect>(grunt, guard, hit => (hit.healthDamage, hit.damagePercentage) = (ofHealth, percent));

        Assert.Equal(10 - lost, guard.health.data.Value);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void An_attack_strikes_one_or_all_in_its_range_at_the_effects_price(bool isSingle, int struck)
    {
        Entity[] guards = [guard, ground.Dummy("LowGuard", 1, 1), ground.Dummy("LowGuard", 4, 0)];
        var points = grunt.ap.data.Value;

        Cast<AttackEffect>(grunt, grunt, attack => FreeBlows(attack, isSingle));
        ground.Settle();

        Assert.Equal(struck, guards.Count(each => each.health.data.Value < 10 && each.lastDamage.IsRetaliation));
        Assert.Equal((points, 1), (grunt.ap.data.Value, grunt.attackActions.data.Value));
        Assert.Equal((1, 1, false),
            (grunt.MainAttack!.apCost, grunt.MainAttack.attackActionCost, grunt.MainAttack.isRetaliating));
    }

    [Fact]
    public void An_attack_that_is_broken_off_leaves_no_price_behind()
    {
        Cast<AttackEffect>(grunt, grunt, attack => FreeBlows(attack, isSingle: true));
        Assert.Equal(0, grunt.MainAttack!.attackActionCost);

        grunt.StopRoutines();

        Assert.Equal((1, 1, false), (grunt.MainAttack.apCost, grunt.MainAttack.attackActionCost, grunt.MainAttack.isRetaliating));
    }

    [Fact]
    public void In_the_humans_turn_it_strikes_at_once_though_the_group_mode_was_left_on()
    {
        grunt.isGroupAttacking = true;
        Arena.Turn(TurnManager.TurnType.Human);

        Cast<AttackEffect>(grunt, grunt, attack => FreeBlows(attack, isSingle: true));

        ground.Run.Until(() => guard.health.data.Value < 10);
    }

    [Fact]
    public void An_attack_that_its_user_cant_pay_for_cant_be_used()
    {
        var ability = grunt.abilities!.CreateAbility(
            With<AttackEffect>(attack => (attack.apCostMode, attack.apCost) = (AbilityEffect.CostMode.Custom, 3)))!;

        grunt.ap.data.Value = 3;
        Assert.True(ability.IsUsable);
        grunt.ap.data.Value = 2;
        Assert.False(ability.IsUsable);
    }

    [Fact]
    public void Marking_prepares_an_order_instead_of_striking()
    {
        var extra = With<HealEffect>();

        Cast<GroupAttackEffect>(grunt, guard, mark => mark.addAbilities = [extra]);
        ground.Run.Seconds(2);

        Assert.True(grunt.isGroupAttacking && grunt.actions!.IsOrderPrepared && grunt.abilities!.HasAbility(extra));
        Assert.Equal(10, guard.health.data.Value);
    }

    static void FreeBlows(AttackEffect attack, bool isSingle)
    {
        attack.apCostMode = attack.attackActionCostMode = AbilityEffect.CostMode.Custom;
        (attack.singleTarget, attack.isRetaliation, attack.aoeConfig.radius) = (isSingle, true, 5);
        attack.aoeConfig.targetConfig.targetTypes = TargetConfig.EffectTargetTypes.Enemy;
    }
}
