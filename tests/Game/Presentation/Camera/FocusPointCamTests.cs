public sealed class FocusPointCamTests
{
    static FocusPointCam Cam => FocusPointCam.Instance;

    [Theory]
    [InlineData(FocusPoint.PanMethod.SetTime, 0, 2)]
    [InlineData(FocusPoint.PanMethod.SetSpeed, 0, 3)]
    [InlineData(FocusPoint.PanMethod.SetTime, 1, 3)]
    public void A_point_has_the_camera_for_the_way_and_the_rest_whoever_hands_it_over(
        FocusPoint.PanMethod method, float linger, float seconds)
    {
        using var run = new CameraRun();
        foreach (var begins in new[] { true, false })
        {
            run.LookAt(Vector3.Zero);
            var point = Point(run.Place(12, 0));
            (point.panMethod, point.panTime, point.camSpeed, point.lingerTime) = (method, 2, 4, linger);
            if (begins)
                point.Begin();
            else
                Cam.SetCurrent(point);

            run.Seconds(seconds - 0.1f);
            Assert.Same(point, Cam.focus);
            run.Seconds(0.2f);
            Assert.Null(Cam.focus);
            Assert.Equal(12, run.Point.X, 0.1f);
        }
    }

    [Fact]
    public void Points_wait_for_each_other_and_each_tells_of_its_stages()
    {
        using var run = new CameraRun();
        var stages = new List<string>();
        foreach (var (name, x) in new[] { ("first", 5f), ("second", 9f) })
        {
            var point = Point(run.Place(x, 0));
            point.lingerTime = 0.5f;
            point.onBegin.Add(() => stages.Add($"{name} begins"));
            point.onFinish.Add(() => stages.Add($"{name} at {run.Point.X:0}"));
            point.onLingerFinish.Add(() => stages.Add($"{name} ends"));
            point.Begin();
        }
        run.Seconds(4);
        Assert.Equal(
            ["first begins", "first at 5", "first ends", "second begins", "second at 9", "second ends"], stages);
    }

    [Fact]
    public void New_units_are_visited_from_one_to_the_next()
    {
        using var run = new CameraRun();
        var seen = new List<string>();
        var point = Point(run.Place(0, 0));
        point.lingerTime = 30;
        List<Entity> units = [];
        foreach (var (name, x) in new[] { ("A", 0f), ("B", 10f), ("gone", 5f), ("C", 1f) })
        {
            var unit = run.Place(x, 0);
            unit.events.onCameraPan.Add(() => seen.Add(name));
            units.Add(unit);
        }
        Cam.PanCamera(units, point);
        units[2].Object.DestroyNow();

        run.Until(() => !Cam.focus.Alive(), seconds: 4);
        Assert.Equal(["A", "C", "B"], seen);
        Cam.PanCamera([], point);
        Cam.PanCamera([units[2]], point);
        Assert.False(Cam.focus.Alive());
    }

    [Fact]
    public void What_the_camera_cannot_reach_does_not_keep_it()
    {
        using var run = new CameraRun();
        var (runner, gone) = (run.Place(5, 0), run.Place(5, 0));

        Cam.SetCurrent(Point(runner));
        for (var i = 0; i < 60 * 8 && Cam.focus.Alive(); i++)
        {
            runner.Transform.Position += new Vector3(0.5f, 0, 0);
            run.Frames(1);
        }
        Assert.False(Cam.focus.Alive());

        Cam.SetCurrent(Point(gone));
        gone.Object.DestroyNow();
        run.Frames(2);
        Assert.False(Cam.focus.Alive());
    }

    [Fact]
    public void What_moves_on_slowly_is_reached_as_soon_as_the_camera_has_caught_up()
    {
        using var run = new CameraRun();
        var walker = run.Place(5, 0);
        var point = Point(walker);
        (point.panMethod, point.camSpeed) = (FocusPoint.PanMethod.SetSpeed, 10);
        Cam.SetCurrent(point);
        for (var i = 0; i < 60 && Cam.focus.Alive(); i++)
        {
            walker.Transform.Position += new Vector3(0.05f, 0, 0);
            run.Frames(1);
        }
        Assert.False(Cam.focus.Alive());
    }

    [Fact]
    public void A_jump_that_begins_in_a_pause_comes_when_the_battle_goes_on()
    {
        using var run = new CameraRun();
        var point = Point(run.Place(12, 0));
        point.panTime = 0;
        Engine.Time.Scale = 0;
        run.Frames(1);
        Cam.SetCurrent(point);
        run.Frames(3);
        Engine.Time.Scale = 1;
        run.Frames(3);
        Assert.Equal((12, false), (MathF.Round(run.Point.X, 2), Cam.focus.Alive()));
    }

    [Theory]
    [InlineData("skipped")]
    [InlineData("overridden")]
    public void A_cutscene_does_not_wait_for_a_slow_pan(string how)
    {
        using var run = new CameraRun();
        var point = Point(run.Place(12, 0));
        point.panTime = 5;
        if (how == "skipped")
            ((Cutscene.current = new SceneObject("Cutscene").Add<Cutscene>()).skipping, Time.Scale) = (true, Cutscene.SkipTimeSpeed);
        else
            CutsceneCam.Instance.SetCutsceneTransform(new SceneObject("Dolly").Transform);
        Cam.SetCurrent(point);
        run.Until(() => !Cam.focus.Alive(), seconds: 0.2f);
        Assert.True(point.finished);
    }

    [Theory]
    [InlineData(TurnManager.TurnType.Any, true)]
    [InlineData(TurnManager.TurnType.Human, false)]
    public void A_point_waits_for_its_turn(TurnManager.TurnType turn, bool goesAtOnce)
    {
        using var run = new CameraRun();
        var point = Point(run.Place(12, 0));
        point.turnRestriction = turn;
        Arena.Turn(TurnManager.TurnType.Alien);

        point.Begin();
        run.Frames(2);
        Assert.Equal(goesAtOnce, Cam.focus == point);
        Arena.Turn(TurnManager.TurnType.Human);

        run.Until(() => point.finished, seconds: 2);
    }

    [Fact]
    public void A_spent_point_counts_as_finished_but_not_while_its_one_visit_lasts()
    {
        using var run = new CameraRun();
        var point = Point(run.Place(12, 0));
        (point.singleFocus, point.lingerTime) = (true, 1);
        var (visits, rests) = (point.onBegin.Counted(), point.onLingerFinish.Counted());

        point.Begin();
        point.Begin();
        Assert.False(point.IsFinishedLinger);
        run.Until(() => rests() == 1, seconds: 3);
        point.finished = false;
        point.Begin();

        Assert.Equal((true, 1, false), (point.IsFinishedLinger, visits(), Cam.IsOverriding));
    }

    [Fact]
    public void A_rest_may_bring_the_camera_closer_for_a_while()
    {
        using var run = new CameraRun();
        var (orbit, point) = (LookAtPointCam.Instance, Point(run.Place(0, 0)));
        orbit.CurrentZoom = 0;
        (point.lingerTime, point.ZoomOnLinger, point.additionalZoom, point.zoomLingerTime) = (2, true, 0.5f, 1.5f);
        Cam.SetCurrent(point);
        run.Seconds(1.4f);
        Assert.Equal(orbit.TotalZoomDistance / 2, orbit.CurrentZoom, 0.1f);
        run.Seconds(1.5f);
        Assert.Equal(0, orbit.CurrentZoom, 0.1f);
    }

    static FocusPoint Point(Entity at)
    {
        var point = new SceneObject("Point").Add<FocusPoint>();
        point.focusTargetTransform = at.Transform;
        return point;
    }
}
