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
        var limiter = CameraBoundsLimiter.Instance!;
        Box(new(0, 0, 0), new(4, 9, 4));
        Box(new(7, 0, 0), new(2, 9, 4));

        run.LookAt(new(x, 0, z));
        Assert.Equal(0, Vector3.Distance(new(seenX, 0, seenZ), run.Point), 0.01f);

        // Nobody waits for a place that it can't look at.
        var unit = run.Place(x, z);
        var track = TrackingCam.Instance.BeginTracking(unit, unit.Transform, "Test");
        run.Until(() => !TrackingCam.Instance.IsPanning(track), seconds: 1);

        void Box(Vector3 centre, Vector3 size)
        {
            var box = new SceneObject("Bound").Add<BoxCollider>();
            (box.Centre, box.Size) = (centre, size);
            limiter.AddBoundToList(box);
        }
    }
}
