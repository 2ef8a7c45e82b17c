public sealed class MovingPropTests : IDisposable
{
    TestRun run = new();

    public void Dispose() => run.Dispose();

    static T Prop<T>() where T : Component, new() => new SceneObject("Prop").Add<T>();

    static Transform Point(float x)
    {
        var point = new SceneObject("Point").Transform;
        point.Position = new(x, 0, 0);
        return point;
    }

    MoveObject Cart()
    {
        var cart = Prop<MoveObject>();
        cart.movePositions = [Point(1), Point(2), null, Point(4)];
        run.Frames(1);
        return cart;
    }

    [Fact]
    public void A_cart_goes_round_by_all_its_points_and_a_teleport_is_not_counted()
    {
        var cart = Cart();
        cart.TeleportToNextPosition();
        cart.TeleportToNextPosition();
        Assert.Equal((2, 0), (cart.Transform.Position.X, cart.CurrentIndex));
        cart.LerpToPositionDirect(1, 0);

        cart.LerpToPositionOrdered(0, 1);
        run.Seconds(0.5f);
        Assert.Equal(3, cart.Transform.Position.X, 0.1f);
        run.Seconds(1.6f);

        Assert.Equal((1, 0), (cart.Transform.Position.X, cart.CurrentIndex));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(4)]
    public void A_point_that_is_not_there_is_told(int index)
    {
        var cart = Cart();

        cart.TeleportToIndex(index);
        cart.LerpToPositionOrdered(index, 0);

        Assert.Equal(["Prop attempted to teleport to an invalid index", "Prop attempted to lerp to an invalid index"], run.TakeErrors());
    }

    [Fact]
    public void A_lamp_swings_about_one_axis_while_it_bounces_about_another()
    {
        var (lamp, bounces) = (Prop<SwingingObject>(), new List<string>());
        lamp.Transform.Angles = new(0, 90, 0);
        (lamp.XSwing.enabled, lamp.XSwing.swingAngle, lamp.XSwing.maxSpeed) = (true, 10, MathF.PI / 2);
        (lamp.YSwing.enabled, lamp.YSwing.swingAngle, lamp.YSwing.bounceIdleTime) = (true, 30, 1);
        lamp.YSwing.swingType = SwingAttributes.SwingType.Bounce;
        lamp.XSwing.onBounce.Add(() => bounces.Add("X"));
        lamp.YSwing.onBounce.Add(() => bounces.Add("Y"));

        run.Seconds(1.05f);
        Assert.True(Vector3.Distance(new(10, 120, 0), lamp.Transform.Angles) < 0.5f);
        run.Seconds(2.05f);

        Assert.True(Vector3.Distance(new(350, 60, 0), lamp.Transform.Angles) < 0.5f);
        Assert.Equal(["X", "X"], bounces);
    }

    [Fact]
    public void A_pump_is_heard_once_in_each_stroke()
    {
        var pump = Templates.Get("props/moving/Pump")!.Copy();
        var (piston, strokes) = (pump.Below<SinTranslate>()!.Transform, new HashSet<AudioSource>());
        var heights = new List<float>();

        for (var frame = 0; frame < 60 * 10; frame++)
        {
            run.Frames(1);
            heights.Add(piston.Position.Y);
            strokes.UnionWith(Sounds.Playing("rooms/Stroke"));
        }

        Assert.Equal(0.3f, heights.Max() - heights.Min(), 0.01f);
        Assert.InRange(strokes.Count, 4, 5);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(70, 1)]
    [InlineData(70, 0)]
    public void A_camera_reaches_each_of_its_angles_and_goes_on(float firstYaw, float seconds)
    {
        var camera = Prop<RotationEffects>();
        camera.Transform.LocalAngles = new(0, firstYaw, 0);
        camera.rotationVectors = [new() { rotationTarget = new(17.3f, 133.7f, 0), rotateTime = seconds }, new() { rotationTarget = new(0, -20, 0) }];
        camera.DoRotation(true);

        run.Until(() => camera.index == 1, seconds: 1.1f);
        Assert.Equal(133.7f, camera.Transform.LocalAngles.Y, 0.01f);
        run.Until(() => camera.index == 0, seconds: 1.1f);
    }

    [Fact]
    public void A_camera_that_was_saved_on_its_way_back_goes_on_that_way()
    {
        run.Open("Level_Outpost");
        var camera = Scenes.All<RotationEffects>().Single();
        run.Until(() => camera.index == 1 && camera.Transform.LocalAngles.Y < 110, seconds: 10);

        var saved = camera.Transform.LocalAngles.Y;
        run = run.Reloaded();
        run.Seconds(1);

        camera = Scenes.All<RotationEffects>().Single();
        Assert.Equal(1, camera.index);
        Assert.InRange(camera.Transform.LocalAngles.Y, 50, saved - 5);
    }

    [Fact]
    public void A_machine_shakes_within_its_bounds_holds_in_a_pause_and_comes_to_rest_where_it_stood()
    {
        var (machine, place) = (Prop<VibrateObjects>(), new Vector3(3, 1, 2));
        (machine.Transform.Position, machine.x, machine.y, machine.z) = (place, 0.1f, 0, 0.1f);
        machine.StartVibrate();
        run.Seconds(1);
        var shaken = machine.Transform.Position;
        Assert.InRange(Vector3.Distance(place, shaken), 0.001f, 0.1f);

        Time.Scale = 0;
        run.Seconds(1);
        Assert.Equal(shaken, machine.Transform.Position);
        machine.StopVibrate();
        Assert.Equal(place, machine.Transform.Position);
    }

    [Fact]
    public void A_crate_stands_until_it_bursts_and_its_planks_fly_apart_and_fade()
    {
        var crate = Templates.Get("props/moving/LooseCrate")!.Copy().Get<ExplodeObjects>()!;
        run.Seconds(1);
        Assert.All(crate.gameObjects, plank => Assert.InRange(plank.Transform.Position.Length(), 0.3f, 0.6f));

        crate.ExplodeRadius();
        run.Seconds(0.4f);
        Assert.All(crate.gameObjects, plank => Assert.True(plank.Transform.Position.Length() > 1));
        run.Seconds(2);

        Assert.All(crate.gameObjects, plank => Assert.False(plank.Active));
    }

    [Theory]
    [InlineData(FallOver.FallDirection.Forwards, 1, 1)]
    [InlineData(FallOver.FallDirection.Backwards, 0, -1)]
    public void A_shelf_falls_the_way_that_it_faces(FallOver.FallDirection direction, float seconds, float east)
    {
        var shelf = Prop<FallOver>();
        (shelf.Transform.Angles, shelf.fallDirection, shelf.fallTime) = (new(0, 90, 0), direction, seconds);

        shelf.DoFall();
        run.Seconds(seconds);

        Assert.Equal(east, shelf.Transform.Up.X, 0.001f);
    }

    [Fact]
    public void Desks_differ_and_each_has_one_thing_on_it()
    {
        var desks = Enumerable.Range(0, 12).Select(_ => Templates.Get("props/Desk")!.Copy().Below<RandomEnableChild>()!);

        Assert.True(desks.Select(desk => Assert.Single(desk.Object.Children, thing => thing.Active).Name).Distinct().Count() > 2);
    }
}
