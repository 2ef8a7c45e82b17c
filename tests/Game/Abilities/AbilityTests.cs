using Game.Abilities;
using static AbilityThresholdRequirements;

public sealed class AbilityTests : IDisposable
{
    readonly ProvingGround ground = new();
    readonly Entity grunt;

    public AbilityTests() => grunt = ground.Dummy("Grunt", 2, 2);

    public void Dispose() => ground.Dispose();

    (int AP, int Biomass, int Attacks) Means => (grunt.ap.data.Value, ProvingGround.Biomass, grunt.attackActions.data.Value);

    [Theory]
    [InlineData(6, 5, 1, 0, true)]
    [InlineData(0, 0, 0, 1, true)]
    [InlineData(7, 0, 0, 0, false)]
    [InlineData(0, 6, 0, 0, false)]
    [InlineData(0, 0, 2, 0, false)]
    [InlineData(1, 1, 0, 2, false)]
    public void A_use_is_paid_in_full_or_ends_unpaid(int ap, int biomass, int attacks, int needed, bool works)
    {
        ProvingGround.Biomass = 5;
        var (ability, heard) = Probe.Give(grunt,
            it => (it.apCost, it.biomassCost, it.attackActionCost, it.attackActionRequirement) = (ap, biomass, attacks, needed),
            probe => probe.word = "act");

        Probe.Use(ability);

        Assert.Equal(works ? ["act", "end"] : ["end"], heard);
        Assert.Equal(works ? (6 - ap, 5 - biomass, 1 - attacks) : (6, 5, 1), Means);
    }

    [Theory]
    [InlineData(1, 2, true, "101")]
    [InlineData(1, 3, true, "1001")]
    [InlineData(2, 1, true, "22")]
    [InlineData(2, 0, false, "22")]
    [InlineData(1, 0, true, "33")]
    public void The_last_use_of_a_turn_starts_the_cooldown(int limit, int cooldown, bool isEndless, string usesByTurn)
    {
        var (ability, _) = Probe.Give(grunt, it => (it.useLimit, it.cooldown, it.infinitUse) = (limit, cooldown, isEndless));
        foreach (var expected in usesByTurn)
        {
            var uses = 0;
            for (; uses < 3 && ability.IsUsable; uses++)
                Probe.Use(ability);
            Assert.Equal(expected - '0', uses);
            ground.Round();
        }
    }

    [Theory]
    [InlineData(Conditions.AboveThreshold, ThresholdType.Percentage, 50, 5, true)]
    [InlineData(Conditions.AboveThreshold, ThresholdType.Percentage, 50, 4, false)]
    [InlineData(Conditions.BelowThreshhold, ThresholdType.Value, 3, 3, true)]
    [InlineData(Conditions.BelowThreshhold, ThresholdType.Value, 3, 4, false)]
    [InlineData(Conditions.BelowThreshhold | Conditions.AboveThreshold, ThresholdType.Value, 3, 9, true)]
    [InlineData(Conditions.NotAtMax, ThresholdType.Value, 0, 10, false)]
    public void A_threshold_holds_it_back(Conditions conditions, ThresholdType type, float value, int health, bool works)
    {
        var (ability, _) = Probe.Give(grunt, it => it.statThresholds =
            [new() { stat = Stat.HP, conditions = conditions, thresholdType = type, thresholdValue = value }]);
        grunt.health.data.Value = health;
        Assert.Equal(works, ability.IsUsable);
    }

    [Theory]
    [InlineData(false, "quick slow end")]
    [InlineData(true, "slow quick end")]
    public void Effects_overlap_unless_one_is_waited_for_and_the_use_ends_once(bool waits, string order)
    {
        var (ability, heard) = Probe.Give(grunt, null,
            probe => (probe.word, probe.delay, probe.waitForFinish) = ("slow", 0.5f, waits),
            probe => probe.word = "quick",
            probe => (probe.word, probe.usePreviousAoE, probe.aoeConfig.origin) = ("aimless", false, TargetType.PickTarget),
            probe => probe.word = "aimless too");

        Probe.Use(ability);
        Assert.True(TurnManager.IsSomeoneDoingSomething);
        ground.Settle();

        Assert.Equal(order, string.Join(' ', heard));
    }

    [Fact]
    public void A_reaction_pays_when_its_time_comes_and_does_nothing_if_it_no_longer_can()
    {
        var (ability, heard) = Probe.Give(grunt, it => (it.isReactionAbility, it.apCost) = (true, 4),
            probe => probe.word = "act");

        Probe.Use(ability);
        Probe.Use(ability);
        Assert.Equal(6, Means.AP);
        ground.Settle();

        Assert.Equal(["act", "end", "end"], heard);
        Assert.Equal(2, Means.AP);
    }

    [Theory]
    [InlineData("has no effects")]
    [InlineData("is switched off")]
    [InlineData("is removed")]
    public void A_reaction_never_holds_the_battle(string trouble)
    {
        var (ability, heard) = Probe.Give(grunt, it => it.isReactionAbility = true,
            trouble == "has no effects" ? [] : [probe => probe.seconds = 1000]);
        Probe.Use(ability);
        ground.Run.Frames(5);

        if (trouble == "is switched off")
            ability.enabled = false;
        else if (trouble == "is removed")
            grunt.abilities!.RemoveAbilityInstance(ability);

        ground.Run.Until(() => !TurnManager.IsSomeoneDoingSomething, seconds: 1);
        Assert.Equal(["end"], heard);
    }

    [Fact]
    public void A_camera_that_never_arrives_is_given_up()
    {
        var guard = ground.Dummy("LowGuard", 7, 2);
        var (ability, heard) = Probe.Give(guard, null, probe => (probe.word, probe.cameraPan) = ("act", true));
        CameraManager.Instance.enabled = false;

        Probe.Use(ability);
        ground.Run.Seconds(4.5f);
        Assert.Empty(heard);
        ground.Run.Seconds(1);

        Assert.Equal(["act", "end"], heard);
        Assert.False(TrackingCam.Instance.IsOverriding);
    }

    [Theory]
    [InlineData(AbilityEffect.TurnTick.Opponent, 1, 1)]
    [InlineData(AbilityEffect.TurnTick.User, 2, 2)]
    [InlineData(AbilityEffect.TurnTick.User, 0, 1)]
    [InlineData(AbilityEffect.TurnTick.User, -1, 4)]
    public void A_buff_acts_once_and_goes_when_nothing_of_it_lasts(AbilityEffect.TurnTick tick, int duration, int rounds)
    {
        var (buff, heard) = Probe.Give(grunt, it => (it.abilityType, it.isBuff) = (AbilityType.Passive, true),
            probe => (probe.word, probe.lasts, probe.duration, probe.tickTurn) = ("act", true, duration, tick));
        buff.Init(grunt);
        Assert.Equal(duration, buff.HighestTurnsRemaining);

        var played = 0;
        for (; played < 4 && buff.Alive(); played++)
            ground.Round();

        Assert.Equal((rounds, 1), (played, heard.Count(word => word == "act")));
        Assert.Equal(duration < 0, EffectInstanceManager.Instance.effectInstances.Exists(one => one.User == grunt));
    }

    [Fact]
    public void What_has_lost_its_ability_is_cleared_all_the_same()
    {
        var (ability, _) = Probe.Give(grunt, null, probe => (probe.lasts, probe.duration) = (true, 3));
        Probe.Use(ability);
        var effect = ability.AbilityEffects[0];
        var instance = effect.effectInstances.Single();
        instance.sourceAbility = null;

        effect.ClearEffectInstances();

        Assert.Empty(effect.effectInstances);
        Assert.DoesNotContain(instance, EffectInstanceManager.Instance.effectInstances);
    }

    [Fact]
    public void Effects_below_an_ability_are_its_own_when_it_has_none_beside_it()
    {
        var (ability, _) = Probe.Give(grunt, null);
        var effect = new SceneObject("Extra", new Transform()).Add<Probe>();
        effect.word = "act";

        ability.AddAbilityEffect(effect);
        Probe.Use(ability);

        var copy = ability.Below<Probe>()!;
        Assert.Equal((ability, grunt, "act"), (copy.Ability, copy.User, copy.Heard.Single()));
    }

    [Theory]
    [InlineData("nothing", 1)]
    [InlineData("the humans' turn", 0)]
    [InlineData("an enemy in sight", 0)]
    [InlineData("being forbidden to choose it", 1)]
    [InlineData("a lesson", 1)]
    public void A_trigger_is_held_back_by(string what, int uses)
    {
        ground.Dummy("LowGuard", 4, 2);
        EntityVision.UpdateAllVision(_ => true);
        var (ability, heard) = Probe.Give(grunt, it =>
        {
            it.abilityType = AbilityType.Triggered;
            it.triggerTurn = what == "the humans' turn" ? TurnManager.TurnType.Human : TurnManager.TurnType.Any;
            it.restrictions = what == "an enemy in sight" ? Restrictions.EnemyNotInVision : 0;
            it.Object.Add<Bell>();
        }, probe => probe.word = "act");
        if (what == "being forbidden to choose it")
            grunt.abilities!.DisableAbility(ability.Prefab!);
        grunt.tutorialPause = what == "a lesson";
        ground.Run.Frames(1);

        grunt.events.onBeenHit.Raise();
        Assert.Equal(grunt.tutorialPause ? 0 : uses, heard.Count(word => word == "act"));
        grunt.tutorialPause = false;
        ground.Run.Frames(2);
        ability.Object.DestroyNow();
        grunt.events.onBeenHit.Raise();

        Assert.Equal(uses, heard.Count(word => word == "act"));
    }

    sealed class Bell : AbilityTrigger
    {
        protected override void Init() => Listen(User.events.onBeenHit, () => OnTrigger([]));
    }
}
