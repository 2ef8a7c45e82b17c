/// <summary>The numeric rules by which units turn, walk and arrive.</summary>
public sealed class MathsTests
{
    [Theory]
    [InlineData(1, 0, 0, 90)]
    [InlineData(-1, 5, 1, -45)]
    [InlineData(0, 0, -1, 180)]
    [InlineData(0, 1, 0, 0)]
    public void The_angle_from_north_is_clockwise_on_the_floor_and_0_for_no_direction(float x, float y, float z, float degrees) =>
        Assert.Equal(degrees, Maths.FloorAngle(Vector3.UnitZ, new(x, y, z)), 0.01);

    [Theory]
    [InlineData(30, 30)]
    [InlineData(5000, 90)]
    public void A_turn_goes_by_its_step_and_never_past_its_goal(float step, float reached) =>
        Assert.Equal(reached, Maths.ToAngles(Maths.RotateToward(Quaternion.Identity, Maths.Look(Vector3.UnitX), step)).Y, 0.01);

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.8f)]
    public void Damping_arrives_without_overshooting_also_in_the_long_frames_of_a_skipped_cutscene(float frame)
    {
        float at = 0, speed = 0;
        for (var time = 0f; time < 4; time += frame)
            Assert.InRange(at = Maths.Damp(at, 10, ref speed, time: 0.3f, frame), 0, 10);
        Assert.Equal(10, at, 0.01);
    }
}
