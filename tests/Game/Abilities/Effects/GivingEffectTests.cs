using Game.Abilities;
using Game.Abilities.Effects;
using static Game.Abilities.Effects.AbilityZoneEffect;
using static ProvingGround;

public sealed class GivingEffectTests : IDisposable
{
    readonly ProvingGround ground = new();
    readonly Entity bearer, near, far;
    readonly Ability gift = With<StatModEffect>(
        mod => (mod.stat, mod.value, mod.duration) = (StatModEffect.Stat.Dodge, 10, 3), AbilityType.Passive);

    public GivingEffectTests() =>
        (bearer, near, far) = (ground.Dummy("Grunt", 2, 2), ground.Dummy("Grunt", 2, 3), ground.Dummy("Grunt", 5, 2));

    public void Dispose() => ground.Dispose();

    AbilityZoneEffect Zone(Action<AbilityZoneEffect>? set = null) => Cast<AbilityZoneEffect>(bearer, bearer, zone =>
    {
        (zone.abilitiesGained, zone.duration, zone.aoeConfig.radius) = ([gift], -1, 1.5f);
        set?.Invoke(zone);
    });

    [Theory]
    [InlineData(false, RemovalAmount.One, 10, 0)]
    [InlineData(true, RemovalAmount.One, 20, 10)]
    [InlineData(true, RemovalAmount.All, 20, 0)]
    public void Abilities_are_given_as_often_as_they_allow_and_taken_with_what_they_did(bool stacks, RemovalAmount amount,
        int given, int left)
    {
        gift.allowMultiple = stacks;

        Cast<AddAbilitiesEffect>(bearer, near, add => add.abilitiesToAdd = [gift, null!, gift]);
        Assert.Equal(given, near.dodge);
        Cast<RemoveAbilityEffect>(bearer, near, remove => (remove.abilitiesToRemove, remove.removalAmount) = ([gift], amount));

        Assert.Equal(left, near.dodge);
    }

    [Fact]
    public void An_ability_can_take_itself_away()
    {
        var once =
            With<RemoveAbilityAfterTurn>(remove => remove.abilitiesToRemove = [remove.Get<Ability>()!], AbilityType.Passive);

        bearer.abilities!.AddAbility(once);

        Assert.False(bearer.abilities.HasAbility(once));
    }

    [Theory]
    [InlineData(ApplyAbilityEvents.OnEnter, 10, 10, 10)]
    [InlineData(ApplyAbilityEvents.OnMoveWithin, 0, 0, 10)]
    [InlineData(ApplyAbilityEvents.OnStartTurn, 0, 0, 0)]
    public void A_zone_gives_at_its_own_moments_and_then_to_all(ApplyAbilityEvents moments, int atFirst, int entered, int moved)
    {
        Zone(zone => zone.applyAbilityEvents = moments);
        Assert.Equal((atFirst, 0), (near.dodge, far.dodge));
        ground.Walk(far, 3, 2);
        Assert.Equal((entered, entered), (near.dodge, far.dodge));
        ground.Walk(far, 3, 1);
        Assert.Equal((moved, moved), (near.dodge, far.dodge));
        ground.Round();
        Assert.Equal((10, 10), (near.dodge, far.dodge));
    }

    [Theory]
    [InlineData(true, 10)]
    [InlineData(false, 0)]
    public void Its_tiles_go_along_only_when_told(bool follows, int dodge)
    {
        Zone(zone => zone.moveWithTarget = follows);
        bearer.SetActionPoints(20);
        ground.Walk(bearer, 7, 2);

        ground.Walk(far, 6, 2);

        Assert.Equal(dodge, far.dodge);
    }

    [Fact]
    public void It_tops_up_what_it_gave_in_all_turns_but_its_last()
    {
        Zone(zone => (zone.applyAbilityEvents, zone.shouldTopUp, zone.duration, zone.tickTurn) =
            (ApplyAbilityEvents.OnEnter | ApplyAbilityEvents.OnStartTurn, true, 2, AbilityEffect.TurnTick.User));
        var held = near.abilities!.GetAbility(gift).Single();

        ground.Round();
        Assert.Equal(3, held.HighestTurnsRemaining);
        ground.Round();

        Assert.Equal(2, held.HighestTurnsRemaining);
        Assert.Empty(Lasting<AbilityZone>());
    }

    [Theory]
    [InlineData(Scope.Global, 10)]
    [InlineData(Scope.Local, 20)]
    [InlineData(Scope.None, 30)]
    public void Its_scope_says_what_counts_as_held(Scope scope, int dodge)
    {
        gift.allowMultiple = true;
        near.abilities!.AddAbility(gift);
        var zone = bearer.abilities!.CreateAbility(With<AbilityZoneEffect>(
            each => (each.abilitiesGained, each.duration, each.aoeConfig.radius) = ([gift], -1, 1.5f)))!;
        zone.Get<AbilityZoneEffect>()!.scope = scope;

        Aim(zone, bearer);
        ground.Walk(far, 3, 2);

        Assert.Equal(dodge, near.dodge);
    }

    [Fact]
    public void A_death_ends_all_zones_of_the_effect_but_only_while_one_lies_on_the_dead()
    {
        var effect = Zone(zone => (zone.clearInstancesOnDeath, zone.clearInstancesOnCancel) = (true, true));
        var last = ground.Dummy("Grunt", 9, 2);
        Aim(effect.Ability!, last);
        Aim(effect.Ability!, far);
        effect.effectInstances[0].Cancel();

        far.health.data.Value = 0;
        Assert.Equal(2, effect.effectInstances.Count);
        last.health.data.Value = 0;

        Assert.Empty(effect.effectInstances);
        Assert.Equal(0, near.dodge);
    }
}
