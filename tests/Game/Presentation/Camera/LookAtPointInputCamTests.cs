public sealed class LookAtPointInputCamTests
{
    static LookAtPointCam Orbit => LookAtPointCam.Instance;
    static Camera Eye => CameraManager.Instance.mainCamera;

    [Fact]
    public void Keys_move_turn_and_raise_the_camera_as_it_stands()
    {
        using var run = new CameraRun();
        run.Hold(Key.W, 0.5f);
        Assert.Equal(45, Maths.FloorAngle(Vector3.UnitZ, run.Point), 1f);
        Assert.Equal(Orbit.movementSpeed * 0.5f, run.Point.Length(), 0.5f);

        run.Hold(Key.E, 0.7f);
        run.LookAt(Vector3.Zero);
        run.Hold(Key.W, 0.5f);
        Assert.Equal(135, Maths.FloorAngle(Vector3.UnitZ, run.Point), 1f);
        run.Hold(Key.Q, 0.7f);
        Assert.Equal(0, Orbit.TargetAngle);

        var height = Orbit.zoomBounds.Y;
        Orbit.CurrentZoom = 0;
        run.Frames(1);
        Assert.Equal(height, Eye.Transform.Position.Y, 0.01f);
        for (var i = 0; i < 20; i++)
            run.Hold(Key.PageUp, 0.1f);
        run.Seconds(2);
        Assert.Equal(Orbit.zoomBounds.X, Eye.Transform.Position.Y, 0.1f);
    }

    [Fact]
    public void It_takes_the_nearest_heading_and_the_buttons_turn_it_at_most_twice_a_second()
    {
        using var run = new CameraRun();
        var rig = CameraManager.Instance.mainPosition;
        rig.Rotation = Maths.Yaw(130);
        Orbit.Reset();
        Assert.Equal(90, Orbit.TargetAngle);
        Assert.Equal(135, Maths.ToAngles(rig.Rotation).Y, 0.01f);

        var button = new SceneObject("Button").Add<RotateCameraButton>();
        button.RotateAntiClockwise();
        run.Seconds(0.4f);
        button.RotateAntiClockwise();
        Assert.Equal(180, Orbit.TargetAngle);
        run.Seconds(0.2f);
        button.RotateClockwise();
        Assert.Equal(90, Orbit.TargetAngle);
    }

    [Fact]
    public void The_wheel_narrows_the_view_to_stay_and_a_drag_takes_the_floor_along()
    {
        using var run = new CameraRun();
        var wide = Eye.FieldOfView;
        var list = new SceneObject("List").Add<Canvas>().Object.Add<Picture>();
        run.Frames(1);
        Signals.Set(Key.WheelUp, 2);
        run.Seconds(1);
        Assert.Equal(wide, Eye.FieldOfView);
        list.Object.DestroyNow();

        Signals.Set(Key.WheelUp, 2);
        run.Seconds(1);
        Assert.InRange(Eye.FieldOfView, CameraManager.Instance.minFov, wide - 1);

        Signals.Point(new(700, 300));
        run.Frames(1);
        var held = Eye.RayAt(Input.Pointer).AtHeight(0)!.Value;
        Signals.Press(Key.MouseRight);
        run.Frames(1);
        for (var i = 1; i <= 10; i++)
        {
            Signals.Point(new(700 - 30 * i, 300 + 20 * i));
            run.Frames(1);
        }
        Assert.Equal(0, Vector3.Distance(held, Eye.RayAt(Input.Pointer).AtHeight(0)!.Value), 0.02f);
        Assert.True(run.Point.Length() > 1);
    }

    [Theory]
    [InlineData(Key.W, true)]
    [InlineData(Key.MouseRight, false)]
    public void A_pointer_that_rests_on_a_panel_holds_up_no_key_but_drags_nothing(Key key, bool moves)
    {
        using var run = new CameraRun();
        new SceneObject("Panel").Add<Canvas>().Object.Add<Picture>();
        Signals.Point(new(640, 360));
        run.Frames(1);

        Signals.Press(key);
        run.Frames(1);
        Signals.Point(new(500, 360));
        run.Seconds(0.3f);

        Assert.Equal(moves, run.Point.Length() > 0.5f);
    }

    public static TheoryData<string, Action> Obstacles => new()
    {
        { "the other side's turn", () => Arena.Turn(TurnManager.TurnType.Human) },
        { "a menu", () => new SceneObject("Clock").Add<TimeManager>().Pause() },
        { "a lesson", () => new SceneObject("Prompts").Add<Tutorial>().Current = new SceneObject("Prompt").Add<TutorialAction>() },
        { "the end", () => GameStateManager.Instance.currentGameState = GameState.Loss },
        { "a cutscene", () => Cutscene.current = new SceneObject("Cutscene").Add<Cutscene>() },
        { "another camera", () => CutsceneCam.Instance.SetCutsceneTransform(new SceneObject("Dolly").Transform) },
        { "a save's last keys", () => CheckpointAction.inputAfterSave = 1000 },
    };

    /// <summary>Some cutscenes let him look around, as he does in his turn.</summary>
    [Theory]
    [MemberData(nameof(Obstacles), DisableDiscoveryEnumeration = true)]
    public void The_player_does_not_move_it_during(string what, Action begin)
    {
        foreach (var isInCutscene in (bool[])[false, true])
        {
            using var run = new CameraRun();
            if (isInCutscene)
                (Cutscene.current = new SceneObject("Setpiece").Add<Cutscene>()).allowInput = true;
            var start = run.Point;
            run.Hold(Key.W, 0.2f);
            Assert.NotEqual(start, run.Point);
            run.Seconds(1);
            begin();
            run.Frames(2);
            var (point, angle) = (run.Point, Orbit.TargetAngle);
            run.Hold(Key.W, 0.2f);
            run.Hold(Key.E, 0.1f);
            Assert.True((point, angle) == (run.Point, Orbit.TargetAngle), what);
        }
    }
}
