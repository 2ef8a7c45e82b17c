using Game.Abilities.Effects;
using Game.Abilities.Triggers;
using static TargetConfig.EffectTargetTypes;
using static Game.Abilities.Triggers.AdmittingTrigger;

public sealed class AreaTriggerTests : IDisposable
{
    const string entry = "[Attacker=Guard TriggerTarget=1,1]";

    readonly Trial trial = new();
    readonly Entity grunt;

    public AreaTriggerTests() => grunt = trial.Alien(0, 1);

    public void Dispose() => trial.Dispose();

    T Watch<T>(ActivationRestrictions limits, Action<T>? more = null) where T : AdmittingTrigger, new() =>
        trial.Watch<T>(grunt, trigger =>
        {
            Trial.Shape(trigger.triggerArea, Enemy, radius: 1.5f);
            trigger.activationRestrictions = limits;
            more?.Invoke(trigger);
        });

    [Theory]
    [InlineData(ActivationRestrictions.NoRestriction, 2, entry + entry, entry)]
    [InlineData(ActivationRestrictions.OncePerTurn, 2, entry, "")]
    [InlineData(ActivationRestrictions.OncePerUnit, 2, entry, "")]
    [InlineData(ActivationRestrictions.OncePerUnit, 3, "", "")]
    [InlineData(ActivationRestrictions.OncePerUnit | ActivationRestrictions.OncePerTurn, 3, "", entry)]
    public void Coming_in_counts_as_often_as_it_may(ActivationRestrictions limits, int startX, string inOneTurn, string inTheNext)
    {
        var guard = trial.Human(startX, 1);
        Watch<AreaOfEffectTrigger>(limits);
        for (var i = 0; i < 2; i++)
        {
            trial.Walk(guard, 1, 1);
            trial.Walk(guard, 2, 1);
        }
        Assert.Equal(inOneTurn, trial.Fired);
        GlobalEventsManager.Instance.onStartTurn.Raise(TurnManager.TurnType.Alien);
        trial.Walk(guard, 1, 1);
        Assert.Equal(inTheNext, trial.Fired);
    }

    [Fact]
    public void The_area_goes_with_its_user_and_gives_and_takes_an_ability()
    {
        var mark = Trial.Template();
        Entity[] guards = [trial.Human(3, 0), trial.Human(3, 2, "Other")];
        Watch<AreaOfEffectTrigger>(ActivationRestrictions.NoRestriction, trigger =>
            trigger.abilityToAdd = trigger.abilityToRemove = mark);

        trial.Walk(grunt, 3, 1);
        Assert.Equal("[Attacker=Guard TriggerTarget=3,0][Attacker=Other TriggerTarget=3,2]", trial.Fired);
        Assert.All(guards, guard => Assert.True(guard.abilities!.HasAbility(mark)));
        trial.Walk(grunt, 5, 1);
        Assert.All(guards, guard => Assert.False(guard.abilities!.HasAbility(mark)));
    }

    [Theory]
    [InlineData(false, "")]
    [InlineData(true, entry)]
    public void Who_stood_inside_already_is_noticed_only_on_every_tile(bool everyTile, string fired)
    {
        var guard = trial.Human(1, 0);
        Watch<AreaOfEffectTrigger>(ActivationRestrictions.NoRestriction, trigger => trigger.everyTile = everyTile);
        trial.Walk(guard, 1, 2);
        Assert.Equal(fired, trial.Fired);
    }

    [Fact]
    public void A_user_that_is_deaf_to_steps_still_notices_who_appears()
    {
        grunt.labels.Add("not consumable");
        Watch<AreaOfEffectTrigger>(ActivationRestrictions.NoRestriction);
        var guard = trial.Human(2, 1);
        trial.Walk(guard, 1, 1);
        Assert.Equal("", trial.Fired);
        GlobalEventsManager.Instance.onEntitySpawned.Raise(guard);
        Assert.Equal(entry, trial.Fired);
    }

    [Fact]
    public void A_crowd_sets_off_from_its_second_member_and_then_for_anybody()
    {
        Watch<OnOtherEntersUserAreaTrigger>(ActivationRestrictions.NoRestriction, trigger => trigger.minimumUnits = 2);
        trial.Walk(trial.Human(2, 0, "First"), 1, 0);
        Assert.Equal("", trial.Fired);
        trial.Walk(trial.Human(2, 1), 1, 1);
        trial.Walk(trial.Alien(2, 2), 1, 2);
        Assert.Equal(entry + "[]", trial.Fired);
    }

    [Fact]
    public void Who_is_gone_is_no_part_of_a_crowd()
    {
        Watch<OnOtherEntersUserAreaTrigger>(ActivationRestrictions.NoRestriction, trigger => trigger.minimumUnits = 2);
        var first = trial.Human(2, 0, "First");
        trial.Walk(first, 1, 0);
        first.Object.DestroyNow();
        trial.Walk(trial.Human(2, 1), 1, 1);
        trial.Walk(grunt, 0, 0);
        Assert.Equal("", trial.Fired);
    }

    [Fact]
    public void Who_is_left_alone_has_its_bonus_until_company_comes()
    {
        var friend = trial.Alien(1, 1, "Friend");
        var trigger = trial.Watch<OnOthersLeaveAreaTrigger>(grunt, trigger =>
        {
            Trial.Shape(trigger.triggerArea, Friend, radius: 2);
            var pin = trigger.Object.Add<ImmobilizeEffect>();
            Trial.Shape(pin.aoeConfig, User);
            pin.duration = -1;
        });
        trial.Walk(friend, 4, 1);
        trial.Walk(friend, 5, 1);
        Assert.Equal(("[Attacker=Friend]", true), (trial.Fired, grunt.movement.IsImmobilized));
        trial.Walk(friend, 2, 1);
        Assert.Equal(("", false), (trial.Fired, grunt.movement.IsImmobilized));
    }

    [Fact]
    public void A_pile_notices_who_is_there_already_and_who_steps_in()
    {
        var guard = trial.Human(1, 1);
        trial.Watch<BiomassAbsorbEffectTrigger>(grunt, trigger => Trial.Shape(trigger.triggerArea, Enemy, radius: 1.5f));
        Assert.Equal("[TriggerTarget=Guard]", trial.Fired);
        trial.Walk(guard, 1, 2);
        trial.Walk(guard, 3, 2);
        Assert.Equal("", trial.Fired);
        trial.Walk(guard, 1, 2);
        Assert.Equal("[TriggerTarget=Guard]", trial.Fired);
    }
}
