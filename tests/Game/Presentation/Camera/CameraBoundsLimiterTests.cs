public sealed class CameraBoundsLimiterTests
{
    [Theory]
    [InlineData(1, 1, 1, 1)]            // in the first box
    [InlineData(20, 0, 20, 0)]          // where the second begins, whose centre lies off its object
    [InlineData(-30, 1, -17.55f, 1)]     // beyond an outer edge
    [InlineData(60, 60, 37.55f, 17.55f)]
    public void The_camera_looks_at_the_nearest_open_place_that_keeps_the_ground_outside_small(float x, float z, float seenX, float seenZ)
    {
        using var run = new CameraRun();
        Box(new(0, 0, 0), new(40, 9, 40));
        Box(new(30, 0, 0), new(20, 9, 40));

        run.LookAt(new(x, 0, z));
        Assert.Equal(0, Vector3.Distance(new(seenX, 0, seenZ), run.Point), 0.1f);

        // Nobody waits for a place that it can't look at.
        var unit = run.Place(x, z);
        var track = TrackingCam.Instance.BeginTracking(unit, unit.Transform, "Test");
        run.Until(() => !TrackingCam.Instance.IsPanning(track), seconds: 1);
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
