public sealed class TrackingCamTests
{
    [Fact]
    public void The_camera_comes_to_whoever_was_announced_last_and_goes_back_when_that_is_over()
    {
        using var run = new CameraRun();
        var cam = TrackingCam.Instance;
        var (guard, other) = (run.Place(12, 0), run.Place(0, 9));

        var first = cam.BeginTracking(guard, guard.Transform, "Test");
        Assert.True(cam.IsPanning(first));
        run.Until(() => !cam.IsPanning(first), seconds: 3);
        Assert.Equal(12, run.Point.X, 0.1f);

        var second = cam.BeginTracking(other, other.Transform, "Test");
        run.Until(() => !cam.IsPanning(second), seconds: 3);
        Assert.True(cam.IsPanning(first));
        cam.EndTracking(second);
        run.Until(() => !cam.IsPanning(first), seconds: 3);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(12, true)]
    public void Under_a_mouse_the_player_is_only_taken_to_what_he_wouldnt_see_and_then_back(float at, bool isTaken)
    {
        using var run = new CameraRun();
        Signals.Press(Key.MouseLeft);
        run.Frames(1);
        var (cam, guard) = (TrackingCam.Instance, run.Place(at, 0));

        var track = cam.BeginTracking(guard, guard.Transform, "Test");
        Assert.Equal(isTaken, cam.IsPanning(track));
        run.Until(() => !cam.IsPanning(track), seconds: 3);

        Assert.Equal(isTaken ? at : 0, run.Point.X, 0.1f);
        cam.EndTracking(track);
        run.Seconds(3);
        Assert.Equal(0, run.Point.X, 0.01f);
    }

    [Fact]
    public void Nobody_waits_for_a_look_at_what_cannot_be_seen()
    {
        using var run = new CameraRun();
        var cam = TrackingCam.Instance;
        var (dead, alien, gone) = (run.Place(9, 0), run.Place(9, 0, Faction.Alien), run.Place(9, 0));
        dead.health.data.Value = 0;
        Assert.Null(cam.BeginTracking(dead, dead.Transform, "Test"));
        Assert.Null(cam.BeginTracking(alien, alien.Transform, "Test"));

        var track = cam.BeginTracking(gone, gone.Transform, "Test");
        Assert.True(cam.IsPanning(track));
        gone.Object.DestroyNow();
        Assert.False(cam.IsPanning(track));
        run.Seconds(0.5f);
        Assert.Equal(0, run.Point.Length(), 0.01f);
    }

    [Fact]
    public void A_researcher_is_worth_a_look_only_when_he_is_disturbed()
    {
        using var post = new Post(Post.Unit("Grunt", 9, 4), Post.Unit("Civilian", 4, 1));
        var researcher = post["Civilian"];

        Assert.Null(Watch());
        researcher.unit!.BecomeSuspicious();
        Assert.NotNull(Watch());

        TrackTarget? Watch() => TrackingCam.Instance.BeginWatching(researcher, researcher.Transform, "Test");
    }
}
