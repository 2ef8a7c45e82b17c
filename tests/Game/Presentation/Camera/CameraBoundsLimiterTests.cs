public sealed class CameraBoundsLimiterTests
{
    [Theory]
    [InlineData(1, 1, 1, 1)]        // in the first box
    [InlineData(35, 0, 35, 0)]      // in the second, whose centre lies off its object
    [InlineData(-25, 1, -20, 1)]    // to the near edge
    [InlineData(60, 60, 50, 20)]
    public void The_camera_looks_at_the_nearest_open_place(float x, float z, float seenX, float seenZ)
    {
        using var run = new CameraRun();
        Box(new(0, 0, 0), new(40, 9, 40));
        Box(new(37, 0, 0), new(26, 9, 40));

        run.LookAt(new(x, 0, z));
        Assert.Equal(0, Vector3.Distance(new(seenX, 0, seenZ), run.Point), 0.01f);

        // Nobody waits for a place that it can't look at.
        var unit = run.Place(x, z);
        var track = TrackingCam.Instance.BeginTracking(unit, unit.Transform, "Test");
        run.Until(() => !TrackingCam.Instance.IsPanning(track), seconds: 2);
    }

    /// <summary>Beside a wall most of the picture is empty ground.</summary>
    [Theory]
    [InlineData(10, 99, 15.4f)]
    [InlineData(19, 19, 19)]        // where the view was led, to show him something
    [InlineData(19, -99, -15.4f)]
    [InlineData(19, 3, 3)]
    public void The_players_own_way_and_that_to_whom_he_chooses_end_before_an_outer_wall(float from, float to, float end)
    {
        using var run = new CameraRun();
        Box(new(0, 0, 0), new(40, 9, 40));
        run.LookAt(new(from, 0, from));
        CycleUnitsCam.Instance.PanCameraToPointTime(new(to, 0, to));
        run.Seconds(1);
        Assert.Equal((end, end), (MathF.Round(run.Point.X, 1), MathF.Round(run.Point.Z, 1)));
    }

    [Fact]
    public void What_a_lesson_points_at_beside_an_outer_wall_is_in_the_picture_and_not_in_its_middle()
    {
        using var run = new CameraRun();
        Box(new(0, 0, 0), new(40, 9, 40));
        var point = new SceneObject("Point").Add<FocusPoint>();
        point.focusTargetTransform = run.Place(19, 19).Transform;
        point.panTime = 2;
        FocusPointCam.Instance.SetCurrent(point);
        run.Seconds(1.9f);
        Assert.True(FocusPointCam.Instance.IsOverriding);
        run.Seconds(0.2f);
        Assert.False(FocusPointCam.Instance.IsOverriding);
        Assert.Equal((15.4f, 15.4f), (MathF.Round(run.Point.X, 1), MathF.Round(run.Point.Z, 1)));
    }

    /// <summary>The closer it is, the nearer to the wall it may look.</summary>
    [Fact]
    public void Who_zooms_on_the_way_to_an_outer_wall_does_not_hold_the_battle_up()
    {
        using var run = new CameraRun();
        Box(new(0, 0, 0), new(40, 9, 40));
        LookAtPointCam.Instance.CurrentZoom = 0;
        var point = new SceneObject("Point").Add<FocusPoint>();
        point.focusTargetTransform = run.Place(19, 19).Transform;
        run.LookAt(CameraBoundsLimiter.ToShow(new(19, 0, 19)) - 0.1f * Vector3.UnitX);
        FocusPointCam.Instance.SetCurrent(point);
        LookAtPointCam.Instance.TargetZoom = LookAtPointCam.Instance.TotalZoomDistance;
        run.Until(() => !FocusPointCam.Instance.IsOverriding, seconds: 2);
    }

    [Theory]
    [InlineData("Level_0_Training")]
    [InlineData("Level_Outpost")]
    [InlineData("Level_1_Mission01")]
    [InlineData("Level_Archive")]
    [InlineData("Level_Cableway")]
    [InlineData("Level_3_Reactor")]
    public void Whoever_is_chosen_can_be_clicked_in_every_corner_of_a_level(string level)
    {
        using var run = Raid.Begin(level);
        Tarnwick.FindInteractableObjects.Instance.Select(LifeformManager.Instance.Matriarch!.Object);
        var floor = Scenes.All<Tile>().FindAll(tile => tile.InRoom).ConvertAll(tile => tile.Transform.Position);
        foreach (var heading in (int[])[0, 90, 180, 270])
        {
            LookAtPointCam.Instance.TargetAngle = heading;
            run.Seconds(1);
            run.UntilOrdersAreTaken();
            foreach (var (east, north) in (ValueTuple<int, int>[])[(1, 1), (1, -1), (-1, 1), (-1, -1)])
            {
                var corner = floor.MaxBy(tile => tile.X * east + tile.Z * north);
                CycleUnitsCam.Instance.PanCameraToPointTime(corner);
                run.Seconds(0.5f);
                var seen = Camera.Main!.ToScreen(corner).AsVector2();
                Assert.InRange(seen.X, 0, Screen.Width);
                Assert.InRange(seen.Y, 0, Screen.Height);
                Assert.False(Interface.At(seen).Alive(), $"{corner} lies below a control");
            }
        }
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
