public sealed class CameraBoundsLimiterTests
{
    [Theory]
    [InlineData(1, 1, 1, 1)]        // in the first box
    [InlineData(7, 0, 7, 0)]        // in the second, whose centre lies off its object
    [InlineData(-5, 1, -2, 1)]      // to the near edge
    [InlineData(20, 20, 8, 2)]
    public void The_camera_looks_at_the_nearest_open_place(float x, float z, float seenX, float seenZ)
    {
        using var run = new CameraRun();
        Box(new(0, 0, 0), new(4, 9, 4));
        Box(new(7, 0, 0), new(2, 9, 4));

        run.LookAt(new(x, 0, z));
        Assert.Equal(0, Vector3.Distance(new(seenX, 0, seenZ), run.Point), 0.01f);

        // Nobody waits for a place that it can't look at.
        var unit = run.Place(x, z);
        var track = TrackingCam.Instance.BeginTracking(unit, unit.Transform, "Test");
        run.Until(() => !TrackingCam.Instance.IsPanning(track), seconds: 1);
    }

    /// <summary>Beside a wall most of the picture is empty ground.</summary>
    [Theory]
    [InlineData(10, 99, 17.5f)]
    [InlineData(19, 99, 19)]        // where the view was led, to show him something
    [InlineData(19, 3, 3)]
    public void The_players_own_way_ends_before_an_outer_wall(float from, float to, float end)
    {
        using var run = new CameraRun();
        Box(new(0, 0, 0), new(40, 9, 40));
        run.LookAt(new(from, 0, 0));
        Assert.Equal(end, CameraBoundsLimiter.Follow(new(from, 0, 0), new(to, 0, 0)).X, 0.5f);
    }

    [Fact]
    public void It_follows_a_unit_across_a_part_of_the_map_that_is_not_open()
    {
        using var run = new CameraRun();
        Box(new(0, 0, 0), new(4, 9, 4));
        Box(new(12, 0, 0), new(4, 9, 4));

        var unit = run.Place(12, 1);
        var track = TrackingCam.Instance.BeginTracking(unit, unit.Transform, "Test");
        track!.forceTracking = true;

        run.Until(() => !TrackingCam.Instance.IsPanning(track), seconds: 3);
        Assert.Equal(12, run.Point.X, 0.1f);
    }

    static void Box(Vector3 centre, Vector3 size)
    {
        var box = new SceneObject("Bound").Add<BoxCollider>();
        (box.Centre, box.Size) = (centre, size);
        CameraBoundsLimiter.Instance!.AddBoundToList(box);
    }
}
