using Game;
using Game.Abilities;
using Game.Abilities.Triggers;

public sealed class StateTriggerTests : IDisposable
{
    readonly Trial trial = new();
    readonly Entity grunt;

    public StateTriggerTests() => grunt = trial.Alien(0, 1);

    public void Dispose() => trial.Dispose();

    [Theory]
    [InlineData(false, "[]")]
    [InlineData(true, "")]
    public void Coming_into_play_counts_once_across_a_save(bool hadBeenActivated, string fired)
    {
        InitialisationManager.initialising = true;
        trial.Watch<OnSpawnTrigger>(grunt).Get<Ability>()!.hasBeenActivated = hadBeenActivated;
        InitialisationManager.initialising = false;
        trial.Arena.Frames(3);
        Assert.Equal(fired, trial.Fired);
    }

    [Fact]
    public void Only_the_users_own_use_of_the_named_ability_counts()
    {
        var hatch = Trial.Template();
        trial.Watch<OnUseAbilityTrigger>(grunt, trigger => trigger.abilityToUse = hatch);
        trial.Alien(3, 1).abilities!.AddAbility(hatch);
        grunt.abilities!.AddAbility(Trial.Template());
        Assert.Equal("", trial.Fired);
        grunt.abilities.AddAbility(hatch);
        Assert.Equal("[]", trial.Fired);
    }

    [Theory]
    [InlineData(true, "-[]--")]
    [InlineData(false, "---")]
    public void Enough_of_a_kind_count_once(bool onlyOnce, string fired)
    {
        trial.Watch<OnEntityTransformTrigger>(grunt, trigger => (trigger.onlyOnce, trigger.labelToCheck) = (onlyOnce, "Tank"));
        var told = "";
        for (var x = 1; x <= 3; x++)
        {
            var tank = trial.Alien(x, 1);
            tank.labels.Add("tank");
            GlobalEventsManager.Instance.onPostEntityTransformed.Raise(grunt, tank);
            told += trial.Fired + "-";
        }
        Assert.Equal(fired, told);
    }

    [Fact]
    public void A_change_of_alertness_must_fit_at_both_ends_and_the_first_state_counts_as_one()
    {
        trial.Watch<OnChangeAlertStateTrigger>(grunt, trigger => (trigger.fromAlertState, trigger.toAlertState) =
            (Unit.AlertState.Calm, Unit.AlertState.Calm | Unit.AlertState.Alert));
        Assert.Equal("[]", trial.Fired);
        grunt.unit!.BecomeSuspicious();
        grunt.unit.BecomeAlert();
        grunt.unit.BecomeCalm();
        Assert.Equal("", trial.Fired);
        grunt.unit.BecomeAlert();
        Assert.Equal("[]", trial.Fired);
    }

    [Fact]
    public void Going_from_a_locked_door_counts_only_after_coming_to_that_door()
    {
        Door[] doors = [Template(), Template()];
        trial.Watch<OnDoorAwayTrigger>(grunt);
        Tell(0, true);
        Tell(1, false);
        Assert.Equal("", trial.Fired);
        Tell(0, false);
        Tell(0, false);
        Assert.Equal("[]", trial.Fired);

        trial.Watch<OnDoorReachTrigger>(grunt);
        doors[1].isLocked = false;
        Tell(1, true);
        Tell(0, true);
        Assert.Equal("[]", trial.Fired);

        void Tell(int door, bool isThere) => GlobalEventsManager.Instance.onEntityAtDoor.Raise(grunt, doors[door], isThere);

        static Door Template()
        {
            var door = new SceneObject("Door", new Transform()).Add<Door>();
            door.isLocked = true;
            return door;
        }
    }
}
