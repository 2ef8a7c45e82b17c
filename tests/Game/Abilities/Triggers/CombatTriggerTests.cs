using Game;
using Game.Abilities;
using Game.Abilities.Triggers;
using Game.Actions;

public sealed class CombatTriggerTests : IDisposable
{
    const string blow = "[Attacker=Grunt Defender=Guard]";

    readonly Trial trial = new();
    readonly Entity grunt, guard;

    public CombatTriggerTests() => (grunt, guard) = (trial.Alien(1, 0), trial.Human(1, 1));

    public void Dispose() => trial.Dispose();

    void Strike()
    {
        grunt.attackActions.data.Value = 1;
        trial.Arena.Do(grunt, trial.Arena.Actions.attack, guard.Object);
    }

    [Theory]
    [InlineData("wounded", false, true)]
    [InlineData("wounded", true, true)]
    [InlineData("armoured", false, true)]
    [InlineData("armoured", true, false)]
    [InlineData("dodging", false, false)]
    [InlineData("killed", false, false)]
    [InlineData("answered", false, false)]
    [InlineData("in his own turn", false, false)]
    [InlineData("by a friend", false, false)]
    [InlineData("forbidden", false, false)]
    public void Who_is_hit_answers_as_the_trigger_says(string how, bool onlyIfDamaged, bool answers)
    {
        var trigger = trial.Watch<OnBeingHitTrigger>(guard, trigger =>
        {
            (trigger.onlyIfDamaged, trigger.ignoreRetaliations, trigger.onlyOnEnemyTurn) = (onlyIfDamaged, true, true);
            trigger.targetTypes.targetTypes = TargetConfig.EffectTargetTypes.Enemy;
        });
        Arena.Turn(how == "in his own turn" ? TurnManager.TurnType.Human : TurnManager.TurnType.Alien);
        guard.armour.data.Value = how == "armoured" ? 5 : 0;
        grunt.faction = how == "by a friend" ? Faction.Human : Faction.Alien;
        if (how == "forbidden")
            guard.abilities!.DisableAbility(guard.abilities.Instance2Prefab(trigger.Get<Ability>()!)!);

        guard.Damage(new(how switch { "killed" => 99, "dodging" => 0, _ => 3 }, DamageType.Melee, grunt.Object, guard.Object,
            null, false, how == "answered", null), dodged: how == "dodging");

        Assert.Equal(answers ? blow : "", trial.Fired);
    }

    [Theory]
    [InlineData(TriggerTargetTypes.Enemy, false, 9, blow)]
    [InlineData(TriggerTargetTypes.Enemy, true, 9, "")]
    [InlineData(TriggerTargetTypes.Enemy, true, 0, blow)]
    [InlineData(TriggerTargetTypes.User | TriggerTargetTypes.Ally, false, 0, "")]
    public void A_bystander_answers_the_hits_of_those_whom_it_watches(TriggerTargetTypes whose, bool onlyIfDamaged, int armour,
        string fired)
    {
        guard.armour.data.Value = armour;
        trial.Watch<OnHitTrigger>(trial.Human(5, 2, "Witness"),
            trigger => (trigger.attackerTypes, trigger.onlyIfDamaged) = (whose, onlyIfDamaged));
        Strike();
        Assert.Equal(fired, trial.Fired);
    }

    [Fact]
    public void A_kill_is_answered_by_the_killer_alone_and_nothing_by_an_ability_that_is_gone()
    {
        trial.Watch<OnKillTrigger>(grunt, trigger => trigger.killerTypes = TriggerTargetTypes.Enemy);
        var other = trial.Alien(5, 2, "Other");
        trial.Watch<OnKillTrigger>(other, trigger => trigger.killerTypes = TriggerTargetTypes.Enemy);
        var listeners = GlobalEventsManager.Instance.onEntityDeath.Handlers;
        other.abilities!.RemoveAbilityInstance(
            trial.Watch<OnDeathTrigger>(other, trigger => trigger.diedTypes = TriggerTargetTypes.Enemy).Get<Ability>()!);
        Strike();
        Assert.Equal("", trial.Fired);
        Assert.Equal(listeners, GlobalEventsManager.Instance.onEntityDeath.Handlers);
        guard.health.data.Value = 1;
        Strike();
        Assert.Equal(blow, trial.Fired);
    }

    [Fact]
    public void Everybodys_blows_are_answered_and_a_kill_leaves_an_effect_that_knows_its_user()
    {
        var witness = trial.Human(5, 2, "Witness");
        var trigger = trial.Watch<OnHitOrKillTrigger>(witness, trigger => (trigger.killerTypes, trigger.KillEffect) =
            (TriggerTargetTypes.Enemy, new SceneObject("Trophy",
                new Transform()).Add<Game.Abilities.Effects.ClearTilesEffect>()));
        Strike();
        Assert.Empty(trigger.Object.Children);
        guard.health.data.Value = 1;
        Strike();
        Assert.Equal(blow + blow, trial.Fired);
        Assert.Equal(witness, Assert.Single(trigger.Object.Children).Get<AbilityEffect>()!.User);
    }

    [Fact]
    public void A_death_hands_over_the_killer_or_else_the_dead()
    {
        var other = trial.Human(5, 2, "Other");
        trial.Watch<OnDeathTrigger>(grunt, trigger => trigger.diedTypes = TriggerTargetTypes.Enemy);
        guard.Damage(new(99, DamageType.Melee, grunt.Object, guard.Object, null, false, false, null));
        other.health.data.Value = 0;
        grunt.health.data.Value = 0;
        Assert.Equal("[Attacker=Grunt][Attacker=Other]", trial.Fired);
    }

    [Theory]
    [InlineData("unaware", 0, false, true)]
    [InlineData("unaware", 0, true, false)]
    [InlineData("back", 0, true, true)]
    [InlineData("back", 70, true, false)]
    [InlineData("behind", 70, true, true)]
    [InlineData("behind", 90, true, false)]
    [InlineData("behind", 270, true, false)]
    [InlineData("damaged", 0, true, false)]
    public void Before_a_blow_lands_its_circumstances_count(string asks, float facing, bool isAlert, bool fires)
    {
        Action<OnPreHitTrigger> setUp = trigger => (trigger.attackerTypes, trigger.onlyIfUnaware, trigger.onlyIfBackAttack,
            trigger.onlyIfDamaged) = (TriggerTargetTypes.User, asks == "unaware", asks == "back", asks == "damaged");
        _ = asks == "behind" ? trial.Watch<OnPreHitFromBehindTrigger>(grunt, setUp) : trial.Watch(grunt, setUp);
        guard.Transform.Rotation = Maths.Yaw(facing);
        guard.unit!.alertState = isAlert ? Unit.AlertState.Alert : Unit.AlertState.Calm;
        Strike();
        Assert.Equal(fires ? "[Defender=Guard]" : "", trial.Fired);
    }

    [Theory]
    [InlineData(-1, 0, 0)]
    [InlineData(0, 3, 20)]
    [InlineData(29, 250, 350)]
    [InlineData(99, 1000, 1000)]
    public void Chance_is_one_in_a_hundred_better_than_it_says(int probability, int least, int most)
    {
        trial.Watch<OnPreHitChanceTrigger>(guard, trigger =>
            (trigger.attackerTypes, trigger.probability, trigger.onlyIfBackAttack) = (TriggerTargetTypes.Enemy, probability,
                true));
        for (var i = 0; i < 1000; i++)
            GlobalEventsManager.Instance.onPreEntityAttacked.Raise(grunt, guard, new Attack.DamageResult());
        Assert.InRange(trial.Fired.Split("[TriggerTarget=Grunt]").Length - 1, least, most);
    }

    [Fact]
    public void A_trigger_that_answers_nobody_warns_its_designer()
    {
        var trigger = trial.Watch<OnHitTrigger>(grunt);
        Assert.Equal("This ability will trigger when someone hits another unit.<warning> Warning: You have no hitter types "
            + "selected!  This ability won't trigger!</warning>", trigger.PlainEnglish);
        (trigger.attackerTypes, trigger.onlyIfDamaged) = (TriggerTargetTypes.User | TriggerTargetTypes.Enemy, true);
        Assert.Equal("This ability will trigger when the user, or an enemy damages another unit.", trigger.PlainEnglish);
    }
}
