using UI.General;

public sealed class HelperTests : IDisposable
{
    readonly TestRun run = new();
    readonly SceneObject screen = new SceneObject("Screen").Add<Canvas>().Object;

    public HelperTests() => Templates.Get("shell/Shell")!.Copy();

    public void Dispose() => run.Dispose();

    [Fact]
    public void An_answer_that_does_nothing_is_unseen_and_a_controller_finds_the_default_one()
    {
        screen.SetActive(false);
        var quit = Templates.Get("screens/hub/Quit")!.Copy(screen);
        quit.Get<MultiOptionBox>()!.boxButtons.Insert(0, new() { buttonText =
            "menus/ok", buttonNavigationIndices = new(2, 9, -1, -1) });
        screen.SetActive(true);
        var answers = quit.AllBelow<Button>();
        Assert.False(answers[0].Interactable || answers[0].AllBelow<Picture>().Exists(picture => picture.enabled));
        Assert.Equal((answers[2], null), (answers[0].Up, answers[0].Down));

        Assert.Null(Interface.Selected);
        run.Press(Key.LeftBumper);
        run.Frames(2);
        Assert.Equal(answers[1].Object, Interface.Selected);
    }

    [Fact]
    public void A_question_about_a_key_has_its_blanks_filled()
    {
        var frame = Templates.Get("screens/hub/Quit")!.Get<MultiOptionBox>()!.layoutPrefab!.Object.Copy(screen);
        var words = frame.Add<UnbindingMessageGlyphs>().text = new SceneObject("Words", frame).Add<Label>();
        (words.Text, UnbindingMessageGlyphs.newBindAction) = ("Use it for &^&NEW_ACTION_NAME&^&?", new("End Turn"));
        frame.Get<MultiOptionBoxLayout>()!.PrepareLayout(new());
        Assert.Equal("Use it for End Turn?", words.Text);
    }

    [Fact]
    public void A_list_scrolls_to_what_the_keys_select_and_glides_after_a_push()
    {
        var view = Templates.Get("interface/List")!.Copy(screen).Get<ScrollView>()!;
        var rows = Enumerable.Range(0, 60).Select(_ => Templates.Get("interface/Button")!.Copy(view.Content!.Object)).ToList();
        run.Frames(2);
        Interface.Select(rows[40]);
        run.Frames(2);
        Assert.Equal(rows[40], Interface.At(Hand.MiddleOf(rows[40].Transform)));

        var before = view.Offset;
        view.Velocity = new(0, -200);
        run.Seconds(4);
        Assert.InRange(before - view.Offset, 90, 110);
    }

    [Fact]
    public void A_button_steps_a_selected_slider_once_for_each_press()
    {
        var slider = Templates.Get("screens/options/Volume")!.Copy(screen).Below<Slider>()!;
        slider.Select();
        Signals.Press(Key.RightBumper);
        run.Frames(20);
        Assert.Equal(10, slider.Value, tolerance: 0.01f);
    }

    [Fact]
    public void A_half_faded_group_goes_on_from_where_it_is()
    {
        var fader = screen.Add<CanvasGroup>().Object.Add<FadeInOutCanvasGroup>();
        fader.canvasGroupAlpha = 0.4f;
        fader.FadeOut(0.5f);
        run.Seconds(0.15f);
        Assert.True(screen.Active);
        run.Seconds(0.1f);
        Assert.False(screen.Active);
    }

    [Fact]
    public void Terms_are_accepted_at_their_end_and_never_asked_again()
    {
        var bar = Templates.Get("interface/ScrollBar")!.Copy(screen).Get<ScrollBar>()!;
        var (gate, accept) = (screen.Add<TermsAndConditionsAccept>(), new SceneObject("Accept"));
        accept.SetActive(false);
        (gate.VScroll, gate.TermsButton, gate.NextScene, bar.Value) = (bar, accept, "Controls", 1);
        run.Frames(3);
        Assert.False(accept.Active);
        bar.Value = 0;
        run.Until(() => accept.Active);
        gate.OnAccept();

        new SceneObject("Again").Add<TermsAndConditionsAccept>().NextScene = "Stage";
        run.Frames(1);
        Assert.True(Menus.IsIn("Stage"));
    }

    [Fact]
    public void Moving_up_the_tree_stops_at_its_top_and_an_unknown_child_means_the_parent_itself()
    {
        var thing = new SceneObject("Thing", new SceneObject("Inner", new SceneObject("Outer")));
        thing.Add<Reparent>().parentLevels = 5;
        run.Frames(1);
        Assert.Null(thing.Parent);

        var (mover, shelf) = (thing.Add<ReparentToObject>(), new SceneObject("Shelf"));
        (shelf.Transform.Position, mover.newParent, mover.resetTransforms) = (Vector3.One, shelf, true);
        mover.Reparent();
        Assert.Equal((shelf, Vector3.One), (thing.Parent, thing.Transform.Position));
    }

    [Fact]
    public void The_sign_in_scene_goes_on_to_the_players_data()
    {
        screen.Add<ZORV_HORDE.View.Authentication.LogIn>();
        run.UntilBack(() => Menus.IsIn("GameState"));
    }
}
