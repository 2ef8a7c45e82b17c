public sealed class CameraManagerTests
{
    static CameraManager Manager => CameraManager.Instance;

    [Fact]
    public void A_narrowed_view_widens_again_unless_it_was_meant_to_stay()
    {
        using var run = new CameraRun();
        var (eye, usual) = (Manager.mainCamera, Manager.originalFOV);
        eye.FieldOfView = usual - 5;
        run.Seconds(0.05f);
        Assert.Equal(usual - 2, eye.FieldOfView, 0.01f);
        run.Seconds(0.05f);
        Assert.Equal(usual, eye.FieldOfView, 0.01f);

        Manager.ZoomIn(100);
        run.Seconds(1);
        Assert.Equal(Manager.minFov, eye.FieldOfView);
        Manager.ZoomOut(100);
        Assert.Equal(Manager.maxFov, eye.FieldOfView);
    }

    [Theory]
    [InlineData(0, 25)]
    [InlineData(1, 30)]
    public void A_zoom_runs_as_long_as_its_timer(float timer, float reached)
    {
        using var run = new CameraRun();
        (Manager.uncappedFov, Manager.mainCamera.FieldOfView, CameraManager.ZoomTimer) = (true, 30, timer);
        var zoom = Manager.Run(Manager.FOVZoom(25, 0.5f));
        run.Seconds(0.25f);
        Assert.Equal((30 + reached) / 2, Manager.mainCamera.FieldOfView, 0.3f);
        run.Seconds(0.3f);
        Assert.Equal((reached, true), (Manager.mainCamera.FieldOfView, zoom.IsDone));
    }

    [Theory]
    [InlineData(600, 600, 50)]
    [InlineData(1050, 600, 40)]
    [InlineData(1800, 600, 30)]
    public void The_field_of_view_follows_the_shape_of_the_screen(int width, int height, float degrees)
    {
        using var run = new TestRun();
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Object.Add<AspectRatioBasedFOV>().fov2Aspect.Keys = [new(1.5f, 50), new(2, 30)];
        var usual = (Screen.Width, Screen.Height);
        (Screen.Width, Screen.Height) = (width, height);
        run.Frames(2);
        (Screen.Width, Screen.Height) = usual;
        Assert.Equal(degrees, eye.FieldOfView, 0.01f);
    }

    [Fact]
    public void A_cutscene_takes_the_camera_and_gives_it_back_as_it_was()
    {
        using var run = new CameraRun();
        var (cutscene, rig) = (CutsceneCam.Instance, Manager.mainPosition);
        var (place, zoom) = (rig.Position, LookAtPointCam.Instance.CurrentZoom);
        var dolly = new SceneObject("Dolly");
        dolly.Transform.Position = new(3, 1, 3);

        cutscene.SetRotationY(LookAtPointCam.Instance.TargetAngle + 90);
        run.Frames(10);
        cutscene.StartCutscene();
        cutscene.SetZoom(zoom + 3);
        cutscene.SetCutsceneTransform(dolly.Transform);
        run.Frames(2);
        Assert.Equal(dolly.Transform.Position, rig.Position);
        cutscene.EndCutscene(resetPosition: true, resetRotation: true, resetZoom: true, keepCutsceneCamera: false);
        run.Frames(2);
        Assert.Equal(0, Vector3.Distance(place, rig.Position), 0.01f);

        cutscene.SetCutsceneTransform(dolly.Transform);
        dolly.DestroyNow();
        run.Frames(2);
        Assert.False(cutscene.enabled);
    }

    [Theory]
    [InlineData(800, 600, 0, 0.125f, 1, 0.75f)]
    [InlineData(2100, 900, 0.119f, 0, 0.762f, 1)]
    public void Other_screens_keep_black_edges(int width, int height, float left, float bottom, float wide, float high)
    {
        using var run = new CameraRun();
        var usual = (Screen.Width, Screen.Height);
        (Screen.Width, Screen.Height) = (width, height);
        Manager.AdjustViewPort();
        (Screen.Width, Screen.Height) = usual;
        Assert.Equal(0, Vector4.Distance(new(left, bottom, wide, high), Manager.mainCamera.Viewport), 0.001f);
    }

    [Fact]
    public void The_free_camera_flies_where_it_looks()
    {
        using var run = new CameraRun();
        var free = run.Rig.Below<DebugCam>()!;
        free.enabled = true;
        run.Frames(1);
        var (start, ahead) = (Manager.mainPosition.Position, Manager.mainPosition.Forward);
        run.Hold(Key.W, 0.5f);
        Assert.Equal(start, Manager.mainPosition.Position);

        Signals.Press(Key.MouseRight);
        Signals.Press(Key.LeftShift);
        run.Hold(Key.W, 0.5f);
        var way = Manager.mainPosition.Position - start;
        Assert.Equal(0, Maths.Angle(ahead, way), 0.1f);
        Assert.Equal(free.normalSpeed * free.fastMultiplier * 0.5f, way.Length(), 1.5f);
    }
}
