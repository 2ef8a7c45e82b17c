using TouchCamera = CityBuilding.CameraManager;

public sealed class TouchCameraTests : IDisposable
{
    /// <summary>Bare floor, clear of the hub's buttons.</summary>
    static readonly Vector2 floor = new(700, 60);

    readonly TestRun run = Menus.Hub();
    readonly List<string> gestures = [];
    readonly Vector3 home = Place;

    public TouchCameraTests()
    {
        Touch.OnItemTap.Add(_ => gestures.Add("item"));
        Touch.OnTapGround.Add(_ => gestures.Add("ground"));
        Touch.OnItemDragStart.Add(_ => gestures.Add("lift"));
        Touch.OnItemDragStop.Add(_ => gestures.Add("drop"));
    }

    static TouchCamera Touch => TouchCamera.instance!;
    static Camera Eye => Touch.MainCamera;
    static Vector3 Place => Touch.cameraTransform.Position;

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData(15, true, "ground")]
    [InlineData(-150, true, "")]
    [InlineData(-150, false, "")]
    public void A_press_is_a_tap_or_a_drag_of_the_view_and_never_both(float pixels, bool mayPan, string gesture)
    {
        Touch.AllowPanning = mayPan;
        run.Pull(floor, floor + new Vector2(pixels, 0));
        Assert.Equal(gesture, string.Concat(gestures));
        Assert.Equal(gesture == "" && mayPan ? 1.5f : 0, Vector3.Dot(Place - home, Eye.Transform.Right), tolerance: 0.05f);
    }

    [Fact]
    public void An_item_is_tapped_first_and_dragged_then_while_the_view_stays()
    {
        var ground = Scenes.Object("Ground")!;
        foreach (var layer in (string[])["ItemCollider", "ItemDragCollider"])
            ground.Copy(ground.Parent).Layer = Layers.Find(layer);
        run.Click(floor);
        run.Pull(floor, floor + new Vector2(-150, 0));
        Assert.Equal(["item", "lift", "drop"], gestures);
        Assert.Equal(home, Place);
    }

    [Fact]
    public void A_wild_flick_is_tamed_and_its_glide_ends()
    {
        run.Pull(floor, floor + new Vector2(-2500, 0), seconds: 0);
        Assert.InRange(Touch.PanVelocity.Length(), 9, 10);
        run.Until(() => Touch.PanVelocity == Vector3.Zero, seconds: 2);
    }

    [Fact]
    public void A_drag_that_ends_over_a_button_comes_to_rest_there_and_leaves_nothing_for_later()
    {
        run.Pull(floor, floor with { X = 350 }, seconds: 0.2f);
        run.Until(() => Touch.PanVelocity == Vector3.Zero, seconds: 2);
        Assert.True(Interface.IsPointerOver);
        var rest = Place;
        run.Point(floor);
        run.Seconds(1);
        Assert.Equal((rest, ""), (Place, string.Concat(gestures)));
        // As far as it was dragged, and a glide.
        Assert.InRange(Vector3.Dot(rest - home, Eye.Transform.Right), 3.6f, 5);
    }

    [Fact]
    public void A_drag_that_a_screen_interrupts_is_over()
    {
        run.Point(floor);
        Signals.Press(Key.MouseLeft);
        run.Frames(1);
        run.Point(floor - new Vector2(150, 0));
        run.Frames(3);
        Assert.NotEqual(home, Place);

        Interface.Select(Scenes.First<Button>()!.Object);
        var rest = Place;
        Signals.Release(Key.MouseLeft);
        run.Frames(1);
        Interface.Select(null);
        run.Seconds(1);
        Assert.Equal((rest, ""), (Place, string.Concat(gestures)));
    }

    [Theory]
    [InlineData(500, 0)]
    [InlineData(0, 300)]
    [InlineData(0, -300)]
    public void A_view_that_was_dragged_past_the_edge_of_the_room_comes_back(float right, float up)
    {
        var middle = new Vector2(500, 330);
        run.Pull(middle, middle + new Vector2(right, up));
        run.Seconds(3);
        var (first, last) = (Eye.ToScreen(Touch.CameraClampLeft.Position), Eye.ToScreen(Touch.CameraClampRight.Position));
        // As far as its glide carries it.
        Assert.True(first.X < 25 && first.Y > Screen.Height - 25 && last.Y < 25, $"{first} {last}");
        Assert.True(Vector3.Distance(home, Place) > 1);
    }

    [Theory]
    [InlineData(Key.WheelUp, 2.6f)]
    [InlineData(Key.WheelDown, 4.3f)]
    public void The_wheel_zooms_and_the_view_springs_back_into_its_bounds(Key wheel, float rest)
    {
        run.Point(floor);
        for (var notch = 0; notch < 30; notch++)
            run.Press(wheel);
        Assert.InRange(Eye.Size, Touch._minZoomFactor, Touch._maxZoomFactor);
        run.Seconds(4);
        Assert.Equal(rest, Eye.Size, tolerance: 0.0001f);
    }

    [Fact]
    public void A_second_finger_takes_a_new_grip_and_spreading_both_zooms_in()
    {
        var (size, apart) = (Eye.Size, new Vector2(100, 0));
        Signals.Touch(0, floor - apart);
        run.Frames(2);
        Signals.Touch(1, floor + apart);
        run.Seconds(0.5f);
        Assert.Equal((home, size), (Place, Eye.Size));
        Signals.Touch(0, floor - apart * 1.2f);
        Signals.Touch(1, floor + apart * 1.2f);
        run.Seconds(1);
        Assert.Equal(size / 1.2f, Eye.Size, tolerance: 0.02f);
    }
}
