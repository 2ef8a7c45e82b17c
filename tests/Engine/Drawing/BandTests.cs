public sealed class BandTests
{
    [Fact]
    public void A_wake_is_as_long_as_the_way_of_its_life_and_goes_when_its_object_rests()
    {
        using var run = new TestRun();
        var trail = new SceneObject("Shot").Add<TrailRenderer>();
        trail.Life = 0.25f;
        for (var i = 0; i < 60; i++)
        {
            trail.Transform.Position += Vector3.UnitX * 0.2f;
            run.Frames(1);
        }
        Assert.Equal(12, trail.Knots[0].At.X, 0.01f);
        Assert.Equal(9, trail.Knots[^1].At.X, 0.01f);
        Assert.True(trail.Bounds is { Low.X: < 9, High.X: > 12 and < 13 });

        run.Seconds(0.3f);
        Assert.False(trail.HasShape);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.05f, 1)]
    [InlineData(1, 5)]
    public void Every_strand_of_a_bolt_joins_its_two_ends_by_a_way_that_changes(float throttle, int strands)
    {
        using var run = new TestRun();
        var bolt = new SceneObject("Bolt").Add<LightningBolt>();
        (bolt.Receiver, bolt.Throttle) = (new SceneObject("Rod").Transform, throttle);
        bolt.Receiver.Position = new(3, 0, 0);
        var knots = bolt.Knots.ToArray();
        run.Seconds(0.1f);

        Assert.Equal(strands, knots.Count(knot => knot.Begins && knot.At == Vector3.Zero));
        Assert.Equal(strands, knots.Count(knot => knot.At == bolt.Receiver.Position));
        Assert.All(knots, knot => Assert.InRange((knot.At with { X = 0 }).Length(), 0, bolt.Stray * 1.5f));
        Assert.Equal(strands == 0, knots.SequenceEqual(bolt.Knots.ToArray()));
    }
}
