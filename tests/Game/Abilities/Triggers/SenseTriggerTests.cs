using Game.Abilities.Triggers;
using static TargetConfig.EffectTargetTypes;
using static Game.Abilities.Triggers.OnSeeTrigger;

public sealed class SenseTriggerTests : IDisposable
{
    const string seen = "[TriggerTarget=Grunt]";

    readonly Trial trial = new();
    readonly Entity guard;

    /// <summary>He looks east, and sees all from the third column on but nothing of the first.</summary>
    public SenseTriggerTests()
    {
        guard = trial.Human(1, 1);
        guard.vision!.angle.Value = 100;
        trial.Arena.Frames(2);
        Turn(90);
    }

    public void Dispose() => trial.Dispose();

    void Turn(float heading)
    {
        guard.Transform.Rotation = Maths.Yaw(heading);
        guard.vision!.ForceUpdateVision();
    }

    void Watch(SeeType what, Action<OnSeeTrigger>? more = null) => trial.Watch<OnSeeTrigger>(guard, trigger =>
    {
        (trigger.sightTriggers, trigger.targetTypes.targetTypes) = (what, Enemy);
        more?.Invoke(trigger);
    });

    [Theory]
    [InlineData(SeeType.OnEnterVision, false, seen + seen)]
    [InlineData(SeeType.OnEnterVision, true, seen)]
    [InlineData(SeeType.OnFirstEnterVision, false, seen)]
    public void Who_comes_into_sight_twice(SeeType what, bool oncePerTurn, string fired)
    {
        var grunt = trial.Alien(0, 2);
        Watch(what, trigger => trigger.oncePerTurn = oncePerTurn);
        foreach (var x in (int[])[2, 0, 2, 0])
            trial.Walk(grunt, x, 2);
        Assert.Equal(fired, trial.Fired);

        guard.OnTurnStart();
        trial.Walk(grunt, 2, 2);
        Assert.Equal(what == SeeType.OnEnterVision ? seen : "", trial.Fired);
    }

    [Fact]
    public void A_second_enemy_is_ignored_only_while_the_first_lives_and_a_cutscene_blinds()
    {
        Watch(SeeType.OnEnterVision, trigger => trigger.ignoreIfEnemiesInVision = true);
        var first = trial.Alien(3, 0, "First");
        trial.Alien(3, 2, "Second").health.data.Value = 0;
        first.health.data.Value = 0;
        Cutscene.current = new SceneObject("Scene").Add<Cutscene>();
        trial.Alien(4, 0).health.data.Value = 0;
        Cutscene.current = null;
        trial.Alien(4, 2, "Last");
        Assert.Equal("[TriggerTarget=Alien][TriggerTarget=Alien]", trial.Fired);
    }

    [Fact]
    public void Who_comes_into_sight_during_a_film_is_noticed_when_it_is_over()
    {
        Watch(SeeType.OnEnterVision);
        Cutscene.current = new SceneObject("Scene").Add<Cutscene>();
        trial.Alien(3, 1);
        trial.Arena.Frames(2);
        Assert.Equal("", trial.Fired);

        Cutscene.current = null;
        trial.Arena.Frames(2);
        Assert.Equal(seen, trial.Fired);
    }

    [Fact]
    public void Walking_out_of_sight_is_told_from_being_turned_away_from()
    {
        var grunt = trial.Alien(2, 2);
        Watch(SeeType.OnLeaveVision, trigger => trigger.onlyIfLeftVisionByMoving = true);
        Turn(200);
        Turn(90);
        Assert.Equal("", trial.Fired);
        trial.Walk(grunt, 1, 2);
        Assert.StartsWith(seen, trial.Fired);
    }

    [Fact]
    public void A_death_is_seen_only_in_sight()
    {
        Entity[] friends = [trial.Human(3, 1, "Before"), trial.Human(0, 1, "Behind")];
        Watch(0, trigger => trigger.targetTypes.targetTypes = IsDead);
        foreach (var friend in friends)
            friend.health.data.Value = 0;
        Assert.Equal("[TriggerTarget=Before]", trial.Fired);
    }

    [Fact]
    public void Only_those_with_a_named_label_are_missed()
    {
        trial.Alien(3, 0, "Other");
        trial.Alien(3, 2).labels.Add("Small");
        trial.Watch<OnLeaveSightTrigger>(guard, trigger =>
            (trigger.targetTypes.targetTypes, trigger.labels) = (Enemy, ["small"]));
        Turn(270);
        Assert.Equal(seen, trial.Fired);
    }

    [Fact]
    public void A_sound_hands_over_its_tile()
    {
        trial.Watch<OnSoundHeardTrigger>(guard, trigger => trigger.onlyIfInvestigatable = true);
        guard.events.onSoundHeard.Raise(guard.Object, trial.Arena[3, 0].tile, HearingSystem.SoundType.Standard);
        guard.events.onSoundHeard.Raise(guard.Object, trial.Arena[4, 2].tile, HearingSystem.SoundType.Investigatable);
        Assert.Equal("[TriggerTarget=4,2]", trial.Fired);
    }

    [Fact]
    public void The_last_place_of_an_enemy_is_a_destination_before_any_other()
    {
        var grunt = trial.Alien(0, 0);
        trial.Watch<OnReachedDestinationTrigger>(guard, trigger => Trial.Shape(trigger.triggerArea, User, radius: 1));
        guard.unit!.EntityLeftVision(grunt, trial.Arena[5, 1].tile);
        guard.unit.investigateTileList.Add(trial.Arena[2, 0].tile);
        trial.Walk(guard, 3, 1);
        Assert.Equal("", trial.Fired);
        trial.Walk(guard, 4, 1);
        Assert.Equal("[TriggerTarget=Guard]", trial.Fired);
    }
}
