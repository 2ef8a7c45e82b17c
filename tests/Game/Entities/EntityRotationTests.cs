/*
 * Checks how long a unit takes to turn and when it does not turn at all. The tests run the
 * RotateToFace routine on a living unit from MakeUnit, with an angle or an object as its aim, and
 * read whether it is done and which way the unit faces.
 */
using Method = EntityRotation.RotationMethod;

public sealed class EntityRotationTests
{
    [Theory]
    [InlineData(Method.Smart, false, 1)]
    [InlineData(Method.Snap, false, 0)]
    [InlineData(Method.Smart, true, 0)]
    public void A_turn_takes_a_second_for_who_can_see_it(Method method, bool isHidden, float seconds)
    {
        using var run = new TestRun();
        var unit = MakeUnit();
        unit.animationConfig!.IsInvisible = isHidden;

        var turn = unit.Run(unit.rotation.RotateToFace(method, 90));
        // The two waits add up to 1.1 times the expected time, so a turn of a second must still
        // run at 0.9 and be over at 1.1. For 0 it has to be done at once.
        run.Seconds(seconds * 0.9f);
        Assert.Equal(seconds == 0, turn.IsDone);
        run.Seconds(seconds * 0.2f);

        Assert.True(turn.IsDone);
        Assert.Equal(90, unit.Transform.Angles.Y, 0.01f);
    }

    [Fact]
    public void The_dead_do_not_turn_and_nobody_turns_to_where_he_stands()
    {
        using var run = new TestRun();
        var unit = MakeUnit();
        unit.Transform.Angles = new(0, 30, 0);
        // The new object lies at the origin like the unit, so there is no direction to turn to and
        // the angle stays at 30.
        Assert.True(unit.Run(unit.rotation.RotateToFace(Method.Smart, new SceneObject("Here"))).IsDone);
        unit.health.data.Value = 0;
        Assert.True(unit.Run(unit.rotation.RotateToFace(Method.Smart, 90)).IsDone);
        Assert.Equal(30, unit.Transform.Angles.Y, 0.01f);
    }

    static Entity MakeUnit()
    {
        var made = new SceneObject("Someone");
        made.Add<EntityAnimationConfig>();
        var unit = made.Add<Entity>();
        unit.SetHealth(1);
        return unit;
    }
}
