using Game;
using Game.Abilities;
using Game.Abilities.Triggers;
using static AbilityTriggerRestrictions.TriggerRestrictions;
using static TargetConfig.EffectTargetTypes;

public sealed class TurnTriggersTests : IDisposable
{
    readonly Trial trial = new();
    readonly Entity guard;

    public TurnTriggersTests() => guard = trial.Human(0, 1);

    public void Dispose() => trial.Dispose();

    /// <summary>An x for each time at which it set off.</summary>
    string Times(int count, Action moment) => string.Concat(Enumerable.Range(0, count).Select(_ =>
    {
        moment();
        return trial.Fired == "" ? '-' : 'x';
    }));

    [Theory]
    [InlineData(0, Unit.AlertState.Calm, "xxxx")]
    [InlineData(1, Unit.AlertState.Calm, "xxxx")]
    [InlineData(3, Unit.AlertState.Calm, "--xx")]
    [InlineData(0, Unit.AlertState.Suspicious | Unit.AlertState.Alert, "----")]
    public void The_end_of_a_turn_sets_off_after_the_delay_and_in_the_right_state(int delay, Unit.AlertState states, string times)
    {
        trial.Watch<OnTurnChangedTrigger>(guard, trigger =>
            (trigger.turnDelay, trigger.fromAlertState, trigger.triggeredOn) = (delay, states,
                TurnGatedTrigger.TriggerTime.TurnEnd));
        Assert.Equal("-" + times, Times(1, guard.OnTurnStart) + Times(4, guard.OnTurnEnd));
    }

    [Fact]
    public void A_limit_takes_its_own_ability_away_and_leaves_the_template_alone()
    {
        Ability template = null!;
        trial.Watch<OnTurnChangeLimitTrigger>(guard, trigger =>
            (trigger.turnDelay, trigger.duration, trigger.abilityToRemove) = (2, 2, template = trigger.Get<Ability>()!));
        Assert.Equal("-x", Times(2, guard.OnTurnStart));
        Assert.True(guard.abilities!.HasAbility(template));
        Assert.Equal("x", Times(1, guard.OnTurnStart));
        Assert.Equal((false, true), (guard.abilities.HasAbility(template), template.shouldDisplayInPassives));
    }

    [Fact]
    public void Solitude_counts_its_delay_in_company_too()
    {
        var grunt = trial.Alien(1, 1);
        trial.Watch<OnTurnChangeAreaTrigger>(guard, trigger =>
        {
            Trial.Shape(trigger.triggerArea, Enemy, radius: 2);
            trigger.turnDelay = 3;
        });
        Assert.Equal("---", Times(3, guard.OnTurnStart));
        trial.Walk(grunt, 4, 1);
        Assert.Equal("x", Times(1, guard.OnTurnStart));
    }

    [Fact]
    public void Company_sets_off_when_it_is_large_enough()
    {
        trial.Watch<OnTurnChangedAndOtherInAreaTrigger>(guard, trigger =>
        {
            Trial.Shape(trigger.triggerArea, Friend | NotUser, radius: 2);
            trigger.minimumUnits = 2;
        });
        var x = 0;
        Assert.Equal("-x", Times(2, () =>
        {
            trial.Human(++x, 1);
            guard.OnTurnStart();
        }));
    }

    [Theory]
    [InlineData("-x", NoEnemiesInVision, EnemiesInVision)]
    [InlineData("--", NoEnemiesInVision | EnemiesInVision)]
    [InlineData("--", NoEnemiesInVision)]
    [InlineData("--", EnemiesInVision | NoAttackActions)]
    public void One_restriction_must_hold_whole_and_a_barred_moment_does_not_count(string times,
        params AbilityTriggerRestrictions.TriggerRestrictions[] restrictions)
    {
        trial.Alien(3, 1);
        var trigger = trial.Watch<OnAIEventTrigger>(guard, trigger =>
        {
            (trigger.triggeredOn, trigger.turnDelay) = (OnAIEventTrigger.TriggerEvent.OnFinishedMove, 2);
            trigger.triggerRestrictions = [.. restrictions.Select(one =>
                new AbilityTriggerRestrictions { abilityRestriction = one })];
        });
        var y = 0;
        Assert.Equal(times, Times(2, () => trial.Walk(guard, 1, y++)));
        Assert.Equal(times == "--" ? 2 : 0, trigger.turnDelay);
    }
}
