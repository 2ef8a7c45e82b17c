public sealed class BodyTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void An_arc_is_the_same_however_long_frames_are(float speedUp)
    {
        using var run = new TestRun();
        var body = new SceneObject("Stone").Add<Body>();
        body.Push(new(2, Body.Gravity / 2, 0));
        Time.Scale = speedUp;
        run.Seconds(1 / speedUp);
        Assert.InRange(Vector3.Distance(new(2, 0, 0), body.Transform.Position), 0, 0.001f);
    }

    [Theory]
    [InlineData(1, 1, 7.5f)]
    [InlineData(3, 1, 2.5f)]
    [InlineData(3, 5, 0.5f)]
    [InlineData(5, 1, 0)]
    public void A_blast_wakes_a_body_and_throws_the_near_and_light_farthest(float away, float mass, float speed)
    {
        using var run = new TestRun();
        var body = new SceneObject("Crate").Add<Body>();
        (body.Transform.Position, body.Mass, body.enabled) = (new(away, 0, 0), mass, false);
        body.AddExplosionForce(500, Vector3.Zero, radius: 4);
        Assert.Equal(speed, body.Speed.X, 0.001f);
        Assert.True(body.enabled);
    }
}
