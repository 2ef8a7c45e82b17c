using GameCutscene.UI;
using Tarnwick.Saving;
using static Script;
using static Theatre;

public sealed class CutsceneTests
{
    const string story = """
        { at: 0, call: BeginCameraOverride }, { at: 1, call: FadeToBlack, float: 0.2 },
          { at: 2, call: FadeFromBlack, float: 0.2 }, { at: 3, call: MoveUnit, text: Actor1 Desk },
          { at: 5, call: ChangeScheme, int: 2, float: 0.5 },
          { at: 30, call: EnableGameObject, text: Crate }
        """;

    static (bool Hud, bool Extra, bool Signs, bool Gaze, bool Bars, bool Menu) Seen => (
        HUD.Instance!.Get<Canvas>()!.enabled, Named<Entity>("Extra").Below<SkinnedRenderer>().Alive(),
        Arrangement.Shown.Any(shown => shown.Graphic.Above<LifeformUIParentWorldCanvas>().Alive()), Sentry.vision!.ShowVisionCone,
        Scenes.All<BlackBar>().Exists(bar => bar.Share > 0), PauseMenuButton.pmb!.Object.Active);

    [Theory]
    [InlineData(false, 31)]
    [InlineData(true, 2)]
    public void Played_or_skipped_it_takes_the_stage_does_all_that_it_says_and_gives_the_battle_back(bool skips, float seconds)
    {
        using var theatre = new Theatre(30, story);
        var (before, view, endPace) = (Seen, Camera.Main!.Transform.Position, 0f);
        Play.onCutsceneFinish.Add(() => endPace = Time.Scale);
        Assert.Equal((true, true, true, true, false, true), before);

        theatre.Begin();
        theatre.Run.Seconds(0.5f);
        Assert.Equal((false, false, false, false, true, false), Seen);
        Assert.Equal((5, true, false), (Camera.Main.Transform.Position.Y, Sentry.unit!.IsAnActor, SaveManager.IsSavingAllowed));
        if (skips)
            theatre.Run.Press(Key.Space);
        theatre.Finish(seconds);
        theatre.Run.Seconds(1);

        Assert.Equal((1, before, 0, 1, 1), (theatre.Ends(), Seen, Darkness, endPace, Time.Scale));
        Assert.Equal((At(6, 2), false), (Sentry.CurrentTile, Sentry.unit.IsAnActor));
        Assert.Equal([false, true, true],
            ((string[])["Day", "Alarm", "Crate"]).Select(name => Named<Transform>(name).Object.Active));
        Assert.True(Vector3.Distance(view, Camera.Main.Transform.Position) < 0.1f);
    }

    [Theory]
    [InlineData("in the last frame")]
    [InlineData("twice")]
    [InlineData("while a line is held")]
    public void However_it_is_skipped_it_ends_once_and_can_be_played_again(string how)
    {
        using var theatre = new Theatre(2);
        theatre.Begin();
        if (how == "in the last frame")
            Play.onLastFrameReached.Add(Play.SkipStart);
        else
            Play.SkipStart();
        if (how == "twice")
            Play.SkipCutscene();
        if (how == "while a line is held")
            Announcements.Instance!.AddPAMessage(
                new() { data = "Later", pool = new() { turnType = TurnManager.TurnType.Human } });

        theatre.Finish(3);
        Assert.Equal((1, false), (theatre.Ends(), Play.skipping));
        theatre.Begin();
        theatre.Finish(3);
        theatre.Run.Seconds(1);

        Assert.Equal((2, 0), (theatre.Ends(), Darkness));
    }

    [Fact]
    public void The_menus_key_halts_it_and_nothing_skips_it_then()
    {
        using var theatre = new Theatre();
        var (clip, notice) = (Play.Below<ClipPlayer>()!, Scenes.First<CutscenePauseOverlay>(inactive: true)!.Object);
        theatre.Begin();

        theatre.Run.Press(Key.Escape);
        theatre.Run.Frames(2);
        var time = clip.Time;
        theatre.Run.Press(Key.Space);
        theatre.Run.Seconds(1);
        Assert.Equal((time, false, true, false), (clip.Time, Play.skipping, notice.Active, PauseMenu.IsPauseMenuActive));

        theatre.Run.Press(Key.Escape);
        theatre.Finish();
        theatre.Run.Press(Key.Escape);
        Assert.Equal((false, true), (notice.Active, TimeManager.Instance.paused));
    }

    [Fact]
    public void The_menus_key_that_was_down_as_it_began_opens_no_menu_after_it()
    {
        using var theatre = new Theatre(1);
        Signals.Press(Key.Escape);
        theatre.Run.Frames(2);
        theatre.Begin();
        Signals.Release(Key.Escape);
        theatre.Run.Frames(2);
        if (Play.paused)
            theatre.Run.Press(Key.Escape);
        theatre.Finish();
        theatre.Run.Seconds(1);
        Assert.False(PauseMenuButton.IsMenuOpen);
    }

    [Fact]
    public void The_pointer_that_keys_have_steered_is_away_while_it_plays()
    {
        using var theatre = new Theatre(1);
        var pointer = TarnwickCursor.Instance!.cursorImage!;
        theatre.Run.Hold(Key.J, 0.2f);
        theatre.Run.Frames(2);
        Assert.True(pointer.enabled);
        theatre.Begin();
        theatre.Run.Frames(2);
        Assert.False(pointer.enabled);
        theatre.Finish();
        theatre.Run.Seconds(1);
        Assert.True(pointer.enabled);
    }

    [Fact]
    public void The_pointer_can_answer_the_windows_question_over_it_though_a_key_was_pressed_last()
    {
        using var theatre = new Theatre();
        theatre.Begin();
        theatre.Run.Press(Key.A);
        Assert.False(theatre.Run.CloseWindow());
        theatre.Run.Seconds(1);
        theatre.Run.Point(new(200, 100));
        theatre.Run.Frames(1);
        Assert.True(TarnwickCursor.Instance!.cursorImage!.enabled);
    }

    [Theory]
    [InlineData(Key.PadEast, 0.6f, false)]
    [InlineData(Key.PadEast, 0.9f, true)]
    [InlineData(Key.MouseLeft, 0.6f, false)]
    [InlineData(Key.MouseLeft, 0.9f, true)]
    [InlineData(Key.PadSouth, 0.9f, false)]
    public void A_controller_and_a_mouse_skip_only_by_a_hold(Key key, float seconds, bool skips)
    {
        using var theatre = new Theatre();
        theatre.Begin();

        Signals.Press(key);
        theatre.Run.Seconds(seconds);
        Signals.Release(key);
        theatre.Run.Frames(2);

        Assert.Equal((skips, false), (Play.skipping, Singleton.GetSingletonOfType<HoldInputUI>()!.Enabled));
    }

    [Fact]
    public void A_click_skips_nothing_however_fast_the_humans_turn_runs()
    {
        using var theatre = new Theatre(90);
        TimeManager.Instance.standardTime = TimeManager.Instance.currentTime = 10;
        theatre.Begin();
        Signals.Press(Key.MouseLeft);
        theatre.Run.Frames(8);
        Signals.Release(Key.MouseLeft);
        theatre.Run.Frames(2);

        Assert.False(Play.skipping);
    }

    [Fact]
    public void The_press_that_has_skipped_it_neither_ends_the_turn_nor_taps_on_what_lies_behind()
    {
        using var theatre = new Theatre();
        var taps = new List<Vector2>();
        Input.WhenTapped.Add(taps.Add);
        theatre.Run.Point(Hand.MiddleOf(Scenes.All<EndTurnButton>()[0]));
        theatre.Begin();
        theatre.Run.Hold(Key.MouseLeft, 6);

        Assert.Equal((1, 0), (TurnManager.Instance.turnCount, taps.Count));
    }

    [Fact]
    public void A_mouse_that_was_down_as_it_began_skips_nothing()
    {
        using var theatre = new Theatre();
        Signals.Press(Key.MouseLeft);
        theatre.Run.Frames(2);
        theatre.Begin();
        theatre.Run.Seconds(1);

        Assert.False(Play.skipping);
    }

    [Fact]
    public void Scenes_play_in_the_order_of_their_queue_and_one_whose_actor_is_dead_is_refused()
    {
        using var theatre = new Theatre(1);
        var (encore, played) = (Named<Cutscene>("Encore"), new List<string>());
        CutsceneManager.Instance.onCutsceneStart.Add(() => played.Add(Cutscene.current!.Name));

        encore.QueueCutscene();
        Make<PlayCutsceneByName>().PlayCutscene("Scene");
        encore.QueueCutscene();
        theatre.Run.Seconds(3);
        Play.allowInterruption = true;
        Sentry.Kill();
        Play.QueueCutscene();
        theatre.Run.Seconds(1);

        Assert.Equal(["Encore", "Scene"], played);
    }

    [Fact]
    public void It_wakes_only_those_whom_it_switched_off()
    {
        using var theatre = new Theatre(1);
        var (extra, asleep) = (Named<Entity>("Extra").Object, Sentry.Object);
        Play.actors.Remove(asleep);
        asleep.SetActive(false);
        Play.DisableNonActors = true;

        theatre.Begin();
        Assert.False(extra.Active);
        theatre.Finish();

        Assert.Equal((true, false), (extra.Active, asleep.Active));
    }

    [Fact]
    public void It_begins_although_the_camera_is_taken_from_it_on_the_way_to_its_first_place()
    {
        using var theatre = new Theatre(1);
        Play.hidePreCutsceneCamChanges = true;
        Play.setPosition = Make<FocusPoint>(point => point.focusTargetTransform = Named<Transform>("Desk"));
        Play.QueueCutscene();
        theatre.Run.Until(() => FocusPointCam.Instance.focus == Play.setPosition);

        FocusPointCam.Instance.SetDefaultFocusPoint(Sentry.Transform);
        theatre.Finish();
        theatre.Run.Seconds(1);

        Assert.Equal((1, 0), (theatre.Ends(), Darkness));
    }

    [Fact]
    public void A_skip_stays_dark_where_the_clip_ends_dark()
    {
        using var theatre = new Theatre(10, "{ at: 9, call: FadeToBlack, float: 1 }");
        theatre.Begin();

        Play.SkipStart();
        theatre.Run.Seconds(4);

        Assert.Equal((1, 1), (theatre.Ends(), Darkness));
    }

    [Fact]
    public void The_newest_order_to_the_bars_counts_and_starts_from_where_they_are()
    {
        using var theatre = new Theatre();
        var (bars, bar) = (BlackBarsController.Instance!, Scenes.First<BlackBar>()!);
        bars.ShowBars();
        theatre.Run.Seconds(bar.lerpTime / 2);
        var half = bar.Share;

        bars.HideBars();
        theatre.Run.Seconds(bar.lerpTime / 2);

        Assert.Equal(bars.percentageOfScreen / 200, half, 0.005f);
        Assert.Equal(half / 2, bar.Share, 0.005f);
    }
}
