public sealed class UnitFollowAtCommandTests
{
    [Fact]
    public void Two_quick_attacks_bring_the_camera_close_once_and_back_again()
    {
        using var run = new CameraRun();
        var (orbit, news) = (LookAtPointCam.Instance, GlobalEventsManager.Instance);
        var (alien, guard) = (run.Place(1, 0, Faction.Alien), run.Place(2, 0));
        orbit.TargetZoom = 1;

        for (var i = 0; i < 2; i++)
        {
            news.onPreEntityAttacked.Raise(alien, guard, default);
            run.Seconds(0.6f);
            Assert.True(orbit.CurrentZoom > 5);
            news.onPostEntityAttacked.Raise(alien, guard);
            run.Seconds(0.6f);
            Assert.True(orbit.CurrentZoom > 5);
        }
        // The way back slows down towards its end.
        run.Seconds(5);
        Assert.Equal(1, orbit.CurrentZoom, 0.05f);
    }

    [Fact]
    public void A_shot_from_afar_is_watched_from_close_by_with_its_victim_in_the_picture_wherever_he_stands()
    {
        using var run = new CameraRun();
        GlobalEventsManager.Instance.onPreEntityAttacked.Raise(run.Place(0, 0), run.Place(5, 0, Faction.Alien), default);
        var orbit = LookAtPointCam.Instance;

        run.Until(() => orbit.TotalZoomDistance - orbit.CurrentZoom < 0.01f, seconds: 10);

        for (var heading = 0; heading < 360; heading += 45)
        {
            var seen = Camera.Main!.ToScreen(Vector3.Transform(new(0, 0.5f, 5), Maths.Yaw(heading)));
            Assert.InRange(seen.Y, 0.05f * Screen.Height, 0.95f * Screen.Height);
        }
    }

    [Fact]
    public void The_camera_goes_along_with_the_players_own_units_only()
    {
        using var run = new CameraRun();
        var news = GlobalEventsManager.Instance;
        news.onUnitCommand.Raise(run.Place(9, 0), true);
        run.Seconds(0.5f);
        Assert.Equal(0, run.Point.X, 0.01f);

        var alien = run.Place(9, 0, Faction.Alien);
        news.onUnitCommand.Raise(alien, true);
        run.Seconds(0.5f);
        var near = run.Point.X;
        Assert.True(near > 0.5f);
        news.onUnitCommand.Raise(alien, false);
        run.Seconds(0.5f);
        Assert.Equal(near, run.Point.X, 0.1f);

        news.OnEntitySelected1.Raise(alien);
        run.Until(() => MathF.Abs(run.Point.X - 9) < 0.01f, seconds: 1);
    }

    /// <summary>Else the next click lands on another tile than the one that was seen there.</summary>
    [Theory]
    [InlineData(2, false, 0)]
    [InlineData(10, false, 10)]
    [InlineData(2, true, 2)]
    public void Under_a_mouse_the_view_goes_only_to_who_is_near_its_edge_or_behind_a_panel(float at, bool isCovered, float view)
    {
        using var run = new CameraRun();
        if (isCovered)
            new SceneObject("Panel").Add<Canvas>().Object.Add<Picture>();
        Signals.Press(Key.MouseLeft);
        run.Frames(1);
        var (alien, guard, news) = (run.Place(at, 0, Faction.Alien), run.Place(at + 1, 0), GlobalEventsManager.Instance);

        news.OnEntitySelected1.Raise(alien);
        run.Seconds(1);
        Assert.Equal(view, run.Point.X, 0.01f);

        news.onUnitCommand.Raise(alien, true);
        news.onPreEntityAttacked.Raise(alien, guard, default);
        run.Seconds(1);
        Assert.True(LookAtPointCam.Instance.CurrentZoom > 5);
        news.onPostEntityAttacked.Raise(alien, guard);
        run.Seconds(3);
        Assert.Equal(view, run.Point.X, 0.01f);
    }

    [Theory]
    [InlineData("nothing", 0)]
    [InlineData("only watches a guard who has noticed it", 0)]
    [InlineData("chooses another", 15)]
    [InlineData("chooses another whom he has seen before", 0)]
    [InlineData("moves the view", -4)]
    [InlineData("moves the view and chooses another whom he has seen before", 6)]
    public void Under_a_mouse_the_camera_comes_close_to_a_blow_and_then_goes_back_unless_the_player(string does, float end)
    {
        using var run = new CameraRun();
        Signals.Press(Key.MouseLeft);
        run.Frames(1);
        Signals.Release(Key.MouseLeft);
        var (alien, guard, news) = (run.Place(-4, 0, Faction.Alien), run.Place(-4, 1), GlobalEventsManager.Instance);

        news.onPreEntityAttacked.Raise(alien, guard, default);
        run.Seconds(1);
        Assert.Equal(-4, run.Point.X, 0.01f);
        news.onPostEntityAttacked.Raise(alien, guard);
        run.Seconds(0.3f);
        if (does.StartsWith("moves the view"))
            LookAtPointInputCam.Instance.RotateCameraClockwise();
        if (does.StartsWith("only watches"))
        {
            var witness = run.Place(-8, 0);
            var watched = TrackingCam.Instance.BeginTracking(witness, witness.Transform, "He turns round.");
            run.Seconds(1.5f);
            TrackingCam.Instance.EndTracking(watched);
        }
        else if (does.Contains("chooses another"))
            news.OnEntitySelected1.Raise(run.Place(does == "chooses another" ? 15 : 6, 0, Faction.Alien));
        run.Seconds(3);

        Assert.Equal(end, run.Point.X, 0.01f);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(12)]
    public void Under_a_mouse_the_player_also_finds_his_view_again_when_a_guard_has_shot_in_his_turn(float at)
    {
        using var run = new CameraRun();
        Signals.Press(Key.MouseLeft);
        run.Frames(1);
        var (guard, alien, news) = (run.Place(at, 0), run.Place(1, 0, Faction.Alien), GlobalEventsManager.Instance);
        var watched = TrackingCam.Instance.BeginTracking(guard, guard.Transform, "He shoots.");
        run.Until(() => !TrackingCam.Instance.IsPanning(watched), seconds: 3);

        news.onPreEntityAttacked.Raise(guard, alien, default);
        run.Seconds(1);
        Assert.True(run.Point.X > 0.5f);
        news.onPostEntityAttacked.Raise(guard, alien);
        TrackingCam.Instance.EndTracking(watched);
        run.Seconds(3);

        Assert.Equal(0, run.Point.X, 0.01f);
    }

    [Theory]
    [InlineData(Device.Touch, 0.8f)]
    [InlineData(Device.Mouse, 0)]
    public void The_camera_glances_at_the_end_of_a_path_but_not_under_a_mouse(Device device, float way)
    {
        using var run = new CameraRun();
        if (device == Device.Touch)
            Signals.Touch(0, new(640, 360));
        else
            Signals.Press(Key.MouseLeft);
        run.Frames(1);
        var end = Templates.Get("grid/Tile")!.Copy(new Vector3(9, 0, 0), Quaternion.Identity).Get<Tile>()!;
        GlobalEventsManager.Instance.onPathPredict.Raise(run.Place(0, 0, Faction.Alien), end);
        run.Seconds(1);
        Assert.Equal(way, run.Point.X, 0.05f);
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(0)]
    public void A_pan_takes_its_time_and_lets_go(float seconds)
    {
        using var run = new CameraRun();
        var pan = CycleUnitsCam.Instance;
        pan.PanCameraToPointTime(new(0, 0, 99), 3);
        run.Frames(3);
        var start = run.Point;
        pan.PanCameraToPointTime(new(10, 0, 0), seconds);
        run.Seconds(seconds / 2);
        run.Frames(1);
        Assert.Equal(0, Vector3.Distance(Vector3.Lerp(start, new(10, 0, 0), seconds == 0 ? 1 : 0.5f), run.Point), 0.5f);
        run.Seconds(seconds / 2);
        run.Frames(2);
        Assert.Equal((10, false), (MathF.Round(run.Point.X, 3), pan.IsOverriding));
    }

    /// <summary>A click while the view glides lands beside what was meant.</summary>
    [Fact]
    public void A_selected_unit_is_in_view_within_a_third_of_a_second_also_where_there_are_few_pictures()
    {
        using var run = new CameraRun();
        CycleUnitsCam.Instance.PanCameraToPointTime(new(10, 0, 0));
        Loop.Frame(1 / 3f);
        Assert.Equal(10, run.Point.X, 0.001f);
    }
}
