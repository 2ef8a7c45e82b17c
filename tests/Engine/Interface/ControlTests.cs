public sealed class ControlTests : IDisposable
{
    readonly TestRun run = new();
    readonly SceneObject canvas = new SceneObject("Screen").Add<Canvas>().Object;
    readonly Vector2 beside = new(900, 600);
    readonly List<string> heard = [];

    public void Dispose() => run.Dispose();

    T Make<T>(float left, SceneObject? parent = null) where T : Component, new()
    {
        var element = new SceneObject(typeof(T).Name, parent.OrNone() ?? canvas);
        element.Add<Picture>();
        var rect = (RectTransform)element.Transform;
        (rect.AnchorHigh, rect.Pivot, rect.Size, rect.Place) = (Vector2.Zero, Vector2.Zero, new(80, 40), new(left, 100));
        var made = element.Add<T>();
        run.Frames(1);
        return made;
    }

    Button MakeButton(float left, string name, SceneObject? parent = null)
    {
        var button = Make<Button>(left, parent);
        button.OnClick.Add(() => heard.Add(name));
        return button;
    }

    [Fact]
    public void A_control_shows_the_sprite_of_its_state_and_may_keep_the_keys_from_leaving()
    {
        var (button, neighbour) = (MakeButton(100, "first"), MakeButton(300, "second"));
        var (face, own, hovered) = (button.Get<Picture>()!, Content.Get<Sprite>("pictures/Ring"), Content.Get<Sprite>("pictures/Halo"));
        (face.Sprite, button.HoveredSprite, button.OnlyNamedSides) = (own, hovered, true);
        run.Point(Hand.MiddleOf(button));
        Assert.Same(hovered, face.ShownSprite);
        run.Point(beside);
        Assert.Same(own, face.ShownSprite);

        button.Select();
        run.Press(Key.Right);
        Assert.Equal(button.Object, Interface.Selected);
        button.OnlyNamedSides = false;
        run.Press(Key.Right);
        Assert.Equal(neighbour.Object, Interface.Selected);
    }

    [Fact]
    public void A_click_reaches_the_button_under_the_pointer_through_the_label_on_it()
    {
        MakeButton(100, "behind");
        var button = MakeButton(100, "front");
        var label = new SceneObject("Text", button.Object).Add<Label>();
        label.CatchesPointer = true;
        run.Click(button);
        Assert.Equal(["front"], heard);
        Assert.True(Interface.IsPointerOver);
    }

    [Fact]
    public void A_sign_in_the_world_lets_the_pointer_through_unless_it_is_a_control()
    {
        new SceneObject("Eye").Add<Camera>().Transform.Position = new(0, 0, -5);
        var sign = new SceneObject("Sign").Add<Canvas>();
        (sign.Space, sign.Rect.Size) = (CanvasSpace.World, new(2, 2));
        var plate = new SceneObject("Plate", sign.Object).Add<Picture>();
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        run.Frames(1);
        run.Point(middle);
        Assert.False(Interface.IsPointerOver);

        plate.Object.Add<Button>().OnClick.Add(() => heard.Add("click"));
        run.Click(middle);
        Assert.Equal(["click"], heard);
    }

    [Fact]
    public void Locked_disabled_and_locked_by_a_group_are_three_things()
    {
        var button = MakeButton(100, "click");
        var group = canvas.Add<CanvasGroup>();

        button.Interactable = false;
        run.Click(button);
        button.Interactable = true;
        group.Interactable = false;
        run.Click(button);
        Assert.True(Interface.IsPointerOver);
        group.Interactable = true;
        button.enabled = false;
        run.Click(button);
        Assert.Empty(heard);

        button.enabled = true;
        group.BlocksPointer = false;
        run.Seconds(0.5f);
        run.Click(button);
        Assert.False(Interface.IsPointerOver);
        Assert.Empty(heard);

        group.BlocksPointer = true;
        run.Click(button);
        Assert.Equal(["click"], heard);
    }

    [Fact]
    public void A_press_ends_with_its_control_and_never_clicks_what_takes_its_place()
    {
        MakeButton(100, "behind");
        var button = MakeButton(100, "front");
        var listener = button.Object.Add<PressListener>();
        run.Point(Hand.MiddleOf(button));
        Signals.Press(Key.MouseLeft);
        run.Frames(2);
        button.Object.SetActive(false);
        run.Frames(2);
        Assert.Equal((1, 1), (listener.Downs, listener.Ups));
        Signals.Release(Key.MouseLeft);
        run.Frames(2);
        Assert.Empty(heard);
        Assert.Equal(1, listener.Ups);
    }

    [Fact]
    public void A_press_beside_the_interface_gives_up_the_selection_before_the_tap_is_read()
    {
        var button = MakeButton(100, "click");
        run.Click(button);
        Assert.Same(button.Object, Interface.Selected);

        Input.WhenTapped.Add(_ => heard.Add($"tap, selected: {Interface.Selected.Alive()}, over: {Interface.IsPointerOver}"));
        run.Click(beside);
        Assert.Equal(["click", "tap, selected: False, over: False"], heard);
    }

    [Fact]
    public void In_a_group_the_old_toggle_goes_off_before_the_new_one_comes_on()
    {
        var group = canvas.Add<ToggleGroup>();
        var (first, second) = (Make<Toggle>(100), Make<Toggle>(200));
        foreach (var (toggle, name) in new[] { (first, "first"), (second, "second") })
        {
            toggle.Group = group;
            toggle.OnChange.Add(on => heard.Add($"{name} {on}"));
        }
        first.IsOn = true;
        run.Click(second);
        Assert.Equal(["first True", "first False", "second True"], heard);

        // The player can't leave the group without one; code can.
        run.Click(second);
        Assert.True(second.IsOn);
        second.IsOn = false;
        Assert.Equal("second False", heard[^1]);
    }

    [Fact]
    public void Keys_lead_to_the_nearest_control_and_confirm_it()
    {
        var left = MakeButton(100, "left");
        var slider = Make<Slider>(200);
        var locked = MakeButton(300, "locked");
        var right = MakeButton(400, "right");
        locked.Interactable = false;

        run.Press(Key.Right);
        Assert.False(Interface.Selected.Alive());

        left.Select();
        run.Press(Key.Right);
        Assert.Same(slider.Object, Interface.Selected);
        run.Press(Key.Right);
        Assert.Equal((slider.Object, 0.1f), (Interface.Selected, slider.Value));
        right.Select();
        run.Press(Key.PadSouth);
        Assert.Equal(["right"], heard);
        right.Up = left;
        run.Press(Key.Up);
        Assert.Same(left.Object, Interface.Selected);
        left.Right = locked;
        run.Press(Key.Right);
        Assert.Same(slider.Object, Interface.Selected);
    }

    [Fact]
    public void A_slider_follows_the_pointer_beyond_its_ends()
    {
        var slider = Make<Slider>(100);
        (slider.Low, slider.High, slider.Whole) = (0, 4, true);
        slider.OnChange.Add(value => heard.Add($"{value}"));
        run.Point(new(138, 110));
        Signals.Press(Key.MouseLeft);
        run.Frames(1);
        run.Point(new(500, 300));
        Signals.Release(Key.MouseLeft);
        run.Frames(1);
        run.Point(new(110, 110));
        Assert.Equal(["2", "4"], heard);
    }

    [Fact]
    public void A_field_takes_what_is_typed_and_allowed_and_keeps_it_from_the_game()
    {
        var field = Make<InputField>(100);
        var jump = new InputAction("Jump") { Bindings = [Key.J] };
        (field.Limit, field.Check) = (5, (_, _, character) => char.IsDigit(character) ? '\0' : char.ToUpperInvariant(character));
        run.Type("no");
        run.Click(field);
        run.Type("ab1cdefgh");
        Assert.Equal("ABCDE", field.Text);

        run.Press(Key.Home);
        run.Press(Key.Delete);
        run.Press(Key.Right);
        run.Press(Key.Backspace);
        run.Type("x");
        Assert.Equal("XCDE", field.Text);

        Signals.Press(Key.J);
        run.Frames(1);
        Assert.False(jump.Held);
        run.Click(beside);
        Assert.True(jump.Held);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(15)]
    public void A_held_key_takes_letters_away_as_fast_on_a_slow_machine(int framesASecond)
    {
        var field = Make<InputField>(100);
        run.Click(field);
        field.Text = new('a', 100);
        run.Press(Key.End);
        Signals.Press(Key.Backspace);
        for (var frames = 0; frames < 2 * framesASecond; frames++)
            Loop.Frame(1f / framesASecond);
        Assert.InRange(field.Text.Length, 58, 61);
    }

    [Fact]
    public void Letters_that_come_in_one_frame_with_enter_are_entered_once()
    {
        var field = Make<InputField>(100);
        var entered = "";
        field.OnEnter.Add(text =>
        {
            (entered, field.Text) = (text, "");
            field.Select();
        });
        run.Click(field);

        Signals.Type('a');
        run.Press(Key.Enter);

        Assert.Equal(("a", ""), (entered, field.Text));
    }

    /// <summary>
    /// A button gives way to another, which has the keys: so it goes with most that open a screen. The player may do something before he
    /// presses again.
    /// </summary>
    [Theory]
    [InlineData(Key.Enter, "", 0)]
    [InlineData(Key.Enter, "waits", 1)]
    [InlineData(Key.Enter, "steps there", 1)]
    [InlineData(Key.PadSouth, "", 0)]
    [InlineData(Key.MouseLeft, "", 0)]
    [InlineData(Key.MouseLeft, "looks", 1)]
    [InlineData(Key.MouseLeft, "waits", 1)]
    [InlineData(Key.MouseLeft, "moves", 1)]
    public void A_second_quick_press_doesnt_mean_what_the_first_has_brought_up(Key key, string first, int answers)
    {
        var opener = MakeButton(100, "opened");
        var answer = MakeButton(100, "answered");
        var beside = MakeButton(200, "beside");
        answer.Object.SetActive(false);
        opener.OnClick.Add(() =>
        {
            opener.Object.SetActive(false);
            answer.Object.SetActive(true);
            Interface.Surprise();
            (first == "steps there" ? beside : answer).Select();
        });
        run.Point(Hand.MiddleOf(opener));
        opener.Select();
        run.Press(key);
        run.Seconds(0.1f);
        if (first == "looks")
            run.Seconds(0.25f);
        else if (first == "waits")
            run.Seconds(0.5f);
        else if (first == "moves")
            run.Point(Hand.MiddleOf(answer) + new Vector2(0, 12));
        else if (first == "steps there")
            run.Press(Key.Left);
        run.Press(key);
        Assert.Equal(answers, heard.Count("answered".Equals));
        Assert.Single(heard, "opened");
    }

    [Fact]
    public void The_same_button_hears_every_press_however_quick()
    {
        var button = MakeButton(100, "next");
        button.Select();
        for (var presses = 0; presses < 3; presses++)
            run.Press(Key.Enter);
        for (var clicks = 0; clicks < 3; clicks++)
            run.Click(button);
        Assert.Equal(6, heard.Count);
    }

    [Fact]
    public void An_arrow_and_Enter_in_one_slow_frame_mean_the_button_beside()
    {
        MakeButton(100, "left").Select();
        MakeButton(200, "right");
        run.Frames(1);
        foreach (var key in (Key[])[Key.Right, Key.Enter])
            Signals.Press(key);
        run.Frames(2);
        Assert.Equal(["right"], heard);
    }

    [Fact]
    public void A_list_moves_by_wheel_bar_and_pull_and_shows_only_what_is_in_its_window()
    {
        var view = Make<ScrollView>(100);
        view.Object.Add<Mask>();
        var content = (RectTransform)new SceneObject("Content", view.Object).Transform;
        (content.AnchorLow, content.AnchorHigh, content.Pivot, content.Excess) = (new(0, 1), new(1, 1), new(0, 1), new(0, 240));
        var button = MakeButton(0, "low", content.Object);
        button.Rect.Place = Vector2.Zero;
        var bar = Make<ScrollBar>(300);
        (view.Content, view.Bar) = (content, bar);
        view.enabled = false;
        view.enabled = true;
        run.Frames(2);
        Assert.Equal((1f, 40 / 240f), (bar.Value, bar.Size));

        // The button lies below the window: what is cut off isn't clicked.
        run.Click(button);
        Assert.Empty(heard);

        bar.Value = 0;
        run.Frames(2);
        run.Click(button);
        Assert.Equal(["low"], heard);

        Signals.Press(Key.MouseLeft);
        run.Frames(1);
        run.Point(Input.Pointer - new Vector2(0, 50));
        Signals.Release(Key.MouseLeft);
        run.Frames(2);
        Assert.Equal((150, 0.25f, 1), (view.Offset, bar.Value, heard.Count));
    }

    sealed class PressListener : Component, IPressListener
    {
        public int Downs, Ups;
        public void OnPointerDown(Vector2 at) => Downs++;
        public void OnPointerUp(Vector2 at) => Ups++;
    }
}
