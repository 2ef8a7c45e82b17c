public class InputTests
{
    [Fact]
    public void A_press_shorter_than_a_frame_is_seen_and_holds_for_the_whole_frame()
    {
        using var run = new TestRun();
        Signals.Press(Key.Space);
        Signals.Release(Key.Space);

        run.Frames(1);
        Assert.Equal((true, true, false), (Input.Pressed(Key.Space), Input.Held(Key.Space), Input.Released(Key.Space)));
        run.Frames(1);
        Assert.Equal((false, false, true), (Input.Pressed(Key.Space), Input.Held(Key.Space), Input.Released(Key.Space)));
    }

    [Fact]
    public void Two_quick_clicks_are_two_taps_and_a_drag_is_none()
    {
        using var run = new TestRun();
        var taps = new List<Vector2>();
        Input.WhenTapped.Add(taps.Add);

        foreach (var (from, to) in new[] { (100f, 101f), (100, 100), (100, 400) })
        {
            Signals.Point(new(from, 50));
            Signals.Press(Key.MouseLeft);
            Signals.Point(new(to, 50));
            Signals.Release(Key.MouseLeft);
        }
        run.Frames(10);
        Assert.Equal([new(101, 50), new(100, 50)], taps);
    }

    [Fact]
    public void A_finger_taps_like_a_mouse_and_two_fingers_dont()
    {
        using var run = new TestRun();
        var taps = new List<Vector2>();
        Input.WhenTapped.Add(taps.Add);

        Signals.Touch(7, new(30, 40));
        Signals.Lift(7);
        run.Frames(3);
        Assert.Equal([new(30, 40)], taps);

        Signals.Touch(1, new(30, 40));
        Signals.Touch(2, new(90, 40));
        run.Frames(1);
        Assert.Equal(2, Input.Touches.Count);
        Signals.Lift(2);
        Signals.Lift(1);
        run.Frames(3);
        Assert.Single(taps);
    }

    [Fact]
    public void The_last_device_changes_with_what_is_used()
    {
        using var run = new TestRun();
        var devices = new List<Device>();
        Input.WhenDeviceChanged.Add(devices.Add);

        Signals.Press(Key.W);
        Signals.Point(new(5, 5));
        run.Frames(1);
        Signals.Set(Key.LeftStickUp, 0.2f);
        run.Frames(1);
        Signals.Set(Key.LeftStickUp, 1);
        run.Frames(1);
        Signals.Point(new(9, 5));
        run.Frames(1);
        Assert.Equal([Device.Keyboard, Device.Controller, Device.Mouse], devices);
    }

    [Fact]
    public void A_resting_mouse_takes_the_pointer_back_only_by_a_click()
    {
        using var run = new TestRun();
        run.Point(new(5, 5));
        Signals.Set(Key.RightStickUp, 1);
        run.Frames(1);
        Input.Steer(new(90, 40));
        Signals.Press(Key.W);
        run.Point(new(5, 5));
        Assert.Equal(new(90, 40), Input.Pointer);
        run.Press(Key.MouseLeft);
        Assert.Equal(new(5, 5), Input.Pointer);
    }

    [Fact]
    public void Actions_follow_any_of_their_bindings_and_can_be_bound_anew()
    {
        using var run = new TestRun();
        var problems = new Problems();
        var file = NodeParser.Parse("Test.yaml", new StringReader("""
            Pan Up: [W, LeftStickUp]
            Zoom: { by: [RightTrigger], from: 0.8 }
            Fire: [Spacebar]
            """), problems).Take();
        var actions = new ActionSet();
        actions.BindLike(ActionSet.Read(file));
        Assert.Contains("nearest: Space", Assert.Single(problems));

        Signals.Set(Key.LeftStickUp, 0.6f);
        Signals.Set(Key.RightTrigger, 0.6f);
        run.Frames(1);
        Assert.True(actions["Pan Up"].Pressed);
        Assert.Equal((false, 0.6f), (actions["Zoom"].Held, actions["Zoom"].Value));

        // The second key takes over without a new press.
        Signals.Press(Key.W);
        Signals.Set(Key.LeftStickUp, 0);
        run.Frames(1);
        Assert.Equal((true, false), (actions["Pan Up"].Held, actions["Pan Up"].Pressed));

        actions["Pan Up"].Bindings[0] = Key.Up;
        Assert.False(actions["Pan Up"].Held);
    }

    [Fact]
    public void A_listener_that_fails_on_a_tap_costs_neither_the_frame_nor_the_next_listener()
    {
        using var run = new TestRun();
        var taps = 0;
        Input.WhenTapped.Add(_ => throw new InvalidOperationException("on purpose"));
        Input.WhenTapped.Add(_ => taps++);
        Signals.Press(Key.MouseLeft);
        Signals.Release(Key.MouseLeft);
        run.Frames(2);
        Assert.Equal(1, taps);
        Assert.Contains("on purpose", Assert.Single(run.TakeErrors()));
    }
}
